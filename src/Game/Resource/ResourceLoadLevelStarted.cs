namespace DEZidaz;

/// <summary>Called at the start or end of a level change.</summary>
public delegate void ResourceLoadLevelStarted(string inLevel);
