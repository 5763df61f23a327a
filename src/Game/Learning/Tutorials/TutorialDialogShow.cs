namespace DEZidaz;

/// <summary>A tutorial's board has come or gone.</summary>
public delegate void TutorialDialogShow(bool isShown);
