namespace DEZidaz;

/// <summary>Catches the pointer over a widget's rectangle.</summary>
public class NonDrawableGraphic : PointerArea;
