namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Version information about a content file, with its variants for different languages.</summary>
public class AssetVersion
{
    [XmlAttribute("N")]
    public string AssetName = "";

    [XmlElement("V")]
    public Variant[]? Variants;

    public static AssetVersion CreateDefault(string assetName) =>
        new() { AssetName = assetName, Variants = [new Variant()] };

    /// <summary>Returns the variant for the locale, otherwise the default one; null if there is neither.</summary>
    public Variant? GetClosestVariant(string locale)
    {
        if (locale.Equals("en-us", StringComparison.OrdinalIgnoreCase))
            locale = "";
        var variants = Variants ?? [];
        return Array.Find(variants, variant => variant.Locale.Equals(locale, StringComparison.OrdinalIgnoreCase))
            ?? Array.FindLast(variants, variant => variant.Locale.Length == 0);
    }

    /// <summary>Returns the name of the locale's variant: "Hints.es-MX.xml", or "pets.es-MX" for an archive.</summary>
    public string GetAssetNameForLocale(string locale) =>
        GetClosestVariant(locale) is { Locale.Length: > 0 } variant
            ? Utilities.AppendToFilename(AssetName, "." + variant.Locale)
            : AssetName;

    public float GetFileSize(string locale) => GetClosestVariant(locale)?.FileSize ?? 0;

    public int GetVersion(string locale) => GetClosestVariant(locale)?.Version ?? 0;

    /// <summary>Variant of a file for a language. The default variant has no locale.</summary>
    public class Variant
    {
        [XmlAttribute("L")]
        public string Locale = "";

        [XmlAttribute("N")]
        public int Version;

        /// <summary>Size in bytes.</summary>
        [XmlAttribute("S")]
        public float FileSize;
    }
}
