namespace DEZidaz;

/// <summary>One level of an achievement, as the server counts it.</summary>
public class AchievementTaskInfo
{
    public int AchievementInfoID;

    /// <summary>The task that leads to it.</summary>
    public int AchievementTaskID;
    public int AchievementTaskGroupID;
    public string? AchievementTaskGroupName;
    public int Level;
    public int MessageID;

    /// <summary>The count that completes it.</summary>
    public int PointValue;
    public bool Reproducible;
    public bool Distinct;
    public int ProductGroupID;
    public int TaskEvent_Points;

    /// <summary>Counts on from the level before.</summary>
    public bool Cumulative;
}
