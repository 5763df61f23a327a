namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Completed achievement level whose reward can be redeemed.</summary>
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
