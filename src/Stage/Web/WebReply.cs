namespace Zidaz;

/// <summary>Result of a web request.</summary>
internal sealed record WebReply(int Status, string? Error, byte[] Bytes, IReadOnlyDictionary<string, string> Headers)
{
    public const string Aborted = "Request aborted";
    public const string TimedOut = "Request timeout";

    public static readonly IReadOnlyDictionary<string, string> NoHeaders = new Dictionary<string, string>();

    public Texture? Texture { get; init; }

    public SoundClip? Sound { get; init; }

    /// <summary>Error message by which the game recognizes that there is no network.</summary>
    public static WebReply Unresolved(string address) =>
        Failed(
            $"Could not resolve host: {(Uri.TryCreate(address, UriKind.Absolute, out var uri) ? uri.Host : address)}"
        );

    public static WebReply Failed(string error) => new(0, error, [], NoHeaders);
}
