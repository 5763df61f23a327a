namespace DEZidaz;

/// <summary>Callback that receives the widget that was created for a reward.</summary>
public delegate void RewardItemCreated(UIWidget rewardParentWidget, AchievementReward achievementReward);
