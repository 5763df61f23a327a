namespace DEZidaz;

using System.Globalization;

/// <summary>
/// Queue of rewards from achievements, tasks and messages that are still to be shown, merged by type. The child owns them already.
/// </summary>
public static class RewardManager
{
    private const string DisplayKey = "UIRewardDisplay";

    private static readonly Dictionary<int, Vector2> mDynamicStartPosition = [];

    static RewardManager() =>
        Stage.Resetting += () =>
        {
            mRewards.Clear();
            mDynamicStartPosition.Clear();
            pDisabled = false;
            pMoneyToDeduct = 0;
        };

    /// <summary>Rewards that are still to be shown.</summary>
    public static List<AchievementReward> mRewards { get; } = [];

    /// <summary>True to show no rewards. Coins and gems are credited all the same.</summary>
    public static bool pDisabled { get; set; }

    public static int pMoneyToDeduct { get; private set; }

    public static void SetReward(AchievementReward[] rewards, bool immediateShow)
    {
        foreach (var reward in rewards)
            AddReward(reward.PointTypeID ?? 0, reward.Amount ?? 0, reward.ItemID);
        if (immediateShow)
            ShowRewards();
    }

    public static void SetReward(int coins, int points, bool immediateShow)
    {
        if (coins > 0)
            AddReward(RewardType.Coins, coins, 0);
        if (points > 0)
            AddReward(RewardType.Points, points, 0);
        if (immediateShow)
            ShowRewards();
    }

    public static void SetReward(int coins, bool immediateShow, SceneObject? messageObject) =>
        SetReward(coins, 0, immediateShow);

    public static void SetReward(string? inMissionReward, bool inImmediateShow, bool deduct) =>
        SetReward(inMissionReward, inImmediateShow, Vector2.Zero, deduct);

    /// <summary>Adds rewards in the XML format of messages.</summary>
    public static void SetReward(string? inMissionReward, bool inImmediateShow, Vector2 inDynamicPosition, bool deduct)
    {
        if (
            string.IsNullOrEmpty(inMissionReward)
            || Utilities.DeserializeFromXml<RewardData>(inMissionReward) is not { } data
        )
            return;
        foreach (var reward in data.Rewards ?? [])
        {
            var type = PointTypeOf(reward.Type);
            if (inDynamicPosition != Vector2.Zero)
                SetDynamicStartPosition(type, inDynamicPosition);
            if (type == RewardType.Coins && deduct)
                pMoneyToDeduct += reward.Amount;
            AddReward(type, reward.Amount, reward.ItemID ?? 0);
        }
        if (inImmediateShow)
            ShowRewards();
    }

    /// <summary>Returns the item id of the first reward of this type, or -1.</summary>
    public static int GetRewardByType(string rewardType, RewardData rewardData) =>
        rewardData.Rewards?.FirstOrDefault(reward => reward.Type == rewardType)?.ItemID ?? -1;

    /// <summary>Sets the point where rewards of a type appear; only the first call counts.</summary>
    public static void SetDynamicStartPosition(int type, Vector2 startPos) =>
        mDynamicStartPosition.TryAdd(type, startPos);

    public static void ClearRewards() => mRewards.Clear();

    public static void OnWaitListCompleted()
    {
        if (mRewards.Count > 0)
            ShowRewards();
    }

    /// <summary>Shows all queued rewards, including those that are added while the screen is loading.</summary>
    public static void ShowRewards()
    {
        if (pDisabled || GameConfig.GetKeyData(DisplayKey) is not { Length: > 0 } address)
            return;
        ObjectTemplateLoader.Load(address, OnRewardUILoaded, true);
    }

    /// <summary>Updates the local balance or inventory for a reward that the server itself has granted.</summary>
    internal static void Credit(AchievementReward reward)
    {
        var amount = reward.Amount ?? 0;
        if (reward.PointTypeID == RewardType.Coins)
            Money.AddToGameCurrency(amount);
        else if (reward.PointTypeID == RewardType.VCash)
            Money.AddToCashCurrency(amount);
        if (reward.PointTypeID != RewardType.Item || !CommonInventoryData.pIsReady || amount < 1)
            return;
        CommonInventoryData.pInstance!.AddItem(reward.ItemID, amount);
        CommonInventoryData.pInstance.ClearSaveCache(reward.ItemID, amount);
    }

    private static int PointTypeOf(string? name) =>
        int.TryParse(name, CultureInfo.InvariantCulture, out var type)
            ? type
            : name switch
            {
                "Coins" => RewardType.Coins,
                "Points" => RewardType.Points,
                _ => 0,
            };

    private static void AddReward(int pointType, int amount, int itemID)
    {
        if (pointType is RewardType.Coins or RewardType.VCash)
            Credit(new AchievementReward { PointTypeID = pointType, Amount = amount });
        if (pDisabled)
            return;
        var known = mRewards.Find(reward =>
            reward.PointTypeID == pointType && (itemID <= 0 || reward.ItemID == itemID)
        );
        if (known != null)
            known.Amount += amount;
        else
            mRewards.Add(
                new AchievementReward
                {
                    PointTypeID = pointType,
                    Amount = amount,
                    ItemID = itemID,
                }
            );
    }

    private static void OnRewardUILoaded(SceneObject? loadedObject, object? userData)
    {
        if (loadedObject == null || loadedObject.GetBelow<UIRewardDisplay>() is not { } display)
            return;
        display.AddAchievementRewards([.. mRewards]);
        mRewards.Clear();
    }
}
