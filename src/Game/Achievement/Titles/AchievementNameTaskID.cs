namespace DEZidaz;

/// <summary>What happened, and the task that it counts for.</summary>
public record AchievementNameTaskID(string _Name, int _achievementTaskID);
