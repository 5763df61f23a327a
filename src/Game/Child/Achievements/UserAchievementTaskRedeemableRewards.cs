namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Server response with all rewards that can be redeemed.</summary>
[XmlRoot("UATRRS")]
public class UserAchievementTaskRedeemableRewards
{
    [XmlElement("UATRR")]
    public UserAchievementTaskRedeemableReward[]? RedeemableRewards;
}
