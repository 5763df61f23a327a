namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Server response with the redeemed reward of an achievement level.</summary>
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
