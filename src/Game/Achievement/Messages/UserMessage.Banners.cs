namespace DEZidaz;

using ZVQMiniGames;

/// <summary>Queue of the banners for stars and trophies, held back until they don't interrupt anything.</summary>
public partial class UserMessage
{
    private const string Panel = "PfUIAchievementNotification";

    /// <summary>Scenes without banners: the parents' area, the hatchery, and the wardrobe, whose items they would cover.</summary>
    private static readonly string[] QuietPlaces = ["ParentCenter", "WumbleHatchery", "AvatarCreator"];

    private readonly List<AchievementMessage> mBanners = [];

    /// <summary>Raised for each new star or trophy as soon as its banner can be shown.</summary>
    public event OnAchievementNotificationRecieved? OnAchievementNotificationRecieved;

    /// <summary>
    /// True if a message wouldn't interrupt anything: no exclusive screen, loading, voice-over or mini-game, and no quiet scene. Nor may
    /// the child be moving along a map, since the certificate or film at the end of a land would cut the message short.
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

    /// <summary>
    /// True if banners can be shown. Since they speak and lead away, they also wait for tutorials, which would go on below the trophy room.
    /// </summary>
    internal static bool pCanTell =>
        CanDisturb
        && !MapProgressionTutorialManager.pIsExplaining
        && !Stage
            .FindAll<TutorialManager>()
            .Exists(tutorial => !tutorial.pIsTutorialPaused && tutorial is not MapProgressionTutorialManager);

    /// <summary>Queues the banner of a message until it doesn't interrupt anything.</summary>
    internal void Announce(AchievementMessage message) => mBanners.Add(message);

    private void ShowBanners()
    {
        // Dialogs go first, since they would cover the banner.
        if (mBanners.Count == 0 || mMessage != null || mMessages.Count > 0 || !pCanTell)
            return;
        if (OnAchievementNotificationRecieved == null)
        {
            // The panel is created on demand, and subscribes to the event while it is being created.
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
