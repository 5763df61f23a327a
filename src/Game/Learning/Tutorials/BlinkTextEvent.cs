namespace DEZidaz;

/// <summary>Callback that is told when blinking elements are shown or hidden.</summary>
public delegate void BlinkTextEvent(bool isVisible);
