namespace Zidaz;

/// <summary>A sound from an Ogg or WAV file. Its length is known without playing it.</summary>
public sealed class SoundClip : Asset
{
    /// <summary>Seconds.</summary>
    public float Length { get; internal init; }

    internal SoundData? Data { get; init; }

    /// <summary>Reads Ogg Vorbis or WAV; null, with one log line, for anything else.</summary>
    public static SoundClip? Decode(string name, byte[] file)
    {
        if (SoundData.Read(file) is { } data)
            return new SoundClip
            {
                Name = Path.GetFileNameWithoutExtension(name),
                Length = (float)data.Seconds,
                Data = data,
            };
        Log.Error($"{name} is no sound.");
        return null;
    }
}
