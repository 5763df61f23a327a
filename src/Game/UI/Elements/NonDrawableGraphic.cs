namespace DEZidaz;

/// <summary>Invisible hit area that covers a widget's rectangle.</summary>
public class NonDrawableGraphic : PointerArea;
