namespace Zidaz;

/// <summary>Sound clip: an asset from an Ogg Vorbis or WAV file. Its length is known without decoding it.</summary>
public sealed class SoundClip : Asset
{
    /// <summary>Length in seconds.</summary>
    public float Length { get; internal init; }

    internal SoundData? Data { get; init; }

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
