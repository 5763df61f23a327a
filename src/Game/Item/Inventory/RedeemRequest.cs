namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("rr")]
public class RedeemRequest
{
    [XmlElement("i")]
    public int[]? ItemID;

    [XmlElement("rc")]
    public int? RedeemItemFetchCount;
}
