namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>Additional property of an item, as key and value.</summary>
[XmlRoot("AT")]
public class ItemAttribute
{
    [XmlElement("k")]
    public string? Key;

    [XmlElement("v")]
    public string? Value;
}
