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

    /// <summary>One answer for each report, in their order.</summary>
    [Call(Signs = "achievementTaskSetRequest")]
    public object SetUserAchievementTask(Call call)
    {
        var owner = Owner(call);
        return new ArrayOfAchievementTaskSetResponse { AchievementTaskSetResponse = Array.ConvertAll(call.Record<AchievementTaskSetRequest>("achievementTaskSetRequest", enciphered: true).AchievementTaskSet ?? [], task => Count(owner, task)) };
    }

    [Call]
    public object GetUserAchievementTask(Call call)
    {
        var (owner, titles) = (Member(call, "userID"), call.Has("achievementTaskIds") ? call.Record<int[]>("achievementTaskIds") : [.. Levels.Select(level => level.Title).Distinct()]);
        return new ArrayOfUserAchievementTask { UserAchievementTask = [.. titles.Where(title => Levels.Any(level => level.Title == title)).Select(title => Standing(owner, title))] };
    }

    [Call]
    public object GetUserAchievementTaskRedeemableRewards(Call call)
    {
        var waiting = Database.Rows(row => (Level: row.GetInt32(0), At: row.GetString(1)), "SELECT level, at FROM reached WHERE owner = @0 AND redeemed = 0 ORDER BY at, level", Owner(call));
        return new UserAchievementTaskRedeemableRewards
        {
            RedeemableRewards = [.. waiting.Select(entry => new UserAchievementTaskRedeemableReward
            {
                AchievementInfoID = entry.Level,
                CompletedDate = DateTime.Parse(entry.At, null, System.Globalization.DateTimeStyles.RoundtripKind),
                IsRedeemed = false,
                AchievementTaskRewards = Array.Find(Levels, level => level.Id == entry.Level)?.Rewards,
            })],
        };
    }

    /// <summary>Each level pays once.</summary>
    [Call]
    public object RedeemUserAchievementTaskReward(Call call)
    {
        var (owner, id) = (Owner(call), call.Int("achievementInfoID"));
        if (Array.Find(Levels, level => level.Id == id) is not { } level || Database.Execute("UPDATE reached SET redeemed = 1 WHERE owner = @0 AND level = @1 AND redeemed = 0", owner, id) == 0) return new RedeemUserAchievementTaskResponse();
        return new RedeemUserAchievementTaskResponse { Success = true, AchievementRewards = Array.ConvertAll(level.Rewards, reward => Give(owner, reward)) };
    }

    private AchievementReward Give(string owner, AchievementTaskReward reward)
    {
        var given = new AchievementReward { PointTypeID = reward.PointTypeID, Amount = reward.RewardQuantity, ItemID = reward.ItemID ?? 0 };
        if (reward.PointTypeID == RewardType.Coins) Possessions.AddCoins(owner, reward.RewardQuantity);
        else if (reward.PointTypeID == RewardType.VCash) Possessions.AddGems(owner, reward.RewardQuantity);
        else if (Goods.Find(given.ItemID) is { } item) given.CommonInventoryID = Possessions.Add(owner, 1, item, reward.RewardQuantity);
        return given;
    }

    private AchievementTaskSetResponse Count(string owner, AchievementTask task)
    {
        var levels = Array.FindAll(Levels, level => level.Title == task.TaskID);
        if (levels.Length == 0) return new AchievementTaskSetResponse();
        Database.Execute("INSERT INTO counts VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET count = count + excluded.count", owner, task.TaskID, Math.Clamp(task.Points, 1, 100));
        var count = CountOf(owner, task.TaskID);
        var response = new AchievementTaskSetResponse { Success = true, AchievementTaskGroupID = task.TaskID, AchievementName = levels[0].Name };
        foreach (var level in levels)
        {
            if (count < level.Steps || Database.Execute("INSERT OR IGNORE INTO reached (owner, level, at) VALUES (@0, @1, @2)", owner, level.Id, Sessions.Now) == 0) continue;
            MessagingService.Tell(Database, owner, level);
            (response.UserMessage, response.Level, response.AchievementInfoID, response.LastLevelCompleted) = (true, level.Number, level.Id, level.IsLast);
        }
        return response;
    }

    private int CountOf(string owner, int title) => Database.Value<int>("SELECT count FROM counts WHERE owner = @0 AND title = @1", owner, title);

    private UserAchievementTask Standing(string owner, int title)
    {
        var (count, levels) = (CountOf(owner, title), Array.FindAll(Levels, level => level.Title == title));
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
