namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Something that a rank brings with it.</summary>
[XmlRoot("RA")]
public class RankAttribute
{
    [XmlElement("k")]
    public string? Key;

    [XmlElement("v")]
    public string? Value;
}
