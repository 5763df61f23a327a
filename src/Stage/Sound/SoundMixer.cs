namespace Zidaz;

/// <summary>Moves all playing sounds on and mixes them for the device, if there is one.</summary>
internal static class SoundMixer
{
    public static void Advance() { }
}
