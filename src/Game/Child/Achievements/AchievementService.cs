namespace DEZidaz;

/// <summary>Web service client for achievements, ranks, points and payouts.</summary>
public static class AchievementService
{
    public const string GET_ALL_RANKS = "GetAllRanks";
    public const string GET_USER_ACHIEVEMENTS = "GetUserAchievements";
    public const string GET_PAYOUT = "GetPayout";
    public const string APPLY_PAYOUT = "ApplyPayout";
    public const string ParamModeuleName = "ModuleName";
    public const string ParamPoints = "points";
    public const string ParamUserID = "userID";
    public const string ParamUserIDs = "userIDs";
    public const string ParamTaskID = "taskId";
    public const string ParamAchievementInfoID = "achievementInfoID";
    public const string ParamRelatedID = "relatedID";
    public const string ParamRequest = "request";
    public const string ParamAchievementID = "achievementID";
    public const string ParamAchievementTaskSetRequest = "achievementTaskSetRequest";
    public const string ParamAchievementTaskIDList = "achievementTaskIDList";
    public const string ParamAchievementTaskIDs = "achievementTaskIds";

    public static void GetAllRanks(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<ArrayOfUserRank>(WebService.mAchievementURL, GET_ALL_RANKS, inCallback, inUserData);

    public static void GetUserAchievements(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<ArrayOfUserAchievementInfo>(
            WebService.mAchievementURL,
            GET_USER_ACHIEVEMENTS,
            inCallback,
            inUserData
        );

    public static void GetAchievementsByUserID(string inUserID, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<ArrayOfUserAchievementInfo>(
            WebService.mAchievementURL,
            "GetAchievementsByUserID",
            inCallback,
            inUserData,
            (ParamUserID, inUserID)
        );

    public static void GetPetAchievementsByUserID(
        string inUserID,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.Get<ArrayOfUserAchievementInfo>(
            WebService.mAchievementURL,
            "GetPetAchievementsByUserID",
            inCallback,
            inUserData,
            (ParamUserID, inUserID)
        );

    public static void GetRankByUserID(string inUserID, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<UserRankData>(
            WebService.mAchievementURL,
            "GetRankByUserID",
            inCallback,
            inUserData,
            (ParamUserID, inUserID)
        );

    public static void GetRankByUserIDs(Guid[] inUserIDs, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<ArrayOfUserRankData>(
            WebService.mAchievementURL,
            "GetRankByUserIDs",
            inCallback,
            inUserData,
            (ParamUserIDs, Utilities.ProcessSendObject(inUserIDs))
        );

    /// <summary>Asks how many coins a game pays for a score, without crediting them.</summary>
    public static void GetPayout(
        string inModuleName,
        int inPoints,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.Get<int>(
            WebService.mMissionURL,
            GET_PAYOUT,
            inCallback,
            inUserData,
            (ParamModeuleName, inModuleName),
            (ParamPoints, inPoints)
        );

    /// <summary>Credits the payout for a score in a game. The handler receives what the child has got.</summary>
    public static void ApplyPayout(
        string inModuleName,
        int inPoints,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) => MakeApplyPayout(inModuleName, inPoints, inCallback, inUserData).DoSet();

    /// <param name="inFactor">How much more the game pays than usual.</param>
    internal static ServiceCall<AchievementReward[]> MakeApplyPayout(
        string inModuleName,
        int inPoints,
        ServiceEventHandler? inCallback,
        object? inUserData,
        float inFactor = 1
    ) =>
        ServiceCall.MakeSet<AchievementReward[]>(
            WebService.mAchievementURL,
            APPLY_PAYOUT,
            inCallback,
            inUserData,
            [
                (ParamModeuleName, inModuleName),
                (ParamPoints, inPoints),
                .. inFactor == 1 ? [] : new (string, object?)[] { ("percent", (int)MathF.Round(inFactor * 100)) },
            ]
        );

    /// <summary>Credits the reward for a level of a game.</summary>
    public static void ApplyRewards(
        ApplyRewardsRequest inRequest,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.Set<ApplyRewardsResponse>(
            WebService.mContentV2URL,
            "ApplyRewards",
            inCallback,
            inUserData,
            (ParamRequest, Utilities.ProcessSendObject(inRequest))
        );

    public static void GetAchievementTaskInfo(ServiceEventHandler? inCallback, object? inUserData) =>
        GetAchievementTaskInfo([], inCallback, inUserData);

    /// <summary>Fetches the achievement levels of some tasks; without ids, those of all.</summary>
    public static void GetAchievementTaskInfo(int[] inTaskIDs, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<ArrayOfAchievementTaskInfo>(
            WebService.mAchievementURL,
            "GetAchievementTaskInfo",
            inCallback,
            inUserData,
            (ParamAchievementTaskIDList, Utilities.ProcessSendObject(inTaskIDs))
        );

    public static void GetUserAchievementTask(string inUserID, ServiceEventHandler? inCallback, object? inUserData) =>
        GetStanding(WebService.mAchievementURL, inCallback, inUserData, (ParamUserID, inUserID));

    public static void GetUserAchievementTask(
        string inUserID,
        int[] inTaskIDs,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        GetStanding(
            WebService.mAchievementV2URL,
            inCallback,
            inUserData,
            (ParamUserID, inUserID),
            (ParamAchievementTaskIDs, Utilities.ProcessSendObject(inTaskIDs))
        );

    /// <summary>Reports progress with achievements. The request is encrypted, so that it can't be forged.</summary>
    public static void SetUserAchievementTask(
        AchievementTask[] inTasks,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) => MakeSetUserAchievementTask(inTasks, inCallback, inUserData).DoSet();

    internal static ServiceCall<ArrayOfAchievementTaskSetResponse> MakeSetUserAchievementTask(
        AchievementTask[] inTasks,
        ServiceEventHandler? inCallback,
        object? inUserData
    )
    {
        var record = Utilities.ProcessSendObject(new AchievementTaskSetRequest { AchievementTaskSet = inTasks });
        var enciphered = TripleDES.EncryptUnicode(record, WebService.pSecret)!.Trim();
        return ServiceCall.MakeSet<ArrayOfAchievementTaskSetResponse>(
            WebService.mAchievementV2URL,
            "SetUserAchievementTask",
            inCallback,
            inUserData,
            (ParamAchievementTaskSetRequest, enciphered)
        );
    }

    /// <summary>Reports progress for another member of the family.</summary>
    public static void SetAchievementTaskByUserID(
        string inUserID,
        int inTaskID,
        int inAchievementInfoID,
        string? inRelatedID,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.Set<AchievementTaskSetResponse>(
            WebService.mAchievementURL,
            "SetAchievementTaskByUserID",
            inCallback,
            inUserData,
            (ParamUserID, inUserID),
            (ParamTaskID, inTaskID),
            (ParamAchievementInfoID, inAchievementInfoID),
            (ParamRelatedID, inRelatedID ?? "")
        );

    /// <summary>Redeems the reward of an achievement level directly, without a previous list of what can be redeemed.</summary>
    public static void SetUserAchievementAndGetReward(
        int inAchievementID,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.Set<AchievementReward[]>(
            WebService.mAchievementURL,
            "SetUserAchievementAndGetReward",
            inCallback,
            inUserData,
            (ParamAchievementID, inAchievementID)
        );

    public static void GetTaskRedeemableRewards(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<UserAchievementTaskRedeemableRewards>(
            WebService.mAchievementV2URL,
            "GetUserAchievementTaskRedeemableRewards",
            inCallback,
            inUserData
        );

    public static void GetTaskRedeemableRewards(int[] inTaskIDs, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<UserAchievementTaskRedeemableRewards>(
            WebService.mAchievementV2URL,
            "GetUserAchievementTaskRedeemableRewards",
            inCallback,
            inUserData,
            (ParamAchievementTaskIDs, Utilities.ProcessSendObject(inTaskIDs))
        );

    public static void RedeemUserAchievementTaskReward(
        int inAchievementInfoID,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall<RedeemUserAchievementTaskResponse>
            .Create(
                ServiceRequest.To(
                    WebService.mAchievementV2URL,
                    "RedeemUserAchievementTaskReward",
                    inCallback,
                    inUserData,
                    (ParamAchievementInfoID, inAchievementInfoID)
                )
            )
            .DoSet();

    private static void GetStanding(
        string endpoint,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, object? Value)> fields
    ) =>
        ServiceCall.Get<ArrayOfUserAchievementTask>(
            endpoint,
            "GetUserAchievementTask",
            callback,
            userData,
            [.. fields, (WebService.PARAM_TICKS, WebService.Ticks)]
        );
}
