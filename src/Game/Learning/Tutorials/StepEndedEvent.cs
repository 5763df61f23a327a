namespace DEZidaz;

/// <summary>Raised when a tutorial step has ended.</summary>
public delegate void StepEndedEvent(int stepIdx, string stepName, bool tutQuit);
