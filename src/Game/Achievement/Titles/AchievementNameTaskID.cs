namespace DEZidaz;

/// <summary>Name of an event, and the task that it counts for.</summary>
public record AchievementNameTaskID(string _Name, int _achievementTaskID);
