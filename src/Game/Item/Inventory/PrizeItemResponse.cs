namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Contents of an opened loot box.</summary>
[XmlRoot("pir")]
public class PrizeItemResponse
{
    /// <summary>Id of the box.</summary>
    [XmlElement("i")]
    public int ItemID;

    [XmlElement("pi")]
    public int PrizeItemID;

    /// <summary>All items that the box could have contained.</summary>
    [XmlElement("pis")]
    public List<ItemData> MysteryPrizeItems = [];
}
