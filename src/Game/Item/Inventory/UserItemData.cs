namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Row of an inventory, with units of one item.</summary>
[XmlRoot("UserItem")]
public class UserItemData
{
    /// <summary>Id of the row on the server; -1 until the server has confirmed it.</summary>
    [XmlElement("uiid")]
    public int UserInventoryID;

    [XmlElement("q")]
    public int Quantity;

    /// <summary>Remaining uses of the current unit.</summary>
    [XmlElement("u")]
    public int Uses;

    [XmlElement("i")]
    public ItemData? Item;

    [XmlElement("uia")]
    public PairData? UserItemAttributes;
}
