namespace DEZidaz;

public delegate void ResourceLoadLevelStarted(string inLevel);
