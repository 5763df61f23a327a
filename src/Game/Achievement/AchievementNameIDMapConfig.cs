namespace DEZidaz;

/// <summary>Achievements by name. None are counted yet.</summary>
public static class AchievementNameIDMapConfig
{
    /// <summary>One step more, if the child has come less far than the value.</summary>
    public static void SetAchievement(string name, int value) => ZVDebug.Log($"Achievement {name}: {value}");
}
