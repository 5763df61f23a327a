namespace DEZidaz;

/// <summary>Games and screens say what has happened by its name; here it becomes a task. Letter case counts.</summary>
public class AchievementNameIDMapConfig
{
    public List<AchievementNameTaskID> _AchievementNameTaskIDList = [];

    static AchievementNameIDMapConfig() => Stage.Resetting += () => pInstance = null;

    /// <summary>None until the titles are read.</summary>
    public static AchievementNameIDMapConfig? pInstance { get; private set; }

    public static void Intialize(List<AchievementNameTaskID> names) =>
        pInstance = new AchievementNameIDMapConfig { _AchievementNameTaskIDList = names };

    /// <summary>0 for a name that counts for nothing.</summary>
    public int GetAchievement(string name) =>
        _AchievementNameTaskIDList.Find(entry => entry._Name == name)?._achievementTaskID ?? 0;

    /// <summary>What counts for a task.</summary>
    public List<string> GetNames(int task) =>
        [.. _AchievementNameTaskIDList.Where(entry => entry._achievementTaskID == task).Select(entry => entry._Name)];

    /// <summary>One step more.</summary>
    public void SetAchievement(string name)
    {
        if (GetAchievement(name) is not 0 and var task)
            AchievementManager.SetAchievement(task);
        else
            ZVDebug.Log("Achievement data not found :  " + name);
    }

    /// <summary>One step more, if the child has come less far than the value.</summary>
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
