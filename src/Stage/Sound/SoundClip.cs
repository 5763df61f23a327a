namespace Zidaz;

/// <summary>Sound clip: an asset from an Ogg Vorbis or WAV file. Its length is known without decoding it.</summary>
public sealed class SoundClip : Asset
{
    /// <summary>Speed and volume of successive plays of a sound that varies. Without that, many taps in a row sound like a machine.</summary>
    private static readonly (float Speed, float Volume)[] Takes =
    [
        (1, 1),
        (1.04f, .88f),
        (.97f, .95f),
        (1.02f, .85f),
        (.95f, 1),
    ];

    private int mPlays;

    /// <summary>Length in seconds.</summary>
    public float Length { get; internal init; }

    internal SoundData? Data { get; init; }

    /// <summary>Returns the speed and volume at which the clip is to be played this time.</summary>
    internal (float Speed, float Volume) NextTake() =>
        Data is { Varies: true } ? Takes[mPlays++ % Takes.Length] : Takes[0];

    /// <summary>Reads an Ogg Vorbis or WAV file. Logs an error and returns null for anything else.</summary>
    public static SoundClip? Decode(string name, byte[] file)
    {
        if (SoundData.Read(file) is { } data)
            return new SoundClip
            {
                Name = Path.GetFileNameWithoutExtension(name),
                Length = (float)data.Seconds,
                Data = data,
            };
        Log.Error($"{name} isn't a sound file.");
        return null;
    }
}
