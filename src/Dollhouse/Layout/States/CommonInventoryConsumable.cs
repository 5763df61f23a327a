namespace DEZidaz.Room;

using System.Xml.Serialization;

/// <summary>Inventory item that a change of state uses up.</summary>
public class CommonInventoryConsumable
{
    [XmlElement("CIID")]
    public int CommonInventoryID;

    [XmlElement("IID")]
    public int ItemID;
}
