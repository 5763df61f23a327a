namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>Result of saving a pet.</summary>
public enum RaisedPetSetResult
{
    [XmlEnum("1")]
    Success = 1,

    [XmlEnum("2")]
    Failure = 2,

    [XmlEnum("3")]
    Invalid = 3,

    [XmlEnum("4")]
    InvalidPetName = 4,
}
