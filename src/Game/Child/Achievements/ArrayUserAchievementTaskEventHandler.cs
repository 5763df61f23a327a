namespace DEZidaz;

public delegate void ArrayUserAchievementTaskEventHandler(ServiceEvent inEvent, ArrayOfUserAchievementTask? inTasks);
