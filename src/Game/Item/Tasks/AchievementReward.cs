namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Reward of any type: coins, gems, points or items.</summary>
[XmlRoot("AR")]
public class AchievementReward
{
    [XmlElement("a")]
    public int? Amount = 0;

    /// <summary>A <see cref="RewardType"/>.</summary>
    [XmlElement("p")]
    public int? PointTypeID;

    [XmlElement("ii")]
    public int ItemID;

    [XmlElement("cid")]
    public int CommonInventoryID;

    [XmlElement("i")]
    public Guid? EntityID;

    [XmlElement("t")]
    public int EntityTypeID;

    [XmlElement("r")]
    public int RewardID;
}
