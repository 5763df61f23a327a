namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A parent's choice whether to receive e-mails.</summary>
public enum EmailNotification
{
    [XmlEnum("0")]
    None = 0,

    [XmlEnum("1")]
    Optin = 1,

    [XmlEnum("2")]
    Optout = 2,
}
