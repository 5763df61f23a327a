namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Tag in the profile of a user, with an optional value.</summary>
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
