namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Request to rename a figure, with the item that pays for it.</summary>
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
