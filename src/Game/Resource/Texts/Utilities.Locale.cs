namespace DEZidaz;

/// <summary>The language of the texts.</summary>
public static partial class Utilities
{
    private const string DefaultLanguage = "en-US";

    public static string mSysLanguage = DefaultLanguage;

    /// <summary>The supported language for the device's.</summary>
    public static string GetLocaleLanguage()
    {
        var locale = MobileUtilities.GetLocale();
        ZVDebug.Log("Device Language " + locale);
        return ProductConfig.GetLocale(locale);
    }

    /// <summary>Only remembered: the device's language decides what is shown.</summary>
    public static void SetLocaleLanguage(string locale) => mSysLanguage = ProductConfig.GetLocale(locale);
}
