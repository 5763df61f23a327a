namespace DEZidaz;

/// <summary>A widget in which a text is written.</summary>
public class UIEditBox : UIWidget;
