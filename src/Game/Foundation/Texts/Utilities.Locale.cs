namespace DEZidaz;

public static partial class Utilities
{
    /// <summary>The supported language for the device's.</summary>
    public static string GetLocaleLanguage()
    {
        var locale = MobileUtilities.GetLocale();
        ZVDebug.Log("Device Language " + locale);
        return ProductConfig.GetLocale(locale);
    }

    public static T? DecryptDeserializeFromXml<T>(string? cipher) => DeserializeFromXml<T>(TripleDES.DecryptUnicode(cipher, WebService.pSecret));
}
