namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Server response to a change of several children's details.</summary>
public class UpdateChildResponse
{
    [XmlElement("LCResponse")]
    public List<ChildResponse>? ChildResponse;
}
