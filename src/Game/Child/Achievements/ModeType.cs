namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Periods for which a leaderboard counts points.</summary>
public enum ModeType
{
    [XmlEnum("1")]
    AllTime = 1,

    [XmlEnum("2")]
    Daily,

    [XmlEnum("3")]
    Weekly,

    [XmlEnum("4")]
    Monthly,
}
