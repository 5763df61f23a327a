namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A new name for a figure, and the item that pays for it.</summary>
[XmlRoot("sdnr")]
public class SetDisplayNameRequest
{
    [XmlElement("dn")]
    public string? DisplayName;

    [XmlElement("iid")]
    public int ItemID;

    [XmlElement("sid")]
    public int StoreID;
}
