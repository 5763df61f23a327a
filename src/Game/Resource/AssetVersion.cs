namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A file of the content and its variants for languages.</summary>
public class AssetVersion
{
    [XmlAttribute("N")]
    public string AssetName = "";

    [XmlElement("V")]
    public Variant[]? Variants;

    public static AssetVersion CreateDefault(string assetName) =>
        new() { AssetName = assetName, Variants = [new Variant()] };

    /// <summary>The variant for the language, else the default one; null if there is none.</summary>
    public Variant? GetClosestVariant(string locale)
    {
        if (locale.Equals("en-us", StringComparison.OrdinalIgnoreCase))
            locale = "";
        var variants = Variants ?? [];
        return Array.Find(variants, variant => variant.Locale.Equals(locale, StringComparison.OrdinalIgnoreCase))
            ?? Array.FindLast(variants, variant => variant.Locale.Length == 0);
    }

    /// <summary>"Hints.es-MX.xml", or "pets.es-MX" for an archive.</summary>
    public string GetAssetNameForLocale(string locale) =>
        GetClosestVariant(locale) is { Locale.Length: > 0 } variant
            ? Utilities.AppendToFilename(AssetName, "." + variant.Locale)
            : AssetName;

    public float GetFileSize(string locale) => GetClosestVariant(locale)?.FileSize ?? 0;

    public int GetVersion(string locale) => GetClosestVariant(locale)?.Version ?? 0;

    public class Variant
    {
        [XmlAttribute("L")]
        public string Locale = "";

        [XmlAttribute("N")]
        public int Version;

        /// <summary>Bytes.</summary>
        [XmlAttribute("S")]
        public float FileSize;
    }
}
