namespace DEZidaz;

/// <summary>Callback that is told whether a report of progress has succeeded.</summary>
public delegate void SetAchievementTaskEventHandler(int inTaskID, bool inSuccess, object? inUserData);
