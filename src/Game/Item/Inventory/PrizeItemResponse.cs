namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>What was in a mystery box.</summary>
[XmlRoot("pir")]
public class PrizeItemResponse
{
    /// <summary>The box.</summary>
    [XmlElement("i")]
    public int ItemID;

    [XmlElement("pi")]
    public int PrizeItemID;

    /// <summary>Everything that could have been in it.</summary>
    [XmlElement("pis")]
    public List<ItemData> MysteryPrizeItems = [];
}
