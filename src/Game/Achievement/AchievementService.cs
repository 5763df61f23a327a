namespace DEZidaz;

/// <summary>The calls for ranks and standings.</summary>
public static class AchievementService
{
    public const string GET_ALL_RANKS = "GetAllRanks";
    public const string GET_USER_ACHIEVEMENTS = "GetUserAchievements";

    public static void GetAllRanks(ServiceEventHandler? inCallback, object? inUserData) =>
        UtilService.Get<ArrayOfUserRank>(WebService.mAchievementURL, GET_ALL_RANKS, inCallback, inUserData);

    public static void GetUserAchievements(ServiceEventHandler? inCallback, object? inUserData) =>
        UtilService.Get<ArrayOfUserAchievementInfo>(WebService.mAchievementURL, GET_USER_ACHIEVEMENTS, inCallback, inUserData);
}
