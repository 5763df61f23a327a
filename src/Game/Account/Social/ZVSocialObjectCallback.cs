namespace DEZidaz;

/// <summary>Null for no answer.</summary>
public delegate void ZVSocialObjectCallback(object? response);
