namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Response with the reward of a game's level, which the server has already credited.</summary>
[XmlRoot("ARR")]
public class ApplyRewardsResponse
{
    [XmlElement("ST")]
    public Achievements.Status Status = Achievements.Status.Success;

    [XmlElement("UID")]
    public Guid UserID;

    [XmlElement("ARS")]
    public AchievementReward[]? AchievementRewards;

    [XmlElement("CIR")]
    public CommonInventoryResponse? CommonInventoryResponse;
}
