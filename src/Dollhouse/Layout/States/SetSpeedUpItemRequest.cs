namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>Pays for a state to end at once.</summary>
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
