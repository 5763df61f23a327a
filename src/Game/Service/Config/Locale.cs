namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Supported language, and the device languages for which it is used.</summary>
public class Locale
{
    public string ID = "en-US";

    [XmlElement("Variant")]
    public string[]? Variant;
}
