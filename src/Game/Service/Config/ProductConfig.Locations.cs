/*
 * Turns the configuration's lists of locations into one location per address, and finds the
 * settings for the device's class and language. The getters for remote locations go through
 * Choose, which picks a mirror and puts in the folder of the device's class; those for local ones
 * use Pick alone. CreatePlatformSpecificURL has to run on a new configuration before local
 * locations are used. The platform settings are found once and shared with the graphics settings.
 */
namespace DEZidaz;

/// <summary>Selection of mirrors for addresses, and adjustments to the device's class and language.</summary>
public partial class ProductConfig
{
    private const string DefaultLocale = "en-US";

    private static PlatformSettings? mPlatformSettings;

    /// <summary>
    /// Returns only the location. The address selects the mirror and isn't appended, which applies
    /// to all of these getters.
    /// </summary>
    public string GetRootURL(string address) => Choose(RootURL, address);

    public string GetContentDataURL(string address) => Choose(ContentDataURL, address);

    public string GetDataURL(string address) => Choose(DataURL, address);

    public string GetSceneURL(string address) => Choose(SceneURL, address);

    public string GetSoundURL(string address) => Choose(SoundURL, address);

    public string GetMoviesURL(string address) => Choose(MoviesURL, address);

    public string GetLocalRootURL(string address) => Pick(LocalRootURL, address);

    public string GetLocalContentDataURL(string address) => Pick(LocalContentDataURL, address);

    public string GetLocalDataURL(string address) => Pick(LocalDataURL, address);

    public string GetLocalSceneURL(string address) => Pick(LocalSceneURL, address);

    public string GetLocalSoundURL(string address) => Pick(LocalSoundURL, address);

    public string GetLocalMoviesURL(string address) => Pick(LocalMoviesURL, address);

    /// <summary>Returns the settings for the device's class, or null if there are none.</summary>
    public static PlatformSettings? GetPlatformSettings()
    {
        // Keeps the first match until Reset or SetPlatformSettings changes it. Without a match
        // nothing is kept, and the next call searches again.
        if (mPlatformSettings != null || pInstance?.PlatformSettings == null)
            return mPlatformSettings;
        var name = Platform.GetPlatformName();
        return mPlatformSettings = Array.Find(pInstance.PlatformSettings, settings =>
            Platform.PlatformCanBeUsed(settings.Platform, name)
        );
    }

    /// <summary>
    /// Overrides the detected class with the one whose folder is the tag. An unknown tag leaves the
    /// current settings unchanged.
    /// </summary>
    public static void SetPlatformSettings(string tag) =>
        mPlatformSettings = Array.Find(pInstance?.PlatformSettings ?? [], settings => settings.Bundles == tag)
            ?? mPlatformSettings;

    /// <summary>Returns the environment from which content is loaded, according to the first data location.</summary>
    public Environment GetEnvironmentForBundles()
    {
        // An empty address still selects a location through Pick, so with several mirrors it
        // needn't be the first. The result is empty only if there is no location.
        var address = ProductSettings.pInstance == null ? "" : GetDataURL("");
        if (address.Length == 0)
            return Environment.UNKNOWN;
        return address.Contains("dev.") ? Environment.DEV
            : address.Contains("qa.") ? Environment.QA
            : address.Contains("staging.") ? Environment.STAGING
            : Environment.LIVE;
    }

    /// <summary>Returns the supported language for a device language.</summary>
    public static string GetLocale(string languageID) => FindLocale(languageID) ?? DefaultLocale;

    /// <summary>
    /// Tells a supported "en-US" from the fallback to it, which GetLocale can't.
    /// </summary>
    public static bool IsLocaleAvailable(string languageID) => FindLocale(languageID) != null;

    /// <summary>Replaces the "." at the start of the program's own locations with its folder.</summary>
    internal void CreatePlatformSpecificURL()
    {
        const string ContentFolder = "file:///app!/assets";
        foreach (
            var locations in new[]
            {
                LocalRootURL,
                LocalContentDataURL,
                LocalDataURL,
                LocalSceneURL,
                LocalSoundURL,
                LocalMoviesURL,
            }
        )
            for (var i = 0; i < (locations?.Length ?? 0); i++)
                locations![i] = locations[i].Replace(".", "jar:" + ContentFolder);
        // Gets the folder without the "jar:" prefix of the lists above.
        AppURL = AppURL?.Replace(".", ContentFolder);
    }

    private static string Choose(string[]? mirrors, string address)
    {
        var location = Pick(mirrors, address);
        // With the folder "High", "x/Mid/y/" becomes "x/High/y/". Without platform settings,
        // "/Mid/" stays.
        return GetPlatformSettings() is { } settings ? location.Replace("/Mid/", $"/{settings.Bundles}/") : location;
    }

    // Selects a mirror by a hash, so that an address always uses the same one.
    private static string Pick(string[]? locations, string address) =>
        locations is null or [] ? "" : locations[Key.Get(address) % (uint)locations.Length];

    private static string? FindLocale(string languageID)
    {
        // Answered without the list, so the default language works before the configuration is
        // loaded.
        if (languageID == DefaultLocale)
            return DefaultLocale;
        if (pInstance?.Locale == null)
        {
            ZVDebug.LogError("LocaleMappings not found. Will default to : en-US");
            return null;
        }
        // The first match in file order wins. With ID "de-DE" and variant "de-AT", both give
        // "de-DE". The comparison is exact, and an entry without variants is skipped even if its
        // ID matches.
        foreach (var locale in pInstance.Locale)
            if (
                !string.IsNullOrEmpty(locale.ID)
                && locale.Variant != null
                && (locale.ID == languageID || locale.Variant.Contains(languageID))
            )
                return locale.ID;
        return null;
    }
}
