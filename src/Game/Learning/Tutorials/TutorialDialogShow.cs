namespace DEZidaz;

/// <summary>Callback that is told when the board of a tutorial appears or disappears.</summary>
public delegate void TutorialDialogShow(bool isShown);
