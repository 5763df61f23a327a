namespace Zidaz;

/// <summary>Audio listener of a scene. Sounds are muted while all listeners are disabled, but audible if there are none.</summary>
public sealed class SoundListener : Component;
