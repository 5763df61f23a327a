namespace DEZidaz;

public delegate void ManifestLoadCallback(bool success);
