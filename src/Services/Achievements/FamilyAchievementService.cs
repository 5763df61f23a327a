namespace Zidaz.Services;

/// <summary>Where others of the family stand, and reports for them.</summary>
public sealed class FamilyAchievementService : OwnershipService
{
    private const string User = "userID";

    public override string Path => "/Achievement/AchievementWebService.asmx/";

    private AchievementLedger Ledger => new(Database, AchievementLevels.Of(Options), Possessions, Goods);

    [Call(Signs = "userID taskId achievementInfoID relatedID")]
    public object SetAchievementTaskByUserID(Call call) =>
        Ledger.Count(Member(call, User), new AchievementTask { TaskID = call.Int("taskId") });

    /// <summary>Nothing for a level that isn't complete, or was paid before.</summary>
    [Call(Signs = "achievementID")]
    public object SetUserAchievementAndGetReward(Call call) =>
        Ledger.Redeem(Owner(call), call.Int("achievementID")) ?? [];

    /// <summary>Answers for a member of the family, or one of its pets.</summary>
    [Call]
    public object GetAchievementsByUserID(Call call)
    {
        var user = call[User].ToLowerInvariant();
        if (Pets.OwnerOf(call.FamilyId, user) != null)
            return new ArrayOfUserAchievementInfo { UserAchievementInfo = Pets.StandingOf(user) };
        var standings = AchievementService.Standings();
        foreach (var standing in standings)
            standing.UserID = Guid.Parse(Member(call, User));
        return new ArrayOfUserAchievementInfo { UserAchievementInfo = standings };
    }

    [Call]
    public object GetPetAchievementsByUserID(Call call) =>
        new ArrayOfUserAchievementInfo { UserAchievementInfo = Pets.StandingsOf(Member(call, User)) };

    /// <summary>Of all tasks; who asks for some of them asks the <see cref="TaskService"/>.</summary>
    [Call]
    public object GetUserAchievementTask(Call call) =>
        new TaskService { Options = Options, Database = Database }.GetUserAchievementTask(call);

    [Call]
    public object GetRankByUserID(Call call) => RankOf(Member(call, User));

    /// <summary>Leaves out users who don't belong to the family.</summary>
    [Call]
    public object GetRankByUserIDs(Call call)
    {
        var family = Database.Rows(
            row => row.GetString(0),
            "SELECT guid FROM families WHERE id = @0 UNION SELECT guid FROM children WHERE family = @0",
            call.FamilyId
        );
        return new ArrayOfUserRankData
        {
            UserRank = [.. call.Record<Guid[]>("userIDs").Select(id => $"{id}").Where(family.Contains).Select(RankOf)],
        };
    }

    private static UserRankData RankOf(string user)
    {
        var standing = Array.Find(AchievementService.Standings(), standing =>
            standing.PointTypeID == UserRankType.UserRank
        )!;
        UserRank? Rank(int id) =>
            AchievementService
                .Ranks.Select(entry => entry.Rank)
                .FirstOrDefault(rank => rank.PointTypeID == standing.PointTypeID && rank.RankID == id);
        return new UserRankData
        {
            UserID = Guid.Parse(user),
            Points = standing.AchievementPointTotal ?? 0,
            CurrentRank = Rank(standing.RankID),
            NextRank = Rank(standing.RankID + 1),
        };
    }
}
