namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>What the start-up's look at the version says.</summary>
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
