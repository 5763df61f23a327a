namespace DEZidaz;

/// <summary>A step is done when all of it is completed.</summary>
public record struct TutorialStepProgress(float _Completed, float _Total);
