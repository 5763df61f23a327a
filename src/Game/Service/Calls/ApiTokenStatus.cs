namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Result of checking a login token.</summary>
public enum ApiTokenStatus
{
    [XmlEnum("1")]
    TokenValid = 1,

    [XmlEnum("2")]
    TokenExpired = 2,

    [XmlEnum("3")]
    TokenNotFound = 3,

    [XmlEnum("4")]
    UserLoggedInFromAnotherLocation = 4,

    [XmlEnum("5")]
    ApiKeyInvalid = 5,
}
