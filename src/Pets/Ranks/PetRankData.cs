/*
 * Answers questions about pets' points and ranks from a dictionary that web service responses
 * fill. The Load methods call back at once if the cache suffices; otherwise they send a request
 * whose response passes through Listen to OnAllPets or OnPet, which store the records before
 * calling back. The Get methods only read the cache. AddPoints changes the cached records and
 * announces new ranks, and needs UserRankData to be ready. ResetCache empties everything and makes
 * pending responses void.
 */
namespace DEZidaz.Pet;

/// <summary>
/// Cache of the pets' achievement points and ranks, keyed by entity ID. Unknown pets have the first rank.
/// </summary>
public static class PetRankData
{
    private const int Kind = UserRankType.PetRank;

    /// <summary>
    /// Keys are entity IDs in their default text form; reading and writing must format them alike.
    /// </summary>
    private static readonly Dictionary<string, UserAchievementInfo> mPetAchievementInfo = [];
    private static PetAchievementInfoReady? mCallback;
    /// <summary>
    /// Raised by each reset. Listen compares it to recognize responses to requests from before the
    /// reset.
    /// </summary>
    private static int mVisit;

    static PetRankData() => Stage.Resetting += ResetCache;

    /// <summary>
    /// True once the initial request has ended, even if it failed or there was no user ID, so the
    /// cache may still be empty.
    /// </summary>
    public static bool pIsReady { get; private set; }

    public static void InitAchievementInfo(PetAchievementInfoReady? inCallback)
    {
        // Only the latest callback is kept; a second call before the response replaces the first
        // one.
        mCallback = inCallback;
        LoadUserAchievementInfoForAllPets(
            UserInfo.pInstance?.UserID,
            (_, _) =>
            {
                pIsReady = true;
                mCallback?.Invoke();
            },
            null
        );
    }

    public static void LoadUserAchievementInfoForAllPets(
        string? inUserID,
        UserAchievementInfoForAllPetsReady? inCallback,
        object? inUserData
    )
    {
        // Without a user ID the callback runs before this method returns, with null as for a
        // failed request.
        if (string.IsNullOrEmpty(inUserID))
            inCallback?.Invoke(null, inUserData);
        else
            AchievementService.GetPetAchievementsByUserID(
                inUserID,
                Listen(OnAllPets),
                new PetInfoCallBackData(inCallback, inUserData)
            );
    }

    public static UserAchievementInfo? GetUserAchievementInfo(RaisedPetData? inPet) =>
        GetUserAchievementInfo(inPet?.EntityID);

    /// <summary>
    /// Null for a missing ID as well as for a pet that is not cached; no request is sent.
    /// </summary>
    public static UserAchievementInfo? GetUserAchievementInfo(Guid? inEntityID) =>
        inEntityID is { } entity ? mPetAchievementInfo.GetValueOrDefault($"{entity}") : null;

    public static UserRank GetUserRank(RaisedPetData? inPet) => GetUserRank(inPet?.EntityID);

    public static UserRank GetUserRank(Guid? inEntityID) => RankOf(GetUserAchievementInfo(inEntityID));

    public static void LoadUserAchievementInfo(
        RaisedPetData? inPet,
        UserAchievementInfoForPetReady? inCallback,
        bool inForce,
        object? inUserData
    ) => LoadUserAchievementInfo(inPet?.EntityID, inCallback, inForce, inUserData);

    public static void LoadUserAchievementInfo(
        Guid? inEntityID,
        UserAchievementInfoForPetReady? inCallback,
        bool inForce,
        object? inUserData
    )
    {
        var known = GetUserAchievementInfo(inEntityID);
        // A known record is passed on at once unless inForce is set. A null ID never leads to a
        // request, not even with inForce.
        if (inEntityID == null || known != null && !inForce)
            inCallback?.Invoke(known, inUserData);
        else
            AchievementService.GetAchievementsByUserID(
                $"{inEntityID}",
                Listen(OnPet),
                new PetInfoCallBackData(inEntityID, inCallback, inUserData)
            );
    }

    public static void LoadUserRank(
        RaisedPetData? inPet,
        UserRankForPetReady? inCallback,
        bool inForce,
        object? inUserData
    ) => LoadUserRank(inPet?.EntityID, inCallback, inForce, inUserData);

    /// <summary>
    /// Works like LoadUserAchievementInfo, with the same request and handler; only the callback
    /// that is filled differs. A null ID gives the first rank.
    /// </summary>
    public static void LoadUserRank(Guid? inEntityID, UserRankForPetReady? inCallback, bool inForce, object? inUserData)
    {
        var known = GetUserAchievementInfo(inEntityID);
        if (inEntityID == null || known != null && !inForce)
            inCallback?.Invoke(RankOf(known), inUserData);
        else
            AchievementService.GetAchievementsByUserID(
                $"{inEntityID}",
                Listen(OnPet),
                new PetInfoCallBackData(inEntityID, inCallback, inUserData)
            );
    }

    public static void AddPoints(RaisedPetData? inPet, int inPoints) => AddPoints(inPet?.EntityID, inPoints);

