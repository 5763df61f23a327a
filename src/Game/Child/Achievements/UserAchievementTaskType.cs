namespace DEZidaz;

/// <summary>Ids of the tasks that are reported by code, not by scenes.</summary>
public static class UserAchievementTaskType
{
    public const int Visit_Buddy = 165;
}
