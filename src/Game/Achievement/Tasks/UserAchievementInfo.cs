namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A user's standing in one kind of points.</summary>
public class UserAchievementInfo
{
    [XmlElement("a")] public int? AchievementPointTotal = 0;

    /// <summary>The rank's number, from 1.</summary>
    [XmlElement("r")] public int RankID;
    [XmlElement("p")] public int? PointTypeID;
}
