namespace DEZidaz;

using System.Globalization;

/// <summary>The calls for achievements, ranks, standings and payouts.</summary>
public static class AchievementService
{
    public const string GET_ALL_RANKS = "GetAllRanks";
    public const string GET_USER_ACHIEVEMENTS = "GetUserAchievements";
    public const string GET_PAYOUT = "GetPayout";
    public const string APPLY_PAYOUT = "ApplyPayout";
    public const string ParamModeuleName = "ModuleName";
    public const string ParamPoints = "points";
    public const string ParamUserID = "userID";
    public const string ParamAchievementInfoID = "achievementInfoID";
    public const string ParamAchievementTaskSetRequest = "achievementTaskSetRequest";
    public const string ParamAchievementTaskIDList = "achievementTaskIDList";
    public const string ParamAchievementTaskIDs = "achievementTaskIds";

    public static void GetAllRanks(ServiceEventHandler? inCallback, object? inUserData) =>
        UtilService.Get<ArrayOfUserRank>(WebService.mAchievementURL, GET_ALL_RANKS, inCallback, inUserData);

    public static void GetUserAchievements(ServiceEventHandler? inCallback, object? inUserData) =>
        UtilService.Get<ArrayOfUserAchievementInfo>(WebService.mAchievementURL, GET_USER_ACHIEVEMENTS, inCallback, inUserData);

    /// <summary>Asks how many coins a game pays for a score; nobody has them yet.</summary>
    public static void GetPayout(string inModuleName, int inPoints, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall<int>.Create(Build(WebService.mMissionURL, GET_PAYOUT, inCallback, inUserData, (ParamModeuleName, inModuleName), (ParamPoints, Text(inPoints)))).DoGet();

    /// <summary>The server gives what a game pays for a score, and says what it was.</summary>
    public static void ApplyPayout(string inModuleName, int inPoints, ServiceEventHandler? inCallback, object? inUserData)
    {
        var request = Build(WebService.mAchievementURL, APPLY_PAYOUT, inCallback, inUserData, (ParamModeuleName, inModuleName), (ParamPoints, Text(inPoints)));
        WebService.Sign(request, null, inModuleName, Text(inPoints));
        ServiceCall<AchievementReward[]>.Create(request).DoSet();
    }

    /// <summary>The levels that some tasks lead to; without ids those of all.</summary>
    public static void GetAchievementTaskInfo(int[] inTaskIDs, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall<ArrayOfAchievementTaskInfo>.Create(Build(WebService.mAchievementURL, "GetAchievementTaskInfo", inCallback, inUserData, (ParamAchievementTaskIDList, Utilities.ProcessSendObject(inTaskIDs)))).DoGet();

    public static void GetUserAchievementTask(string inUserID, ServiceEventHandler? inCallback, object? inUserData) => GetStanding(WebService.mAchievementURL, inCallback, inUserData, (ParamUserID, inUserID));

    public static void GetUserAchievementTask(string inUserID, int[] inTaskIDs, ServiceEventHandler? inCallback, object? inUserData) =>
        GetStanding(WebService.mAchievementV2URL, inCallback, inUserData, (ParamUserID, inUserID), (ParamAchievementTaskIDs, Utilities.ProcessSendObject(inTaskIDs)));

    /// <summary>The reports travel enciphered, so that nobody can make them up.</summary>
    public static void SetUserAchievementTask(AchievementTask[] inTasks, ServiceEventHandler? inCallback, object? inUserData)
    {
        var record = Utilities.ProcessSendObject(new AchievementTaskSetRequest { AchievementTaskSet = inTasks });
        var enciphered = TripleDES.EncryptUnicode(record, WebService.pSecret)!.Trim();
        var request = Build(WebService.mAchievementV2URL, "SetUserAchievementTask", inCallback, inUserData, (ParamAchievementTaskSetRequest, enciphered));
        WebService.Sign(request, null, enciphered);
        ServiceCall<ArrayOfAchievementTaskSetResponse>.Create(request).DoSet();
    }

    public static void GetTaskRedeemableRewards(int[] inTaskIDs, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall<UserAchievementTaskRedeemableRewards>.Create(Build(WebService.mAchievementV2URL, "GetUserAchievementTaskRedeemableRewards", inCallback, inUserData, (ParamAchievementTaskIDs, Utilities.ProcessSendObject(inTaskIDs)))).DoGet();

    public static void RedeemUserAchievementTaskReward(int inAchievementInfoID, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall<RedeemUserAchievementTaskResponse>.Create(Build(WebService.mAchievementV2URL, "RedeemUserAchievementTaskReward", inCallback, inUserData, (ParamAchievementInfoID, Text(inAchievementInfoID)))).DoSet();

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static void GetStanding(string endpoint, ServiceEventHandler? callback, object? userData, params ReadOnlySpan<(string, string)> fields)
    {
        var request = Build(endpoint, "GetUserAchievementTask", callback, userData, fields);
        request.AddParam(WebService.PARAM_TICKS, WebService.Ticks);
        ServiceCall<ArrayOfUserAchievementTask>.Create(request).DoGet();
    }

    private static ServiceRequest Build(string endpoint, string method, ServiceEventHandler? callback, object? userData, params ReadOnlySpan<(string Name, string Value)> fields)
    {
        var request = new ServiceRequest { _Type = method, _EventDelegate = callback, _UserData = userData, _URL = endpoint + method };
        WebService.AddCommon(request);
        foreach (var (name, value) in fields) request.AddParam(name, value);
        return request;
    }
}