    /// <summary>Adds points in the cache only; reporting them to the server is up to the caller.</summary>
    public static void AddPoints(Guid? inEntityID, int inPoints)
    {
        // Without loaded ranks, points cannot be turned into a rank, so they are dropped here
        // rather than kept for later.
        if (inEntityID is not { } entity || !UserRankData.pIsReady)
            return;
        if (!mPetAchievementInfo.TryGetValue($"{entity}", out var standing))
            mPetAchievementInfo[$"{entity}"] = standing = Begin(entity);
        standing.AchievementPointTotal += inPoints;
        // Adding to a null total leaves it null; no rank can be derived then, and the toolbar is
        // not told.
        if (standing.AchievementPointTotal is not { } total)
            return;
        // Ranks only rise: negative points lower the total but not the rank. A jump from rank 2 to
        // rank 4 is announced once, with 4.
        if (UserRankData.GetUserRankByTypeAndValue(Kind, total).RankID is var reached && reached > standing.RankID)
        {
            // Stored before the messages go out, so that receivers asking for the rank already get
            // the new one.
            standing.RankID = reached;
            Stage.Find("PfCheckUserMessages")?.Send("ForceUserMessageUpdate");
            Stage.Find("PfMissionManager")?.Send("OnNextRank", reached);
            Stage
                .Find("PfRaisedPetManager")
                ?.Send("OnNextRank", new Dictionary<string, object> { ["PetID"] = entity, ["Rank"] = reached });
        }
        // Sent after each addition with a known total, as points change even when the rank does
        // not.
        if (AvAvatar.pToolbar != null)
            AvAvatar.pToolbar.Send("OnUpdateRank");
    }

    public static void ResetCache()
    {
        // Clearing alone would not be enough: a response still under way would fill the cache
        // again.
        mVisit++;
        mPetAchievementInfo.Clear();
        pIsReady = false;
        mCallback = null;
    }

    /// <summary>Reduces the records to one per pet: the one with pet points if there is one, else a new one.</summary>
    internal static List<UserAchievementInfo> ChooseStandings(UserAchievementInfo[] standings)
    {
        var chosen = new List<UserAchievementInfo>();
        foreach (var standing in standings)
        {
            var known = chosen.FindIndex(other => other.UserID == standing.UserID);
            // A record with pet points is final for its pet. For one pet with records of another
            // kind, of pet points and of another kind again, the second replaces the first and the
            // third is skipped.
            if (known >= 0 && chosen[known].PointTypeID == Kind)
                continue;
            if (known >= 0)
                chosen.RemoveAt(known);
            chosen.Add(standing);
        }
        // Pets left with only other kinds of points start at 0 points and rank 1, so those points
        // never count as pet points.
        return chosen.ConvertAll(standing => standing.PointTypeID == Kind ? standing : Begin(standing.UserID));
    }

    private static UserRank RankOf(UserAchievementInfo? standing) =>
        UserRankData.GetUserRankByType(Kind, standing?.RankID ?? 1);

    private static UserAchievementInfo Begin(Guid? entity) =>
        new()
        {
            UserID = entity,
            AchievementPointTotal = 0,
            PointTypeID = Kind,
            RankID = 1,
        };

    // Drops responses that arrive after a logout, as they belong to another child.
    private static ServiceEventHandler Listen(Action<PetInfoCallBackData, ArrayOfUserAchievementInfo?> hear)
    {
        // Captured when the request is made, not when the response arrives; otherwise the
        // comparison below would always succeed.
        var visit = mVisit;
        return (_, serviceEvent, _, result, userData) =>
        {
            // Progress reports are skipped, as they would otherwise reach the handlers as
            // failures. A result of another type becomes null and counts as one.
            if (visit == mVisit && serviceEvent != ServiceEvent.PROGRESS)
                hear((PetInfoCallBackData)userData!, result as ArrayOfUserAchievementInfo);
        };
    }

    private static void OnAllPets(PetInfoCallBackData asked, ArrayOfUserAchievementInfo? answer)
    {
        // An empty answer is treated like a missing one: the callback gets null and the cache
        // stays as it was.
        var standings = answer?.UserAchievementInfo is { Length: > 0 } all ? ChooseStandings(all) : null;
        standings?.ForEach(Keep);
        asked._AllPetsAchievementsCallback?.Invoke(standings, asked._UserData);
    }

    private static void OnPet(PetInfoCallBackData asked, ArrayOfUserAchievementInfo? answer)
    {
        // An answer without pet points gives a new record, but an empty or missing answer gives
        // null. The rank callback still receives the first rank then, even if the cache holds a
        // higher one.
        var standing = answer?.UserAchievementInfo is { Length: > 0 }
            ? UserRankData.GetUserAchievementInfoByType(answer, Kind) ?? Begin(asked._EntityID)
            : null;
        if (standing != null)
            Keep(standing);
        asked._AchievementCallback?.Invoke(standing, asked._UserData);
        asked._RankCallback?.Invoke(RankOf(standing), asked._UserData);
    }

    /// <summary>
    /// Replaces the pet's earlier record, including points that AddPoints has added only locally.
    /// Records without an ID are left out, as they would have no key.
    /// </summary>
    private static void Keep(UserAchievementInfo standing)
    {
        if (standing.UserID is { } entity)
            mPetAchievementInfo[$"{entity}"] = standing;
    }
}
