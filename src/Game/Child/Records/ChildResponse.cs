namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("CResponse")]
public class ChildResponse
{
    [XmlElement("CUID")]
    public Guid ChildUserID;

    [XmlElement("S")]
    public bool Status;

    /// <summary>Why not.</summary>
    [XmlElement("R")]
    public string? Reason;
}
