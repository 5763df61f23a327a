namespace DEZidaz;

public delegate void TutorialCompleteEvent();
