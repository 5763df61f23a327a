namespace DEZidaz;

/// <summary>Kinds of card in the reward display.</summary>
public enum RewardCategory
{
    PAYOUT,
    LOOT_BOX,
    COINS,
    VCASH,
    ITEM,
}
