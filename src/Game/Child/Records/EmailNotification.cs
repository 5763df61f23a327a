namespace DEZidaz;

using System.Xml.Serialization;

public enum EmailNotification
{
    [XmlEnum("0")]
    None = 0,

    [XmlEnum("1")]
    Optin = 1,

    [XmlEnum("2")]
    Optout = 2,
}
