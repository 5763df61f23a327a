namespace DEZidaz;

/// <summary>Callback for the progress of a tutorial step, which ends as soon as the total is completed.</summary>
public delegate void OnTutorialStepProgress(float completed, float total);
