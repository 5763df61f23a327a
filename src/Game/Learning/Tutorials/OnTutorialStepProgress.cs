namespace DEZidaz;

public delegate void OnTutorialStepProgress(float completed, float total);
