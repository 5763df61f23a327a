namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("UATRRS")]
public class UserAchievementTaskRedeemableRewards
{
    [XmlElement("UATRR")]
    public UserAchievementTaskRedeemableReward[]? RedeemableRewards;
}
