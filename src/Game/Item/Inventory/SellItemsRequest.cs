namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("SIR")]
public class SellItemsRequest
{
    [XmlElement("CID")]
    public int ContainerID;

    /// <summary>Ids of the rows, one entry per unit.</summary>
    [XmlElement("UICDS")]
    public int[]? UserInventoryCommonIDs;

    [XmlElement("UIAK")]
    public string? UserItemAttributeName;
}
