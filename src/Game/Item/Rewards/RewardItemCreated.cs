namespace DEZidaz;

/// <summary>An entry was made for a reward.</summary>
public delegate void RewardItemCreated(UIWidget rewardParentWidget, AchievementReward achievementReward);
