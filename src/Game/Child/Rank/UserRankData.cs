/*
 * Loads the ranks, their attributes and the child's standing into static fields and keeps the
 * standing up to date. Init sends the requests; OnRanks, OnAttributes and OnStanding store the
 * replies in whatever order they arrive, and pIsReady turns true once all three fields are set.
 * AddPoints needs that state: it raises the total, looks up the rank reached and lets Promote and
 * TellToolbar notify other objects. A stage reset clears the static state, after which Init has to
 * run again.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>
/// Rank of a user, as received from the server. The static members hold all ranks, and the points of the child who is playing.
/// </summary>
[XmlRoot("UserRankData")]
public partial class UserRankData
{
    /// <summary>
    /// Null until a standing has arrived or been passed to Init, which requests it only while it is
    /// null.
    /// </summary>
    private static ArrayOfUserAchievementInfo? mInstance;
    /// <summary>
    /// True once the ranks and attributes have been requested. A failed reply clears it, so that
    /// the next Init requests both again.
    /// </summary>
    private static bool mInitialized;
    /// <summary>
    /// Keeps OnRanks from handing over the picture again when the ranks are loaded a second time.
    /// </summary>
    private static bool mImageDownloaded;
    private static Dictionary<int, UserRank[]>? mRanks;
    /// <summary>
    /// Attributes by global rank id, not by the number within a kind.
    /// </summary>
    private static Dictionary<int, RankAttribute[]>? mRankAttributeData;

    public Guid UserID;
    public int Points;
    public UserRank? CurrentRank;
    public UserRank? NextRank;

    static UserRankData() =>
        Stage.Resetting += () =>
        {
            mInstance = null;
            mInitialized = false;
            mImageDownloaded = false;
            mRanks = null;
            mRankAttributeData = null;
        };

    public static bool pIsReady => mInstance != null && mRanks != null && mRankAttributeData != null;

    /// <summary>The child's points and rank in general, as opposed to those for pets and other topics.</summary>
    public static UserAchievementInfo? pInstance => GetUserAchievementInfoByType(UserRankType.UserRank);

    public static void Init()
    {
        if (!mInitialized)
        {
            mInitialized = true;
            AchievementService.GetAllRanks(Reply<ArrayOfUserRank>.Then(OnRanks), null);
            TempServices.GetRankAttributeData(Reply<ArrayOfRankAttributeData>.Then(OnAttributes), null);
        }
        if (mInstance == null)
            AchievementService.GetUserAchievements(Reply<ArrayOfUserAchievementInfo>.Then(OnStanding), null);
    }

    public static void Init(ArrayOfUserAchievementInfo inStanding)
    {
        // Stored first, so that Init() doesn't request the standing.
        mInstance = inStanding;
        Init();
    }

    public static void Init(UserAchievementInfo[]? inStanding) =>
        Init(new ArrayOfUserAchievementInfo { UserAchievementInfo = inStanding ?? [] });

    /// <summary>Fetches the child's points again.</summary>
    public static void ReInit()
    {
        // pIsReady is false from here until the answer arrives, and AddPoints ignores points in
        // that time.
        mInstance = null;
        mImageDownloaded = false;
        AchievementService.GetUserAchievements(Reply<ArrayOfUserAchievementInfo>.Then(OnStanding), null);
    }

    public static void Reset() => mInstance = null;

    /// <summary>
    /// An empty table counts as loaded for pIsReady, and lookups then give a first rank.
    /// </summary>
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

    /// <summary>Adds points locally. Whoever grants them reports them to the server.</summary>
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
            // With 90 points, a gain of 20 and a second rank at 100, the total of 110 reaches rank
            // 2. A lower result, as after negative points, leaves the rank as it is.
            var reached = GetUserRankByTypeAndValue(inType, standing.AchievementPointTotal.Value).RankID;
            if (reached > standing.RankID)
                Promote(standing, reached);
        }
        TellToolbar();
    }

    private static void Promote(UserAchievementInfo standing, int rank)
    {
        // The rank changes before the messages go out, so that receivers who look it up find the
        // new one.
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

    private static void OnRanks(ArrayOfUserRank? answer, bool hasFailed)
    {
        // Creates the table even after a failed reply, so that pIsReady doesn't stay false for
        // lack of ranks.
        InitRanks();
        Check("GetAllRanks", answer?.UserRank, hasFailed);
        TakeRanks(answer?.UserRank ?? []);
        // If the standing came first, OnStanding couldn't look up the picture yet, so it is done
        // here.
        if (mInstance != null && !mImageDownloaded)
            HandOverPicture();
    }

    /// <summary>
    /// If a rank id occurs twice, TryAdd keeps the first entry.
    /// </summary>
    private static void OnAttributes(ArrayOfRankAttributeData? answer, bool hasFailed)
    {
        InitRankAttributeData();
        Check("GetRankAttibuteData", answer, hasFailed);
        foreach (var entry in answer?.RankAttributeData ?? [])
            mRankAttributeData!.TryAdd(entry.RankID, entry.Attributes ?? []);
    }

    private static void OnStanding(ArrayOfUserAchievementInfo? standing, bool hasFailed)
    {
        Check("UserAchievementInfo", standing, hasFailed);
        if (standing == null)
            return;
        mInstance = standing;
        TellToolbar();
        if (mRanks != null)
            HandOverPicture();
    }

    private static void Check(string call, object? result, bool hasFailed)
    {
        // The next login tries again.
        if (hasFailed)
            mInitialized = false;
        if (result is null)
            ZVDebug.LogError($"WEB SERVICE CALL {call} {(hasFailed ? "FAILED" : "RETURNED NO DATA")}!!!");
    }

    /// <summary>
    /// Numbers the ranks of each type from 1 in the order received, which GroupBy keeps. Three
    /// ranks of types 1, 8 and 1 get the numbers 1, 1 and 2.
    /// </summary>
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
