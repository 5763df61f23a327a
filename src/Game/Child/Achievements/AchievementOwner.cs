namespace DEZidaz;

/// <summary>Types of owner to whom achievement progress can belong.</summary>
public static class AchievementOwner
{
    public const int USER = 1;
    public const int GROUP = 2;
}
