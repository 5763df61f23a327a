namespace DEZidaz;

/// <summary>Reward whose data must be loaded before it can be shown.</summary>
public class AchievementRewardItem(RewardCategory type, int? itemID, string moduleName, int? quantity)
{
    public RewardCategory _Type = type;
    public int? _ItemID = itemID;

    /// <summary>Key of the game that pays the reward.</summary>
    public string _ModuleName = moduleName;
    public int? _Quantity = quantity;
}
