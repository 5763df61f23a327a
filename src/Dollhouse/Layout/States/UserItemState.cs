namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>Current state of a placed item that goes through several.</summary>
public class UserItemState
{
    [XmlElement("CIID")]
    public int CommonInventoryID;

    [XmlElement("UIPID")]
    public int UserItemPositionID;

    [XmlElement("IID")]
    public int ItemID;

    [XmlElement("ISID")]
    public int ItemStateID;

    [XmlElement("SCD")]
    public DateTime StateChangeDate;
}
