namespace DEZidaz;

/// <summary>A font on its way out of an archive.</summary>
public class FontInstance
{
    public string _FontBundlePath = "";
    public string _FontBundleName = "";
    public Font? _Font;
    public Font? _FontAtlas;
    public FontData? _FontData;

    public FontInstance(string resource)
    {
        if (resource.Split('/') is [var kind, var archive, { Length: > 0 } name])
        {
            _FontBundlePath = $"{kind}/{archive}";
            _FontBundleName = name;
            return;
        }
        ZVDebug.LogError("Bad locale font res = " + resource);
        pIsReady = true;
    }

    /// <summary>Loaded, failed or unusable.</summary>
    public bool pIsReady { get; private set; }

    public void Load() => ResourceManager.LoadAssetFromBundle(_FontBundlePath, _FontBundleName, OnLoaded, typeof(Font));

    private void OnLoaded(string url, ResourceLoadEvent loadEvent, float progress, object? loaded, object? userData)
    {
        if (loadEvent is not (ResourceLoadEvent.COMPLETE or ResourceLoadEvent.ERROR))
            return;
        pIsReady = true;
        if (loadEvent == ResourceLoadEvent.ERROR)
        {
            ZVDebug.LogError("Error: Unable to load font " + url);
        }
        else
        {
            _Font = loaded as Font;
            ResourceManager.SetDontDestroy(_FontBundlePath, true);
        }
        LocaleData.OnFontLoaded();
    }
}
