namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Result of the version check at startup.</summary>
public enum VersionStatus
{
    [XmlEnum("0")]
    UnknownVersion,

    [XmlEnum("1")]
    MustUpgrade,

    [XmlEnum("2")]
    UpgradeRecommended,

    [XmlEnum("3")]
    NoUpgradeRequired,
}
