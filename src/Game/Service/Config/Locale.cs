namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A supported language and the device languages that it serves.</summary>
public class Locale
{
    public string ID = "en-US";

    [XmlElement("Variant")]
    public string[]? Variant;
}
