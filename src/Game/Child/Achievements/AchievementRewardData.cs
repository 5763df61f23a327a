namespace DEZidaz;

/// <summary>A card of the reward display.</summary>
public class AchievementRewardData(AchievementRewardItem item, UserItemData? itemData)
{
    public RewardCategory _Type = item._Type;

    /// <summary>Only things have one.</summary>
    public UserItemData? _ItemData = itemData;
    public int _Quantity = item._Quantity ?? 0;
}
