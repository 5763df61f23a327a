namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("RCR")]
public class UpdateChildRequest
{
    [XmlElement("PGID")]
    public int ProductGroupID;

    [XmlElement("LCR")]
    public List<ChildRequest>? ChildRequest;
}
