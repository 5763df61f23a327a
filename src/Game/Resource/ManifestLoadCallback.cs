namespace DEZidaz;

/// <summary>Called when the manifests have been loaded or have failed to load.</summary>
public delegate void ManifestLoadCallback(bool success);
