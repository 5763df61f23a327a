/*
 * Builds the list of graphics choices from the defaults of the device's class and then lays the
 * player's stored choices over them. GetGraphicsSettings does this once and keeps the list, even
 * an empty one, until Reset clears it, so the configuration must be loaded before the first call.
 * The quality getters read from that list.
 */
namespace DEZidaz;

/// <summary>Graphics settings, with which the player can trade quality for speed.</summary>
public partial class ProductConfig
{
    public const string GraphicsSettingsKey = "GraphicsSettings";

    private static List<UserGraphicsSetting>? mGraphicsSettings;
    private static string? mShadowQuality;

    public static List<UserGraphicsSetting> GetGraphicsSettings()
    {
        if (mGraphicsSettings != null)
            return mGraphicsSettings;
        // Must be set before the loop, because AddGraphicsSettings adds to this field and does
        // nothing while it is null.
        mGraphicsSettings = [];
        foreach (var type in Enum.GetValues<GraphicSettingType>())
            AddGraphicsSettings(type);
        // Comes after the defaults, since stored values only replace those of entries that are
        // already in the list.
        LoadSavedGraphicsSettings(StoredSettings.GetText(GraphicsSettingsKey));
        return mGraphicsSettings;
    }

    public static GraphicsSettings? GetDefaultGraphicsSettings() => GetPlatformSettings()?.GraphicsSettings;

    public static GraphicsProperty? GetGraphicsProperties(GraphicSettingType type)
    {
        var defaults = GetDefaultGraphicsSettings();
        if (defaults == null)
            ZVDebug.LogError("Default Graphics settings are not Loaded properly. Please check QRTWyrmlingsMain.XML ");
        return type switch
        {
            GraphicSettingType.Texture => defaults?.Texture,
            GraphicSettingType.Shadow => defaults?.Shadow,
            _ => defaults?.Effects,
        };
    }

    public static void AddGraphicsSettings(GraphicSettingType type)
    {
        var property = GetGraphicsProperties(type);
        // Available values that aren't null have at least one element. With no default and
        // "Low,High" available, the choice starts as "Low".
        if (property?.pAvailableSettings is { } available)
            mGraphicsSettings?.Add(
                new UserGraphicsSetting(type, string.IsNullOrEmpty(property.Default) ? available[0] : property.Default)
            );
    }

    /// <summary>Parses "Shadow:Low|Texture:High". Parts without a value are ignored.</summary>
    public static void LoadSavedGraphicsSettings(string stored)
    {
        foreach (var part in stored.Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            var pair = part.Split(':');
            if (!Enum.GetNames<GraphicSettingType>().Contains(pair[0]))
                ZVDebug.LogError("Saved graphic settings are not Loaded properly from PlayerPrefs.");
            else if (
                pair.Length > 1
                && mGraphicsSettings?.Find(setting => setting._Type.ToString() == pair[0]) is { } choice
            )
                choice._Value = pair[1];
        }
    }

    public static string? GetGraphicQuality(GraphicSettingType type) =>
        GetGraphicsSettings().Find(setting => setting._Type == type)?._Value;

    /// <summary>
    /// Keeps the first non-empty result until Reset, so a later change of the choice doesn't show
    /// here.
    /// </summary>
    public static string? GetShadowQuality() =>
        string.IsNullOrEmpty(mShadowQuality)
            ? mShadowQuality = GetGraphicQuality(GraphicSettingType.Shadow)
            : mShadowQuality;
}
