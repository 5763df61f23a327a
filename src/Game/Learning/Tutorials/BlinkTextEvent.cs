namespace DEZidaz;

/// <summary>Blinking elements show or hide.</summary>
public delegate void BlinkTextEvent(bool isVisible);
