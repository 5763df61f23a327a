namespace Zidaz;

/// <summary>How a request ended.</summary>
internal sealed record WebReply(int Status, string? Error, byte[] Bytes, IReadOnlyDictionary<string, string> Headers)
{
    public static readonly IReadOnlyDictionary<string, string> NoHeaders = new Dictionary<string, string>();

    public Texture? Texture { get; init; }

    public SoundClip? Sound { get; init; }

    public static WebReply Failed(string error) => new(0, error, [], NoHeaders);
}
