namespace DEZidaz;

/// <summary>Factory for audio streams, which play sounds that must be loaded first.</summary>
public static class SoundStream
{
    /// <summary>Creates a stream. Without a channel, nobody is notified of its progress.</summary>
    public static ISoundStream Create(SoundSource inSource, SoundChannel? inChannel) =>
        new BundleStream(inSource, inChannel);

    /// <summary>Always returns null, since a sound is only loaded for the source that plays it.</summary>
    public static ISoundStream? Create(string inStreamName, int inPriority = 0, float inVolume = 1) => null;
}
