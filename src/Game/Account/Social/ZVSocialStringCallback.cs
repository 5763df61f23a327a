namespace DEZidaz;

/// <summary>Callback that receives a text, or null if there is none.</summary>
public delegate void ZVSocialStringCallback(string? response);
