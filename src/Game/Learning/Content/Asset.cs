namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>A picture, sound or text of a question or answer.</summary>
public class Asset
{
    /// <summary>"Image", "Sound" or "Text".</summary>
    public string? AssetType;

    /// <summary>"VO" for what is said, "Video" for a film.</summary>
    public string? AssetSubType;
    public string? Actor;

    /// <summary>Below the content location.</summary>
    public string? Url;
    public string? Id;
    public string? Name;

    /// <summary>A text itself.</summary>
    public string? Description;

    private Action<object?, Asset, bool>? mOnAssetLoaded;

    /// <summary>Null until it is loaded.</summary>
    [JsonIgnore]
    public Texture? pTexture { get; private set; }

    /// <summary>Null until it is loaded.</summary>
    [JsonIgnore]
    public SoundClip? pVO { get; private set; }

    /// <summary>The archive that holds it, "kind/archive"; empty for a file.</summary>
    [JsonIgnore]
    public string pBundleUrl => field ??= FindBundle();

    [JsonIgnore]
    public bool pIsBundle => pBundleUrl.Length > 0;

    /// <summary>Fetches a picture or a sound; the callback gets the user data, this asset, and whether it worked.</summary>
    public void LoadAsset(Action<object?, Asset, bool>? onAssetLoaded, object? userData)
    {
        mOnAssetLoaded = onAssetLoaded;
        var type =
            AssetType == nameof(Content.AssetType.Image) ? ResourceType.IMAGE
            : AssetType == nameof(Content.AssetType.Sound) ? ResourceType.AUDIO
            : ResourceType.NONE;
        if (type != ResourceType.NONE)
            ResourceManager.Load(
                OrvaloContentManager.GetContentURL(Url ?? ""),
                Loaded<StageObject>.Then(loaded => OnLoaded(loaded, userData)),
                type
            );
    }

    private void OnLoaded(StageObject? loaded, object? userData)
    {
        if (loaded is SoundClip clip)
            pVO = clip;
        else if (loaded is Texture texture)
            pTexture = texture;
        if (loaded != null)
            loaded.Name = Url![(Url!.LastIndexOf('/') + 1)..];
        mOnAssetLoaded?.Invoke(userData, this, loaded != null);
    }

    private string FindBundle()
    {
        if (
            Url is null
            || Url.StartsWith("http://", StringComparison.Ordinal)
            || Url.StartsWith("file://", StringComparison.Ordinal)
        )
            return "";
        return Url.Split('/') is [var kind, var archive, _] ? $"{kind}/{archive}" : "";
    }
}
