namespace DEZidaz;

/// <summary>Makes the stream of a sound that has to be fetched first.</summary>
public static class SoundStream
{
    /// <summary>Without a channel, nobody is told how it went.</summary>
    public static ISoundStream Create(SoundSource inSource, SoundChannel? inChannel) =>
        new BundleStream(inSource, inChannel);

    /// <summary>None: a sound is fetched for the source that plays it.</summary>
    public static ISoundStream? Create(string inStreamName, int inPriority = 0, float inVolume = 1) => null;
}
