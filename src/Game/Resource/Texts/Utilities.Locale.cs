namespace DEZidaz;

/// <summary>Language of the texts.</summary>
public static partial class Utilities
{
    private const string DefaultLanguage = "en-US";

    public static string mSysLanguage = DefaultLanguage;

    /// <summary>Returns the supported language that corresponds to the device's.</summary>
    public static string GetLocaleLanguage()
    {
        var locale = MobileUtilities.GetLocale();
        ZVDebug.Log("Device Language " + locale);
        return ProductConfig.GetLocale(locale);
    }

    /// <summary>Only stores the language. Texts are always shown in the device's language.</summary>
    public static void SetLocaleLanguage(string locale) => mSysLanguage = ProductConfig.GetLocale(locale);
}
