namespace DEZidaz;

/// <summary>The toolbar of the edition.</summary>
public class UIToolbarZVQ : UI;
