namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Groups of users whom a leaderboard can compare.</summary>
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
