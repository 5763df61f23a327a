/*
 * Names the outcomes of a validation. In XML each one is written as its number, not its name, so
 * the text in XmlEnum has to match the value, which counts up from 1.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Results of the server's validation of a look.</summary>
public enum AvatarValidationResult
{
    [XmlEnum("1")]
    Valid = 1,

    [XmlEnum("2")]
    PartInvalid,

    [XmlEnum("3")]
    PartTypeDuplicate,

    [XmlEnum("4")]
    PartTypeEmpty,

    [XmlEnum("5")]
    PartTypeLengthInvalid,

    [XmlEnum("6")]
    TexturesInvalid,

    [XmlEnum("7")]
    GeometriesInvalid,

    [XmlEnum("8")]
    OffsetsInvalid,

    [XmlEnum("9")]
    OffsetsNotFloat,

    [XmlEnum("10")]
    AvatarDisplayNameInvalid,

    [XmlEnum("255")]
    Error = 255,
}
