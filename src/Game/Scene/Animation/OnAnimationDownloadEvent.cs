namespace DEZidaz;

/// <summary>The clips have been added, or can't be had.</summary>
public delegate void OnAnimationDownloadEvent();
