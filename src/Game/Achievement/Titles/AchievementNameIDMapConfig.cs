namespace DEZidaz;

/// <summary>Maps the names of events, as reported by games and screens, to achievement tasks. Names are case-sensitive.</summary>
public class AchievementNameIDMapConfig
{
    public List<AchievementNameTaskID> _AchievementNameTaskIDList = [];

    static AchievementNameIDMapConfig() => Stage.Resetting += () => pInstance = null;

    /// <summary>Null until the achievements are read.</summary>
    public static AchievementNameIDMapConfig? pInstance { get; private set; }

    public static void Intialize(List<AchievementNameTaskID> names) =>
        pInstance = new AchievementNameIDMapConfig { _AchievementNameTaskIDList = names };

    /// <summary>Returns the task that an event counts for, or 0.</summary>
    public int GetAchievement(string name) =>
        _AchievementNameTaskIDList.Find(entry => entry._Name == name)?._achievementTaskID ?? 0;

    /// <summary>Returns the names of the events that count for a task.</summary>
    public List<string> GetNames(int task) =>
        [.. _AchievementNameTaskIDList.Where(entry => entry._achievementTaskID == task).Select(entry => entry._Name)];

    /// <summary>Reports one step for an event.</summary>
    public void SetAchievement(string name)
    {
        if (GetAchievement(name) is not 0 and var task)
            AchievementManager.SetAchievement(task);
        else
            ZVDebug.Log("Achievement data not found :  " + name);
    }

    /// <summary>Reports one step for an event if the child's progress is below the value.</summary>
    public void SetAchievement(string name, int value)
    {
        if (AchievementManager.GetAchievementProgress(GetAchievement(name)) < value)
            SetAchievement(name);
    }

    public void AddAchievementTaskIDToList(List<int> ids) =>
        ids.AddRange(
            _AchievementNameTaskIDList.Select(entry => entry._achievementTaskID).Distinct().Except(ids).ToList()
        );
}
