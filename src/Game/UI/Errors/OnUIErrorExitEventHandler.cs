namespace DEZidaz;

/// <summary>Called when the error dialog is replaced by another.</summary>
public delegate void OnUIErrorExitEventHandler();
