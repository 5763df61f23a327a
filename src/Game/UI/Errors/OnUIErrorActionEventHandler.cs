namespace DEZidaz;

/// <summary>Called when the button of the error dialog is pressed.</summary>
public delegate void OnUIErrorActionEventHandler();
