namespace Zidaz;

/// <summary>The ear of a scene. While all listeners are disabled nothing is heard; without any, everything is.</summary>
public sealed class SoundListener : Component;
