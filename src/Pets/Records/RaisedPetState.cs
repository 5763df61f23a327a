namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>Value of one of a pet's needs, from 0 to 1.</summary>
[XmlRoot("RPST")]
public class RaisedPetState
{
    /// <summary>Name of a <see cref="RaisedPetMeterType"/>.</summary>
    [XmlElement("k")]
    public string? Key;

    [XmlElement("v")]
    public float Value;
}
