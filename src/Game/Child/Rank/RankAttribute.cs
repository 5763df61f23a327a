namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Key-value pair for something that comes with a rank.</summary>
[XmlRoot("RA")]
public class RankAttribute
{
    [XmlElement("k")]
    public string? Key;

    [XmlElement("v")]
    public string? Value;
}
