namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("RUATR")]
public class RedeemUserAchievementTaskResponse
{
    [XmlElement("s")]
    public bool Success;

    [XmlElement("u")]
    public bool UserMessage;

    [XmlElement("AR")]
    public AchievementReward[]? AchievementRewards;
}
