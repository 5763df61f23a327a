namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>How a pet feels in one respect, from 0 to 1.</summary>
[XmlRoot("RPST")]
public class RaisedPetState
{
    /// <summary>The name of a <see cref="RaisedPetMeterType"/>.</summary>
    [XmlElement("k")]
    public string? Key;

    [XmlElement("v")]
    public float Value;
}
