namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>A pet's skill level, and when it last changed.</summary>
[XmlRoot("RPSK")]
public class RaisedPetSkill
{
    [XmlElement("k")]
    public string? Key;

    [XmlElement("v")]
    public float Value;

    [XmlElement("ud")]
    public DateTime UpdateDate;
}
