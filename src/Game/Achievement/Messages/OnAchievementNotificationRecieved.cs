namespace DEZidaz;

/// <summary>Callback that receives the message about a new star or trophy as soon as its banner can be shown.</summary>
public delegate void OnAchievementNotificationRecieved(UserMessage.AchievementMessage inMessage);
