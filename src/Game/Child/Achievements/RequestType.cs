namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Among whom a child is compared.</summary>
public enum RequestType
{
    [XmlEnum("1")]
    All = 1,

    [XmlEnum("2")]
    Buddy,

    [XmlEnum("3")]
    Group,

    [XmlEnum("4")]
    Facebook,

    [XmlEnum("5")]
    HallOfFame,
}
