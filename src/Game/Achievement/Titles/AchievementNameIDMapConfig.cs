namespace DEZidaz;

/// <summary>Games and screens say what has happened by its name; here it becomes a task. Letter case counts.</summary>
public static class AchievementNameIDMapConfig
{
    private static List<AchievementNameTaskID> mNames = [];

    static AchievementNameIDMapConfig() => Stage.Resetting += () => mNames = [];

    public static void Intialize(List<AchievementNameTaskID> names) => mNames = names;

    /// <summary>0 for a name that counts for nothing.</summary>
    public static int GetAchievement(string name) => mNames.Find(entry => entry._Name == name)?._achievementTaskID ?? 0;

    /// <summary>One step more.</summary>
    public static void SetAchievement(string name)
    {
        if (GetAchievement(name) is not 0 and var task) AchievementManager.SetAchievement(task);
        else ZVDebug.Log("Achievement data not found :  " + name);
    }

    /// <summary>One step more, if the child has come less far than the value.</summary>
    public static void SetAchievement(string name, int value)
    {
        if (AchievementManager.GetAchievementProgress(GetAchievement(name)) < value) SetAchievement(name);
    }
}
