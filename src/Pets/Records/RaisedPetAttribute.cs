/*
 * Holds one named value as text, with a type tag beside it, under short XML element names.
 */
namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>Key-value attribute of a pet's record.</summary>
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
