namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>Image, sound or text that belongs to a question or an answer.</summary>
public class Asset
{
    /// <summary>"Image", "Sound" or "Text".</summary>
    public string? AssetType;

    /// <summary>"VO" for a voice-over, "Video" for a film.</summary>
    public string? AssetSubType;
    public string? Actor;

    /// <summary>Path below the base URL of the content.</summary>
    public string? Url;
    public string? Id;
    public string? Name;

    /// <summary>Content of a text asset.</summary>
    public string? Description;

    private Action<object?, Asset, bool>? mOnAssetLoaded;

    /// <summary>The loaded image; null until then.</summary>
    [JsonIgnore]
    public Texture? pTexture { get; private set; }

    /// <summary>The loaded sound; null until then.</summary>
    [JsonIgnore]
    public SoundClip? pVO { get; private set; }

    /// <summary>Asset bundle that contains the file, as "kind/bundle"; empty for a file of its own.</summary>
    [JsonIgnore]
    public string pBundleUrl => field ??= FindBundle();

    [JsonIgnore]
    public bool pIsBundle => pBundleUrl.Length > 0;

    /// <summary>Loads an image or a sound. The callback gets the user data, this asset, and whether loading succeeded.</summary>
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
