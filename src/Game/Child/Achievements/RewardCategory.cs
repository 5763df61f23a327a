namespace DEZidaz;

/// <summary>What a card of the reward display stands for.</summary>
public enum RewardCategory
{
    PAYOUT,
    LOOT_BOX,
    COINS,
    VCASH,
    ITEM,
}
