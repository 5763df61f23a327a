namespace DEZidaz;

/// <summary>Tasks that the program itself reports.</summary>
public static class UserAchievementTaskType
{
    public const int Visit_Buddy = 165;
}
