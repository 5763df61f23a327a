namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>In which of its states a placed thing is.</summary>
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
