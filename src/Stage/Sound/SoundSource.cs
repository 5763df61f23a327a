namespace Zidaz;

/// <summary>
/// Plays one clip. Every clip that starts also ends, in real length, also when muted or without a device. "Playing" turns
/// false by itself only between two ticks.
/// </summary>
public sealed class SoundSource : Component
{
    /// <summary>Another clip stops the old one and sets the time to 0.</summary>
    public SoundClip? Clip { get; set; }

    public float Volume { get; set; } = 1;

    public float Pitch { get; set; } = 1;

    public bool Loop { get; set; }

    public bool Mute { get; set; }

    /// <summary>Starts whenever the source is enabled, after the creation hooks.</summary>
    public bool PlayOnStart { get; set; }

    /// <summary>Seconds; stays at the clip's length after a natural end.</summary>
    [NotInScene]
    public float Time { get; set; }

    public bool IsPlaying { get; internal set; }

    /// <summary>Goes on after a pause, else starts from the beginning, also when already playing.</summary>
    public void Play() => throw new NotImplementedException();

    public void Pause() => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();
}
