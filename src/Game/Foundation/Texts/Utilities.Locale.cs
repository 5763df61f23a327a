namespace DEZidaz;

public static partial class Utilities
{
    public static string mSysLanguage = "en-US";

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
