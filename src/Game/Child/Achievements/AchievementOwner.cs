namespace DEZidaz;

/// <summary>Whose progress a report is.</summary>
public static class AchievementOwner
{
    public const int USER = 1;
    public const int GROUP = 2;
}
