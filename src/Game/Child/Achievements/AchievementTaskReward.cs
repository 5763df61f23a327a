/*
 * Describes what a level pays, as a quantity with a point type or item; UserAchievementTask lists
 * these for the next level.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Reward for an achievement level.</summary>
[XmlRoot("ATR")]
public class AchievementTaskReward
{
    [XmlElement("q")]
    public int RewardQuantity;

    [XmlElement("p")]
    public int PointTypeID;

    [XmlElement("r")]
    public int RewardID;

    [XmlElement("a")]
    public int AchievementInfoID;

    [XmlElement("pg")]
    public int ProductGroupID;

    [XmlElement("ii")]
    public int? ItemID;
}
