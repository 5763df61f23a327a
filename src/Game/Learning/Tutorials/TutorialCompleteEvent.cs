namespace DEZidaz;

/// <summary>Raised when a tutorial has been completed, or has been shown as often as it may be.</summary>
public delegate void TutorialCompleteEvent();
