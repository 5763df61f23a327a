namespace DEZidaz;

/// <summary>Something won that has to be fetched before it can be shown.</summary>
public class AchievementRewardItem(RewardCategory type, int? itemID, string moduleName, int? quantity)
{
    public RewardCategory _Type = type;
    public int? _ItemID = itemID;

    /// <summary>Whose payout it is.</summary>
    public string _ModuleName = moduleName;
    public int? _Quantity = quantity;
}
