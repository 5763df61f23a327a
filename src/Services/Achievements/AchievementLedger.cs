namespace Zidaz.Services;

/// <summary>Counts progress toward achievements, and pays the reward of each level once.</summary>
internal sealed class AchievementLedger(
    Database database,
    AchievementLevel[] levels,
    InventoryRepository inventory,
    ItemCatalogue catalogue
)
{
    public int CountOf(string owner, int title) =>
        database.Value<int>("SELECT count FROM counts WHERE owner = @0 AND title = @1", owner, title);

    public AchievementTaskSetResponse AddProgress(string owner, AchievementTask task)
    {
        var steps = Array.FindAll(levels, level => level.AchievementId == task.TaskID);
        if (steps.Length == 0)
            return new AchievementTaskSetResponse();
        database.Execute(
            "INSERT INTO counts (owner, title, count) VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET count = count + excluded.count",
            owner,
            task.TaskID,
            Math.Clamp(task.Points, 1, 100)
        );
        var response = new AchievementTaskSetResponse
        {
            Success = true,
            AchievementTaskGroupID = task.TaskID,
            AchievementName = steps[0].Name,
        };
        foreach (var level in CompleteLevels(owner, task.TaskID))
        {
            response.UserMessage = true;
            response.Level = level.Number;
            response.AchievementInfoID = level.Id;
            response.LastLevelCompleted = level.IsLast;
        }
        return response;
    }

    /// <summary>
    /// Completes the levels for which a child has counted enough, and returns the new ones. There can be some without a new step: a new
    /// version may ask for fewer.
    /// </summary>
    public AchievementLevel[] CompleteLevels(string owner, int title)
    {
        var count = CountOf(owner, title);
        var completed = Array.FindAll(levels, level =>
            level.AchievementId == title
            && level.RequiredCount <= count
            && database.Execute(
                "INSERT OR IGNORE INTO reached (owner, level, at) VALUES (@0, @1, @2)",
                owner,
                level.Id,
                database.Now
            ) > 0
        );
        foreach (var level in completed)
            MessagingService.Enqueue(database, owner, level);
        return completed;
    }

    /// <summary>Pays a level's rewards. Returns null if the level isn't complete or has already been paid.</summary>
    public AchievementReward[]? Redeem(string owner, int id)
    {
        if (
            Array.Find(levels, level => level.Id == id) is not { } reached
            || database.Execute(
                "UPDATE reached SET redeemed = 1 WHERE owner = @0 AND level = @1 AND redeemed = 0",
                owner,
                id
            ) == 0
        )
            return null;
        return Array.ConvertAll(reached.Rewards, reward => PayReward(owner, reward));
    }

    /// <summary>Pays all open rewards before a child moves to another school year, where it couldn't collect them any more.</summary>
    public void RedeemAll(string owner)
    {
        foreach (
            var level in database.Rows(
                row => row.GetInt32(0),
                "SELECT level FROM reached WHERE owner = @0 AND redeemed = 0",
                owner
            )
        )
            Redeem(owner, level);
    }

    private AchievementReward PayReward(string owner, AchievementTaskReward reward)
    {
        var given = new AchievementReward
        {
            PointTypeID = reward.PointTypeID,
            Amount = reward.RewardQuantity,
            ItemID = reward.ItemID ?? 0,
        };
        if (reward.PointTypeID == RewardType.Coins)
            inventory.AddCoins(owner, reward.RewardQuantity);
        else if (reward.PointTypeID == RewardType.VCash)
            inventory.AddGems(owner, reward.RewardQuantity);
        else if (catalogue.Find(given.ItemID) is { } item)
            given.CommonInventoryID = inventory.Add(owner, 1, item, reward.RewardQuantity);
        return given;
    }
}
