namespace DEZidaz;

public delegate void StepEndedEvent(int stepIdx, string stepName, bool tutQuit);
