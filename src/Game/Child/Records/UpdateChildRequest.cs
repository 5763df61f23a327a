namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Request to change the details of several children.</summary>
[XmlRoot("RCR")]
public class UpdateChildRequest
{
    [XmlElement("PGID")]
    public int ProductGroupID;

    [XmlElement("LCR")]
    public List<ChildRequest>? ChildRequest;
}
