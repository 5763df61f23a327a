namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>The rewards that a message brings.</summary>
public class RewardData
{
    [XmlElement("Reward")]
    public Reward[]? Rewards;

    [XmlElement("AchGrpID")]
    public int? TaskGroupID;
}
