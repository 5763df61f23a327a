namespace DEZidaz;

/// <summary>Data for a card in the reward display.</summary>
public class AchievementRewardData(AchievementRewardItem item, UserItemData? itemData)
{
    public RewardCategory _Type = item._Type;

    /// <summary>Null unless the reward is an item.</summary>
    public UserItemData? _ItemData = itemData;
    public int _Quantity = item._Quantity ?? 0;
}
