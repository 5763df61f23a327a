namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Reasons for the reward of a game's level.</summary>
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
