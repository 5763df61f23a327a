namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A user's points and rank of one kind.</summary>
[XmlRoot("UAI")]
public class UserAchievementInfo
{
    [XmlElement("u")]
    public Guid? UserID;

    [XmlElement("n")]
    public string? UserName;

    [XmlElement("a")]
    public int? AchievementPointTotal = 0;

    /// <summary>Number of the rank, from 1.</summary>
    [XmlElement("r")]
    public int RankID;

    [XmlElement("p")]
    public int? PointTypeID;

    [XmlElement("FBUID")]
    public long? FacebookUserID;
}
