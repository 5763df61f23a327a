namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Rewards that a message contains.</summary>
public class RewardData
{
    [XmlElement("Reward")]
    public Reward[]? Rewards;

    [XmlElement("AchGrpID")]
    public int? TaskGroupID;
}
