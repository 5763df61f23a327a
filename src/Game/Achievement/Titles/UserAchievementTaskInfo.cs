namespace DEZidaz;

/// <summary>Progress of the child in one achievement.</summary>
public class UserAchievementTaskInfo
{
    public int _AchievementTaskGroupID = -1;

    /// <summary>Index of the level in progress, from 0.</summary>
    public int _Level = -1;
    public int _Counter = -1;
    public int _CountRemForNext = -1;
    public AchievementTaskReward[]? _Rewards;

    public int pTargetValue => _Counter + _CountRemForNext;
}
