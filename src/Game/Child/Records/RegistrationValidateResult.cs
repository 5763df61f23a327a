/*
 * Ties each result to its number in XML, so 5 is read as DataValidationError, and a number that
 * isn't listed can't be deserialized.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Result codes of registering a device.</summary>
public enum RegistrationValidateResult
{
    [XmlEnum("1")]
    DeviceTokenRegistered = 1,

    [XmlEnum("2")]
    DeviceTokenUpdated = 2,

    [XmlEnum("3")]
    DeviceTokenLengthValid = 3,

    [XmlEnum("4")]
    DeviceTokenLengthInvalid = 4,

    [XmlEnum("5")]
    DataValidationError = 5,

    [XmlEnum("255")]
    UnknownError = 255,
}
