namespace DEZidaz;

using System.Globalization;

/// <summary>The calls for ranks, standings and payouts.</summary>
public static class AchievementService
{
    public const string GET_ALL_RANKS = "GetAllRanks";
    public const string GET_USER_ACHIEVEMENTS = "GetUserAchievements";
    public const string GET_PAYOUT = "GetPayout";
    public const string APPLY_PAYOUT = "ApplyPayout";
    public const string ParamModeuleName = "ModuleName";
    public const string ParamPoints = "points";

    public static void GetAllRanks(ServiceEventHandler? inCallback, object? inUserData) =>
        UtilService.Get<ArrayOfUserRank>(WebService.mAchievementURL, GET_ALL_RANKS, inCallback, inUserData);

    public static void GetUserAchievements(ServiceEventHandler? inCallback, object? inUserData) =>
        UtilService.Get<ArrayOfUserAchievementInfo>(WebService.mAchievementURL, GET_USER_ACHIEVEMENTS, inCallback, inUserData);

    /// <summary>Asks how many coins a game pays for a score; nobody has them yet.</summary>
    public static void GetPayout(string inModuleName, int inPoints, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall<int>.Create(BuildPayout(WebService.mMissionURL, GET_PAYOUT, inModuleName, inPoints, inCallback, inUserData)).DoGet();

    /// <summary>The server gives what a game pays for a score, and says what it was.</summary>
    public static void ApplyPayout(string inModuleName, int inPoints, ServiceEventHandler? inCallback, object? inUserData)
    {
        var request = BuildPayout(WebService.mAchievementURL, APPLY_PAYOUT, inModuleName, inPoints, inCallback, inUserData);
        WebService.Sign(request, null, inModuleName, inPoints.ToString(CultureInfo.InvariantCulture));
        ServiceCall<AchievementReward[]>.Create(request).DoSet();
    }

    private static ServiceRequest BuildPayout(string endpoint, string method, string module, int points, ServiceEventHandler? callback, object? userData)
    {
        var request = new ServiceRequest { _Type = method, _EventDelegate = callback, _UserData = userData, _URL = endpoint + method };
        WebService.AddCommon(request);
        request.AddParam(ParamModeuleName, module);
        request.AddParam(ParamPoints, points.ToString(CultureInfo.InvariantCulture));
        return request;
    }
}
