/*
 * Carries one report of steps to the server under short XML names. UserAchievementTask.Set builds
 * it, either for a given owner or, through the shorter constructor, for the child who is playing.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Report of progress with an achievement.</summary>
[XmlRoot("ATS")]
public class AchievementTask
{
    /// <summary>
    /// Null if the report was created for the playing child while no user was loaded.
    /// </summary>
    [XmlElement("oid")]
    public string? OwnerID;

    [XmlElement("tid")]
    public int TaskID;

    [XmlElement("aiid")]
    public int AchievementInfoID;

    [XmlElement("rid")]
    public string? RelatedID;

    /// <summary>Number of steps; 0 counts as one.</summary>
    [XmlElement("pts")]
    public int Points;

    [XmlElement("etid")]
    public int EntityTypeID;

    /// <summary>
    /// XmlSerializer needs a constructor without parameters to read a record back.
    /// </summary>
    public AchievementTask() { }

    /// <summary>
    /// Takes the owner as given, so the report can be for someone other than the playing child.
    /// </summary>
    public AchievementTask(
        string? ownerID,
        int taskID,
        string relatedID,
        int achievementInfoID,
        int points,
        int entityTypeID
    )
    {
        OwnerID = ownerID;
        TaskID = taskID;
        RelatedID = relatedID;
        AchievementInfoID = achievementInfoID;
        Points = points;
        EntityTypeID = entityTypeID;
    }

    /// <summary>Creates a report for the child who is playing.</summary>
    public AchievementTask(
        int taskID,
        string relatedID = "",
        int achievementInfoID = 0,
        int points = 0,
        int entityTypeID = AchievementOwner.USER
    )
        : this(UserInfo.pInstance?.UserID, taskID, relatedID, achievementInfoID, points, entityTypeID) { }
}
