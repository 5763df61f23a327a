/*
 * Requests the localization data and turns the reply into the global FontTable and StringTable.
 * Init sends the request, OnLoaded takes the reply, and BuildTables fills both tables and starts
 * loading fonts. Each font calls OnFontLoaded when it is done, and the last one sets pIsReady.
 * Reset clears that flag, so that the next Init requests the data again.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Localization data: the translated texts and fonts for the device's language, requested once from the locale service.</summary>
[XmlRoot("LocaleData")]
public class LocaleData
{
    [XmlElement("ls")]
    public StringData[]? StringData;

    [XmlElement("fi")]
    public FontData[]? FontData;

    private static readonly List<FontInstance> mLoadingList = [];

    static LocaleData() => Stage.Resetting += Reset;

    public static LocaleData? pInstance { get; private set; }

    /// <summary>True once the data is loaded. Also true after a failure, in which case default texts are shown.</summary>
    public static bool pIsReady { get; private set; }

    /// <summary>Number of fonts that are still loading.</summary>
    public static int pNumBundleLoading { get; private set; }

    public static void Init()
    {
        if (pIsReady)
            return;
        pNumBundleLoading = 0;
        pInstance = null;
        LocaleService.GetLocaleData(Reply<object>.Then(OnLoaded), Utilities.GetLocaleLanguage(), null);
    }

    public static void Reset()
    {
        pIsReady = false;
        pInstance = null;
    }

    internal static void OnFontLoaded()
    {
        if (--pNumBundleLoading < 1)
            pIsReady = true;
    }

    private static void OnLoaded(object? reply, bool hasFailed)
    {
        if (hasFailed)
            Log.Error("!!!GetLocaleData failed!!!!");
        // A reply of another type becomes null here and is handled like a failure, with its type
        // logged.
        pInstance = reply as LocaleData;
        if (reply is not (null or LocaleData))
            Log.Info("@@@@ object type: " + reply.GetType().Name);
        if (pInstance == null)
            pIsReady = true;
        else
            pInstance.BuildTables();
    }

    private void BuildTables()
    {
        mLoadingList.Clear();
        var fonts = new FontTable();
        foreach (var data in FontData ?? [])
        {
            var font = new FontInstance(data.LocaleFont ?? "") { _FontData = data };
            mLoadingList.Add(font);
            // If a base font occurs twice, the later entry is used.
            if (!string.IsNullOrEmpty(data.BaseFont))
                fonts.mDictionary[data.BaseFont] = font;
        }
        FontTable.pInstance = fonts;

        var strings = new StringTable();
        foreach (var data in StringData ?? [])
        {
            // The unchecked cast lets large IDs wrap to negative keys instead of throwing:
            // 4294967295 becomes -1.
            strings.mDictionary[unchecked((int)data.ResID)] = data.LocaleString ?? "";
            // Fonts named by texts are loaded as well, but get no entry in the font table.
            if (!string.IsNullOrEmpty(data.FontName))
                mLoadingList.Add(new FontInstance(data.FontName));
        }
        StringTable.pInstance = strings;

        var missing = mLoadingList.FindAll(font => !font.pIsReady);
        // The full count must be set before the first Load. Otherwise a font that finishes early
        // would set pIsReady while others are still outstanding.
        pNumBundleLoading += missing.Count;
        if (pNumBundleLoading < 1)
            pIsReady = true;
        foreach (var font in missing)
            font.Load();
    }
}
