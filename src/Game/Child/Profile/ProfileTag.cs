namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("PT")]
public class ProfileTag
{
    [XmlElement("ID")]
    public int TagID;

    [XmlElement("NA")]
    public string? TagName;

    [XmlElement("VAL")]
    public int? Value;
}
