namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A change that the server has to learn.</summary>
[XmlRoot("CIRT")]
public class CommonInventoryRequest
{
    [XmlElement("iid")]
    public int? ItemID;

    /// <summary>The row that units are taken from.</summary>
    [XmlElement("cid")]
    public int? CommonInventoryID;

    /// <summary>Units to add, or to take away if negative.</summary>
    [XmlElement("q")]
    public int Quantity;

    [XmlElement("uipid")]
    public int? UserItemPositionID;

    [XmlElement("u")]
    public int? Uses;

    [XmlElement("uia")]
    public PairData? UserItemAttributes;
}
