namespace DEZidaz;

public delegate void StepStartedEvent(int stepIdx, string stepName);
