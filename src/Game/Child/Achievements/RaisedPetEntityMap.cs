namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A pet that took part, and the entity that gets its points.</summary>
[XmlRoot("RPEM")]
public class RaisedPetEntityMap
{
    [XmlElement("RPID")]
    public int RaisedPetID { get; set; }

    [XmlElement("EID")]
    public Guid? EntityID { get; set; }
}
