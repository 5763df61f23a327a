namespace DEZidaz;

/// <summary>Called when the clips have been added, or couldn't be loaded.</summary>
public delegate void OnAnimationDownloadEvent();
