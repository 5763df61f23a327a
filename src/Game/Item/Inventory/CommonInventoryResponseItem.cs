namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("CIRI")]
public class CommonInventoryResponseItem
{
    [XmlElement("iid")]
    public int ItemID;

    /// <summary>The row.</summary>
    [XmlElement("cid")]
    public int CommonInventoryID;
}
