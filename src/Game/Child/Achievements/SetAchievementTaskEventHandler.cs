namespace DEZidaz;

public delegate void SetAchievementTaskEventHandler(int inTaskID, bool inSuccess, object? inUserData);
