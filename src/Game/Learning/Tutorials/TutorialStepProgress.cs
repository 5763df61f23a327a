namespace DEZidaz;

/// <summary>Progress of a tutorial step, which ends as soon as the total is completed.</summary>
public record struct TutorialStepProgress(float _Completed, float _Total);
