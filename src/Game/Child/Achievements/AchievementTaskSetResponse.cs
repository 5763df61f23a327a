namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Server response to one report of progress.</summary>
[XmlRoot("ATSR")]
public class AchievementTaskSetResponse
{
    [XmlElement("s")]
    public bool Success;

    /// <summary>True if a message is waiting for the child.</summary>
    [XmlElement("u")]
    public bool UserMessage;

    [XmlElement("a")]
    public string? AchievementName;

    [XmlElement("l")]
    public int Level;

    [XmlElement("AR")]
    public AchievementReward[]? AchievementRewards;

    [XmlElement("aid")]
    public int? AchievementTaskGroupID;

    [XmlElement("LL")]
    public bool? LastLevelCompleted;

    [XmlElement("aiid")]
    public int? AchievementInfoID;
}
