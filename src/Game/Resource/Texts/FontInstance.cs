/*
 * Holds one font and the archive path from which it is loaded. The constructor splits the path,
 * Load starts the request, and OnLoaded stores the result and reports to LocaleData, which counts
 * the fonts that are outstanding.
 */
namespace DEZidaz;

/// <summary>Font that is loaded from an archive.</summary>
public class FontInstance
{
    public string _FontBundlePath = "";
    public string _FontBundleName = "";
    public Font? _Font;
    public Font? _FontAtlas;
    public FontData? _FontData;

    public FontInstance(string resource)
    {
        // Needs exactly three parts: "a/b/c" gives path "a/b" and name "c". Anything else is ready
        // at once, so that LocaleData neither loads it nor waits for it.
        if (resource.Split('/') is [var kind, var archive, { Length: > 0 } name])
        {
            _FontBundlePath = $"{kind}/{archive}";
            _FontBundleName = name;
            return;
        }
        ZVDebug.LogError("Bad locale font res = " + resource);
        pIsReady = true;
    }

    /// <summary>True once the font has been loaded or has failed to load.</summary>
    public bool pIsReady { get; private set; }

    public void Load() =>
        ResourceManager.LoadAssetFromBundle(
            _FontBundlePath,
            _FontBundleName,
            Loaded<Font>.Then(OnLoaded),
            typeof(Font)
        );

    private void OnLoaded(Font? font)
    {
        pIsReady = true;
        if (font == null)
        {
            ZVDebug.LogError($"Error: Unable to load font {_FontBundlePath}/{_FontBundleName}");
        }
        else
        {
            _Font = font;
            ResourceManager.SetDontDestroy(_FontBundlePath, true);
        }
        // Reported after a failure too, or the count in LocaleData would never reach 0.
        LocaleData.OnFontLoaded();
    }
}
