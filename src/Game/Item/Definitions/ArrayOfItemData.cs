namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>Reply with several item definitions.</summary>
[XmlRoot("ItemList")]
public class ArrayOfItemData
{
    [XmlElement("Items")]
    public ItemData[]? Items;
}
