namespace DEZidaz;

/// <summary>Callback that receives a reply, or null if there is none.</summary>
public delegate void ZVSocialObjectCallback(object? response);
