namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>The time over which points count.</summary>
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
