namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A completed level whose reward waits.</summary>
[XmlRoot("UATRR")]
public class UserAchievementTaskRedeemableReward
{
    [XmlElement("aii")]
    public int AchievementInfoID;

    [XmlElement("cd")]
    public DateTime? CompletedDate;

    [XmlElement("ir")]
    public bool? IsRedeemed;

    [XmlElement("ATR")]
    public AchievementTaskReward[]? AchievementTaskRewards;
}
