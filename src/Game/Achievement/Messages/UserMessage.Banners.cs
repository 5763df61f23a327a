namespace DEZidaz;

using ZVQMiniGames;

/// <summary>Stars and trophies wait here for a moment that disturbs nobody.</summary>
public partial class UserMessage
{
    private const string Panel = "PfUIAchievementNotification";

    /// <summary>Where grown-ups are, where a child waits for its pet, and where a banner would lie over what there is to put on.</summary>
    private static readonly string[] QuietPlaces = ["ParentCenter", "WumbleHatchery", "AvatarCreator"];

    private readonly List<AchievementMessage> mBanners = [];

    /// <summary>Raised for each star and trophy, when it can be shown.</summary>
    public event OnAchievementNotificationRecieved? OnAchievementNotificationRecieved;

    /// <summary>
    /// No screen wants an answer, nobody speaks, no game is played, and the place isn't a quiet one. Nor is the child on its way across a
    /// map: where a land ends, its certificate or the film of the year's end would cut off what is told.
    /// </summary>
    public static bool CanDisturb =>
        UI._GlobalExclusiveUI == null
        && !ResourceManager.pLevelLoading
        && !ResourceManager.pLevelLoadingScreen
        && Map.pPlayedFrom != PlayedFrom.Assignment
        && UIManager.pInstance != null
        && !Speech.pIsSpeaking
        && Stage.FindFirst<MiniGameManager>() == null
        && Stage.FindFirst<Map>() is not { pIsQuiet: false }
        && !Array.Exists(QuietPlaces, place => ResourceManager.pCurrentLevel == GameConfig.GetKeyData(place));

    /// <summary>Banners speak: they also wait for what is explained on the map.</summary>
    internal static bool pCanTell => CanDisturb && !MapProgressionTutorialManager.pIsExplaining;

    /// <summary>It is told as soon as it disturbs nobody.</summary>
    internal void Announce(AchievementMessage message) => mBanners.Add(message);

    private void ShowBanners()
    {
        // Windows come first: a banner would lie below them.
        if (mBanners.Count == 0 || mMessage != null || mMessages.Count > 0 || !pCanTell)
            return;
        if (OnAchievementNotificationRecieved == null)
        {
            // The panel comes with its scene, and listens from its first moment on.
            if (Library.Load<Template>(Panel) is { } panel)
                panel.Copy();
            if (OnAchievementNotificationRecieved == null)
            {
                mBanners.Clear();
                return;
            }
        }
        var messages = mBanners.ToArray();
        mBanners.Clear();
        foreach (var message in messages)
            OnAchievementNotificationRecieved.Invoke(message);
    }
}
