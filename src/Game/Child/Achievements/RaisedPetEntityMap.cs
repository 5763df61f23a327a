namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Pet that took part in a game, with the entity that gets its points.</summary>
[XmlRoot("RPEM")]
public class RaisedPetEntityMap
{
    [XmlElement("RPID")]
    public int RaisedPetID { get; set; }

    [XmlElement("EID")]
    public Guid? EntityID { get; set; }
}
