namespace DEZidaz;

/// <summary>Callback that receives a user's progress with achievements, or null after an error.</summary>
public delegate void ArrayUserAchievementTaskEventHandler(ServiceEvent inEvent, ArrayOfUserAchievementTask? inTasks);
