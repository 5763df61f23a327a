namespace Zidaz.Services;

/// <summary>Where others of the family stand, and reports for them.</summary>
public sealed class FamilyAchievementService : OwnershipService
{
    private const string User = "userID";

    public override string Path => "/Achievement/AchievementWebService.asmx/";

    private AchievementLedger Ledger => new(Database, AchievementLevels.Of(Options), Possessions, Goods);

    [Call(Signs = "userID taskId achievementInfoID relatedID")]
    public object SetAchievementTaskByUserID(Call call) => Ledger.Count(Member(call, User), new AchievementTask { TaskID = call.Int("taskId") });

    /// <summary>Nothing for a level that isn't complete, or was paid before.</summary>
    [Call(Signs = "achievementID")]
    public object SetUserAchievementAndGetReward(Call call) => Ledger.Redeem(Owner(call), call.Int("achievementID")) ?? [];

    [Call]
    public object GetAchievementsByUserID(Call call) => Standings(call, _ => true);

    [Call]
    public object GetPetAchievementsByUserID(Call call) => Standings(call, kind => kind == UserRankType.PetRank);

    [Call]
    public object GetRankByUserID(Call call) => RankOf(Member(call, User));

    /// <summary>Whoever is not of the family is left out.</summary>
    [Call]
    public object GetRankByUserIDs(Call call)
    {
        var family = Database.Rows(row => row.GetString(0), "SELECT guid FROM families WHERE id = @0 UNION SELECT guid FROM children WHERE family = @0", call.FamilyId);
        return new ArrayOfUserRankData { UserRank = [.. call.Record<Guid[]>("userIDs").Select(id => $"{id}").Where(family.Contains).Select(RankOf)] };
    }

    private ArrayOfUserAchievementInfo Standings(Call call, Func<int, bool> isWanted)
    {
        var user = Guid.Parse(Member(call, User));
        var standings = AchievementService.Standings();
        foreach (var standing in standings) standing.UserID = user;
        return new ArrayOfUserAchievementInfo { UserAchievementInfo = Array.FindAll(standings, standing => isWanted(standing.PointTypeID ?? 0)) };
    }

    private static UserRankData RankOf(string user)
    {
        var standing = Array.Find(AchievementService.Standings(), standing => standing.PointTypeID == UserRankType.UserRank)!;
        UserRank? Rank(int id) => AchievementService.Ranks.Select(entry => entry.Rank).FirstOrDefault(rank => rank.PointTypeID == standing.PointTypeID && rank.RankID == id);
        return new UserRankData { UserID = Guid.Parse(user), Points = standing.AchievementPointTotal ?? 0, CurrentRank = Rank(standing.RankID), NextRank = Rank(standing.RankID + 1) };
    }
}
