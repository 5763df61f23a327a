namespace Zidaz.Services;

/// <summary>Web service for the ranks and achievements of other members of the family.</summary>
public sealed class FamilyAchievementService : OwnershipService
{
    private const string User = "userID";

    public override string Path => "/Achievement/AchievementWebService.asmx/";

    private AchievementLedger Ledger => new(Database, AchievementLevels.Of(Options), Inventory, Catalogue);

    [Call(SignedFields = "userID taskId achievementInfoID relatedID")]
    public object SetAchievementTaskByUserID(Call call) =>
        Ledger.AddProgress(FamilyMember(call, User), new AchievementTask { TaskID = call.Int("taskId") });

    /// <summary>Pays a level's rewards. The reply is empty if the level isn't complete or has already been paid.</summary>
    [Call(SignedFields = "achievementID")]
    public object SetUserAchievementAndGetReward(Call call) =>
        Ledger.Redeem(Owner(call), call.Int("achievementID")) ?? [];

    /// <summary>Returns the ranks of a family member, or of one of its pets.</summary>
    [Call]
    public object GetAchievementsByUserID(Call call)
    {
        var user = call[User].ToLowerInvariant();
        if (Pets.OwnerOf(call.FamilyId, user) != null)
            return new ArrayOfUserAchievementInfo { UserAchievementInfo = Pets.RankOf(user) };
        var standings = AchievementService.ChildRanks();
        foreach (var standing in standings)
            standing.UserID = Guid.Parse(FamilyMember(call, User));
        return new ArrayOfUserAchievementInfo { UserAchievementInfo = standings };
    }

    [Call]
    public object GetPetAchievementsByUserID(Call call) =>
        new ArrayOfUserAchievementInfo { UserAchievementInfo = Pets.RanksOf(FamilyMember(call, User)) };

    /// <summary>Returns progress in all achievements. <see cref="TaskService"/> can be asked for some of them.</summary>
    [Call]
    public object GetUserAchievementTask(Call call) =>
        new TaskService { Options = Options, Database = Database }.GetUserAchievementTask(call);

    [Call]
    public object GetRankByUserID(Call call) => RankOf(FamilyMember(call, User));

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
        var standing = Array.Find(AchievementService.ChildRanks(), standing =>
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
