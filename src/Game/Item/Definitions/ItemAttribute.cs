namespace DEZidaz.Item;

using System.Xml.Serialization;

[XmlRoot("AT")]
public class ItemAttribute
{
    [XmlElement("k")]
    public string? Key;

    [XmlElement("v")]
    public string? Value;
}
