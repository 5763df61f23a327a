namespace DEZidaz;

/// <summary>Raised when a tutorial step has started.</summary>
public delegate void StepStartedEvent(int stepIdx, string stepName);
