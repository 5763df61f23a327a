namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>Any other fact about a pet, as text.</summary>
[XmlRoot("RPAT")]
public class RaisedPetAttribute
{
    [XmlElement("k")]
    public string? Key;

    [XmlElement("v")]
    public string? Value;

    [XmlElement("dt")]
    public DataType Type = DataType.STRING;
}
