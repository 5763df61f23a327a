namespace DEZidaz;

using System.Xml.Serialization;

public class UpdateChildResponse
{
    [XmlElement("LCResponse")]
    public List<ChildResponse>? ChildResponse;
}
