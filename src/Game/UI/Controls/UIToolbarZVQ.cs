namespace DEZidaz;

/// <summary>Toolbar of this edition of the game.</summary>
public class UIToolbarZVQ : UI;
