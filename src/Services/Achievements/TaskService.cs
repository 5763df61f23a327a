namespace Zidaz.Services;

/// <summary>Counts what children do, and keeps what they have reached until it is fetched.</summary>
public sealed class TaskService : OwnershipService
{
    public override string Path => "/Achievement/V2/AchievementWebService.asmx/";

    public override string[] Steps =>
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

    private AchievementLedger Ledger => new(Database, Levels, Possessions, Goods);

    /// <summary>One answer for each report, in their order.</summary>
    [Call(Signs = "achievementTaskSetRequest", MayBeLate = true)]
    public object SetUserAchievementTask(Call call)
    {
        var owner = Owner(call);
        return new ArrayOfAchievementTaskSetResponse
        {
            AchievementTaskSetResponse = Array.ConvertAll(
                call.Record<AchievementTaskSetRequest>("achievementTaskSetRequest", enciphered: true).AchievementTaskSet
                    ?? [],
                task => Ledger.Count(owner, task)
            ),
        };
    }

    [Call]
    public object GetUserAchievementTask(Call call)
    {
        var owner = Member(call, "userID");
        var titles = call.Has("achievementTaskIds")
            ? call.Record<int[]>("achievementTaskIds")
            : [.. Levels.Select(level => level.Title).Distinct()];
        return new ArrayOfUserAchievementTask
        {
            UserAchievementTask =
            [
                .. titles
                    .Where(title => Levels.Any(level => level.Title == title))
                    .Select(title => Standing(owner, title)),
            ],
        };
    }

    [Call]
    public object GetUserAchievementTaskRedeemableRewards(Call call)
    {
        var waiting = Database.Rows(
            row => (Level: row.GetInt32(0), At: row.GetString(1)),
            "SELECT level, at FROM reached WHERE owner = @0 AND redeemed = 0 ORDER BY at, level",
            Owner(call)
        );
        return new UserAchievementTaskRedeemableRewards
        {
            RedeemableRewards =
            [
                .. waiting.Select(entry => new UserAchievementTaskRedeemableReward
                {
                    AchievementInfoID = entry.Level,
                    CompletedDate = Sessions.Time(entry.At),
                    IsRedeemed = false,
                    AchievementTaskRewards = Array.Find(Levels, level => level.Id == entry.Level)?.Rewards,
                }),
            ],
        };
    }

    /// <summary>Each level pays once.</summary>
    [Call]
    public object RedeemUserAchievementTaskReward(Call call)
    {
        var rewards = Ledger.Redeem(Owner(call), call.Int("achievementInfoID"));
        return new RedeemUserAchievementTaskResponse { Success = rewards != null, AchievementRewards = rewards };
    }

    private UserAchievementTask Standing(string owner, int title)
    {
        var count = Ledger.CountOf(owner, title);
        var levels = Array.FindAll(Levels, level => level.Title == title);
        var next = Array.Find(levels, level => level.Steps > count);
        return new UserAchievementTask
        {
            AchievementTaskGroupID = title,
            AchievedQuantity = next == null ? levels[^1].Steps : count,
            NextLevel = next?.Number ?? levels.Length,
            QuantityRequired = next == null ? 0 : next.Steps - count,
            NextLevelAchievementRewards = next?.Rewards,
        };
    }
}
