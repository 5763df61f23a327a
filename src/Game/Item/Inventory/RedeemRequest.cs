namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Request to open loot boxes.</summary>
[XmlRoot("rr")]
public class RedeemRequest
{
    [XmlElement("i")]
    public int[]? ItemID;

    [XmlElement("rc")]
    public int? RedeemItemFetchCount;
}
