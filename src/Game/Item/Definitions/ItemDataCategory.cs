namespace DEZidaz.Item;

using System.Xml.Serialization;

[XmlRoot("IC")]
public class ItemDataCategory
{
    [XmlElement("cid")]
    public int CategoryId;

    [XmlElement("cn")]
    public string? CategoryName;

    [XmlElement("i")]
    public string? IconName;
}
