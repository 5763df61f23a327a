namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Result of changing the details of a child.</summary>
[XmlRoot("CResponse")]
public class ChildResponse
{
    [XmlElement("CUID")]
    public Guid ChildUserID;

    [XmlElement("S")]
    public bool Status;

    /// <summary>Reason for a failure.</summary>
    [XmlElement("R")]
    public string? Reason;
}
