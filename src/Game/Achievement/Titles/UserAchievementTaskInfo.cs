namespace DEZidaz;

/// <summary>How far the child has come with a title.</summary>
public class UserAchievementTaskInfo
{
    public int _AchievementTaskGroupID = -1;

    /// <summary>The level that it works on, from 0.</summary>
    public int _Level = -1;
    public int _Counter = -1;
    public int _CountRemForNext = -1;
    public AchievementTaskReward[]? _Rewards;

    public int pTargetValue => _Counter + _CountRemForNext;
}
