namespace DEZidaz;

/// <summary>Hears that its error dialog gave way to another.</summary>
public delegate void OnUIErrorExitEventHandler();
