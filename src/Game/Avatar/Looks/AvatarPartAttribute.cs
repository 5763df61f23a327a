namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Something more that a part bears.</summary>
[XmlRoot("Attribute")]
public class AvatarPartAttribute
{
    [XmlElement("K")]
    public string? Key;

    [XmlElement("V")]
    public string? Value;
}
