namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A user's rank as the server tells it; its static side holds the ranks of all kinds and the child's own standing.</summary>
[XmlRoot("UserRankData")]
public partial class UserRankData
{
    private static ArrayOfUserAchievementInfo? mInstance;
    private static bool mInitialized;
    private static bool mImageDownloaded;
    private static Dictionary<int, UserRank[]>? mRanks;
    private static Dictionary<int, RankAttribute[]>? mRankAttributeData;

    public Guid UserID;
    public int Points;
    public UserRank? CurrentRank;
    public UserRank? NextRank;

    static UserRankData() =>
        Stage.Resetting += () =>
            (mInstance, mInitialized, mImageDownloaded, mRanks, mRankAttributeData) = (null, false, false, null, null);

    public static bool pIsReady => mInstance != null && mRanks != null && mRankAttributeData != null;

    /// <summary>The standing in the general rank.</summary>
    public static UserAchievementInfo? pInstance => GetUserAchievementInfoByType(UserRankType.UserRank);

    public static void Init()
    {
        if (!mInitialized)
        {
            mInitialized = true;
            AchievementService.GetAllRanks(ServiceEventHandler, null);
            TempServices.GetRankAttributeData(ServiceEventHandler, null);
        }
        if (mInstance == null)
            AchievementService.GetUserAchievements(ServiceEventHandler, null);
    }

    public static void Init(ArrayOfUserAchievementInfo inStanding)
    {
        mInstance = inStanding;
        Init();
    }

    public static void Init(UserAchievementInfo[]? inStanding) =>
        Init(new ArrayOfUserAchievementInfo { UserAchievementInfo = inStanding ?? [] });

    /// <summary>Asks for the standing again.</summary>
    public static void ReInit()
    {
        mInstance = null;
        mImageDownloaded = false;
        AchievementService.GetUserAchievements(ServiceEventHandler, null);
    }

    public static void Reset() => mInstance = null;

    public static void InitRanks() => mRanks = [];

    public static void InitRankAttributeData() => mRankAttributeData = [];

    public static UserAchievementInfo? GetUserAchievementInfoByType(int inType) =>
        GetUserAchievementInfoByType(mInstance, inType);

    public static UserAchievementInfo? GetUserAchievementInfoByType(
        ArrayOfUserAchievementInfo? inStanding,
        int inType
    ) => GetUserAchievementInfoByType(inStanding?.UserAchievementInfo, inType);

    public static UserAchievementInfo? GetUserAchievementInfoByType(UserAchievementInfo[]? inStanding, int inType) =>
        inStanding?.FirstOrDefault(info => info.PointTypeID == inType);

    /// <summary>Counts points here; the server is told by whoever gives them.</summary>
    public static void AddPoints(int inPoints) => AddPoints(UserRankType.UserRank, inPoints);

    public static void AddPoints(int inType, int inPoints)
    {
        if (!pIsReady)
            return;
        if (inType == UserRankType.PetRank)
        {
            ZVDebug.LogError("Pet XP should be added using PetRankData.AddPoints()");
            return;
        }
        var standing = GetUserAchievementInfoByType(inType);
        if (standing == null)
        {
            standing = new UserAchievementInfo { PointTypeID = inType, RankID = 1 };
            mInstance!.UserAchievementInfo = [.. mInstance.UserAchievementInfo ?? [], standing];
        }
        if (standing.AchievementPointTotal != null)
        {
            standing.AchievementPointTotal += inPoints;
            var reached = GetUserRankByTypeAndValue(inType, standing.AchievementPointTotal.Value).RankID;
            if (reached > standing.RankID)
                Promote(standing, reached);
        }
        TellToolbar();
    }

    private static void Promote(UserAchievementInfo standing, int rank)
    {
        standing.RankID = rank;
        if (Stage.Find("PfCheckUserMessages") is { } messages)
            messages.Send("ForceUserMessageUpdate");
        if (Stage.Find("PfMissionManager") is { } missions)
            missions.Send("OnNextRank", rank);
    }

    private static void TellToolbar()
    {
        if (AvAvatar.pToolbar != null)
            AvAvatar.pToolbar.Send("OnUpdateRank");
    }

    private static void ServiceEventHandler(
        string inType,
        ServiceEvent inEvent,
        float inProgress,
        object? inObject,
        object? inUserData
    )
    {
        if (inEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR))
            return;
        // The next login asks again.
        if (inEvent == ServiceEvent.ERROR)
            mInitialized = false;
        switch (inType)
        {
            case AchievementService.GET_ALL_RANKS:
                InitRanks();
                Complain(inEvent, "GetAllRanks", (inObject as ArrayOfUserRank)?.UserRank);
                TakeRanks((inObject as ArrayOfUserRank)?.UserRank ?? []);
                if (mInstance != null && !mImageDownloaded)
                    HandOverPicture();
                break;
            case TempServices.GET_RANK_ATTRIBUTE_DATA:
                InitRankAttributeData();
                Complain(inEvent, "GetRankAttibuteData", inObject);
                foreach (var entry in (inObject as ArrayOfRankAttributeData)?.RankAttributeData ?? [])
                    mRankAttributeData!.TryAdd(entry.RankID, entry.Attributes ?? []);
                break;
            case AchievementService.GET_USER_ACHIEVEMENTS:
                Complain(inEvent, "UserAchievementInfo", inObject);
                if (inObject is not ArrayOfUserAchievementInfo standing)
                    return;
                mInstance = standing;
                TellToolbar();
                if (mRanks != null)
                    HandOverPicture();
                break;
        }
    }

    private static void Complain(ServiceEvent serviceEvent, string call, object? result)
    {
        if (serviceEvent == ServiceEvent.ERROR)
            ZVDebug.LogError($"WEB SERVICE CALL {call} FAILED!!!");
        else if (result is null)
            ZVDebug.LogError($"WEB SERVICE CALL {call} RETURNED NO DATA!!!");
    }

    private static void TakeRanks(UserRank[] ranks)
    {
        foreach (var kind in ranks.GroupBy(rank => rank.PointTypeID))
        {
            var table = kind.ToArray();
            for (var i = 0; i < table.Length; i++)
                table[i].RankID = i + 1;
            mRanks![kind.Key] = table;
        }
    }

    private static void HandOverPicture()
    {
        mImageDownloaded = true;
        if (pInstance is { } standing)
            AvatarData.pInstanceInfo?.LoadRank(GetUserRank(standing.RankID).Image);
    }
}
