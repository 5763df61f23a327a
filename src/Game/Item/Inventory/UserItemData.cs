namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>One row of an inventory: units of one item.</summary>
[XmlRoot("UserItem")]
public class UserItemData
{
    /// <summary>The server's id of the row; -1 until it has confirmed it.</summary>
    [XmlElement("uiid")]
    public int UserInventoryID;

    [XmlElement("q")]
    public int Quantity;

    /// <summary>How often the unit in use can still be used.</summary>
    [XmlElement("u")]
    public int Uses;

    [XmlElement("i")]
    public ItemData? Item;

    [XmlElement("uia")]
    public PairData? UserItemAttributes;
}
