namespace Zidaz.Services;

/// <summary>Web service that counts progress toward achievements, and keeps rewards until the child collects them.</summary>
public sealed class TaskService : OwnershipService
{
    public override string Path => "/Achievement/V2/AchievementWebService.asmx/";

    public override string[] Migrations =>
        [
            """
                CREATE TABLE IF NOT EXISTS counts (owner TEXT NOT NULL, title INTEGER NOT NULL, count INTEGER NOT NULL, PRIMARY KEY (owner, title)) WITHOUT ROWID;
                CREATE TABLE IF NOT EXISTS reached (owner TEXT NOT NULL, level INTEGER NOT NULL, at TEXT NOT NULL, redeemed INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (owner, level)) WITHOUT ROWID;
                CREATE TRIGGER IF NOT EXISTS achievements_of_child AFTER DELETE ON children BEGIN
                    DELETE FROM counts WHERE owner = old.guid;
                    DELETE FROM reached WHERE owner = old.guid;
                END;
                """,
        ];

    private AchievementLevel[] Levels => AchievementLevels.Of(Options);

    private AchievementLedger Ledger => new(Database, Levels, Inventory, Catalogue);

    /// <summary>Returns one response for each task, in the same order.</summary>
    [Call(SignedFields = "achievementTaskSetRequest", AcceptsReplacedToken = true)]
    public object SetUserAchievementTask(Call call)
    {
        var owner = Owner(call);
        return new ArrayOfAchievementTaskSetResponse
        {
            AchievementTaskSetResponse = Array.ConvertAll(
                call.Record<AchievementTaskSetRequest>("achievementTaskSetRequest", encrypted: true).AchievementTaskSet
                    ?? [],
                task => Ledger.AddProgress(owner, task)
            ),
        };
    }

    [Call]
    public object GetUserAchievementTask(Call call)
    {
        var owner = FamilyMember(call, "userID");
        var titles = call.Has("achievementTaskIds")
            ? call.Record<int[]>("achievementTaskIds")
            : [.. Levels.Select(level => level.AchievementId).Distinct()];
        return new ArrayOfUserAchievementTask
        {
            UserAchievementTask =
            [
                .. titles
                    .Where(title => Levels.Any(level => level.AchievementId == title))
                    .Select(title => DescribeProgress(owner, title)),
            ],
        };
    }

    [Call]
    public object GetUserAchievementTaskRedeemableRewards(Call call)
    {
        var owner = Owner(call);
        if (call.Has("achievementTaskIds"))
            foreach (var title in call.Record<int[]>("achievementTaskIds"))
                Ledger.CompleteLevels(owner, title);
        var waiting = Database.Rows(
            row => (Level: row.GetInt32(0), At: row.GetString(1)),
            "SELECT level, at FROM reached WHERE owner = @0 AND redeemed = 0 ORDER BY at, level",
            owner
        );
        return new UserAchievementTaskRedeemableRewards
        {
            RedeemableRewards =
            [
                .. waiting.Select(entry => new UserAchievementTaskRedeemableReward
                {
                    AchievementInfoID = entry.Level,
                    CompletedDate = Sessions.ParseTime(entry.At),
                    IsRedeemed = false,
                    AchievementTaskRewards = Array.Find(Levels, level => level.Id == entry.Level)?.Rewards,
                }),
            ],
        };
    }

    /// <summary>Pays the rewards of a level, once.</summary>
    [Call]
    public object RedeemUserAchievementTaskReward(Call call)
    {
        var rewards = Ledger.Redeem(Owner(call), call.Int("achievementInfoID"));
        return new RedeemUserAchievementTaskResponse { Success = rewards != null, AchievementRewards = rewards };
    }

    private UserAchievementTask DescribeProgress(string owner, int title)
    {
        var count = Ledger.CountOf(owner, title);
        var levels = Array.FindAll(Levels, level => level.AchievementId == title);
        var next = Array.Find(levels, level => level.RequiredCount > count);
        return new UserAchievementTask
        {
            AchievementTaskGroupID = title,
            AchievedQuantity = next == null ? levels[^1].RequiredCount : count,
            NextLevel = next?.Number ?? levels.Length,
            QuantityRequired = next == null ? 0 : next.RequiredCount - count,
            NextLevelAchievementRewards = next?.Rewards,
        };
    }
}
