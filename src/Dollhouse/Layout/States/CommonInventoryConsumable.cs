namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>What a change of state uses up.</summary>
public class CommonInventoryConsumable
{
    [XmlElement("CIID")]
    public int CommonInventoryID;

    [XmlElement("IID")]
    public int ItemID;
}
