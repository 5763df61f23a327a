namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>What a pet has learned, and when it last learned more.</summary>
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
