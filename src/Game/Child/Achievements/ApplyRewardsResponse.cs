namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>What a level has brought; the server has given it already.</summary>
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
