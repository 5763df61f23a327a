namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>Request to end an item's state at once, for a price.</summary>
[XmlRoot("SetSpeedUpItemRequest")]
public class SetSpeedUpItemRequest
{
    [XmlElement("PGID")]
    public int? ProductGroupID;

    [XmlElement("PID")]
    public int? ProductID;

    [XmlElement("UID")]
    public Guid UserID;

    [XmlElement("CIID")]
    public int CommonInventoryID;

    [XmlElement("UIPID")]
    public int UserItemPositionID;

    [XmlElement("IID")]
    public int ItemID;

    [XmlElement("STID")]
    public int StoreID;
}
