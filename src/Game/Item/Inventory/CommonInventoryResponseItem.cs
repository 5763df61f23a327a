namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Row of the inventory that has gained units.</summary>
[XmlRoot("CIRI")]
public class CommonInventoryResponseItem
{
    [XmlElement("iid")]
    public int ItemID;

    /// <summary>Id of the row.</summary>
    [XmlElement("cid")]
    public int CommonInventoryID;
}
