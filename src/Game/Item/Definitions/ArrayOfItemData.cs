namespace DEZidaz.Item;

using System.Xml.Serialization;

[XmlRoot("ItemList")]
public class ArrayOfItemData
{
    [XmlElement("Items")]
    public ItemData[]? Items;
}
