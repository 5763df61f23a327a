namespace DEZidaz;

/// <summary>A star or a trophy was won, and now is the moment to tell.</summary>
public delegate void OnAchievementNotificationRecieved(UserMessage.AchievementMessage inMessage);
