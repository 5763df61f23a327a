namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Why a level brings something.</summary>
[Flags, XmlRoot("GLRT")]
public enum LevelRewardType
{
    [XmlEnum("1")]
    LevelCompletion = 1,

    [XmlEnum("2")]
    LevelFailure = 2,

    [XmlEnum("3")]
    ExtraChest = 3,

    [XmlEnum("4")]
    FirstTime = 4,
}
