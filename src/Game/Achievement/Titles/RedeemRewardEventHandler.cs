namespace DEZidaz;

/// <summary>Callback that receives the rewards of a completed level and its id. The rewards are null if nothing was claimed.</summary>
public delegate void RedeemRewardEventHandler(AchievementReward[]? inRewards, object? inUserData);
