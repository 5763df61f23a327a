namespace DEZidaz;

/// <summary>What the child has achieved: nothing is counted yet, so there is nothing to forget.</summary>
public class AchievementManager : Component
{
    public static void ResetData() { }
}
