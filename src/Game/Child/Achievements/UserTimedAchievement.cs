namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Achievement from a series that is offered for a limited time.</summary>
[XmlRoot("UTA")]
public class UserTimedAchievement
{
    [XmlElement("uid")]
    public Guid? UserID;

    [XmlElement("uta")]
    public int UserTimedAchievementMapID;

    [XmlElement("a")]
    public int AchievementID;

    [XmlElement("s")]
    public int Sequence;

    [XmlElement("st")]
    public int StatusID;

    [XmlElement("c")]
    public DateTime CreatedDate;

    [XmlElement("u")]
    public DateTime? UpdatedDate;

    [XmlElement("isdel")]
    public bool IsDeleted;

    [XmlElement("gid")]
    public int GroupID;

    [XmlElement("ar")]
    public List<AchievementReward> AchievementReward = [];

    [XmlElement("sid")]
    public int SetID;
}
