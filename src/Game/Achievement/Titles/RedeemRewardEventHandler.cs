namespace DEZidaz;

/// <summary>Hears what a completed level has brought, and the level's id; without rewards there was nothing to have.</summary>
public delegate void RedeemRewardEventHandler(AchievementReward[]? inRewards, object? inUserData);
