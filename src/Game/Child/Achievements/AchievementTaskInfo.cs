namespace DEZidaz;

/// <summary>Level of an achievement, as defined on the server.</summary>
public class AchievementTaskInfo
{
    public int AchievementInfoID;

    /// <summary>Id of the task that leads to it.</summary>
    public int AchievementTaskID;
    public int AchievementTaskGroupID;
    public string? AchievementTaskGroupName;
    public int Level;
    public int MessageID;

    /// <summary>Number of steps that completes it.</summary>
    public int PointValue;
    public bool Reproducible;
    public bool Distinct;
    public int ProductGroupID;
    public int TaskEvent_Points;

    /// <summary>True if the steps of the previous level count as well.</summary>
    public bool Cumulative;
}
