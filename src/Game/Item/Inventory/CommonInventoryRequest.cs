namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Change of an inventory to be sent to the server.</summary>
[XmlRoot("CIRT")]
public class CommonInventoryRequest
{
    [XmlElement("iid")]
    public int? ItemID;

    /// <summary>Id of the row from which units are removed.</summary>
    [XmlElement("cid")]
    public int? CommonInventoryID;

    /// <summary>Number of units to add, or to remove if negative.</summary>
    [XmlElement("q")]
    public int Quantity;

    [XmlElement("uipid")]
    public int? UserItemPositionID;

    [XmlElement("u")]
    public int? Uses;

    [XmlElement("uia")]
    public PairData? UserItemAttributes;
}
