/*
 * Opens free play, films and trophies as templates within the menu, but the friends as a level of
 * their own. When the child returns from an activity, Start reads the static state of Map and
 * opens the matching screen without a tap. Each template's callback raises an event, and
 * UIMainMenu waits for it before it reports that it is ready. Handlers must therefore be attached
 * before Start, as UIMainMenu does in OnCreate.
 */
namespace DEZidaz;

/// <summary>Second page of the harbor menu, at the jetty: free play, friends, films and trophies.</summary>
public class UIProfilePage : UIMenuPage
{
    public UIWidget? _BtnFreePlay;
    public UIWidget? _BtnFriends;
    public UIWidget? _BtnVideos;
    public UIButton? _BtnAchievments;
    public UIButton? _BtnPrevPage;
    public UIMainMenu _UIMainMenu;
    public string _AchievementUIPathKey = "TrophyRoom";
    public string _FreePlayAssetKey = "FreePlay";
    public string _MyVideoAssetKey = "MyVideos";

    /// <summary>Name of the friends' scene.</summary>
    public string m_MyFriendsScene = "NPCWelcomeZVQ";
    public UIWidget? m_TxtAchievementCount;

    /// <summary>
    /// The second argument is the reset flag: true after a tap, false on a return. UIMainMenu
    /// resets the free play screen only for true.
    /// </summary>
    public event ObjectTemplateLoader.LoadEventHandler? OnFreePlayObjectLoaded;

    public event ObjectTemplateLoader.LoadEventHandler? OnVideoObjectLoaded;

    /// <summary>
    /// Raised even if the screen is null, so that a failed load doesn't keep the menu waiting.
    /// </summary>
    public event Action? OnTrophyRoomLoaded;

    /// <summary>True if any destination of this page exists.</summary>
    public bool pHasEntries =>
        IsBuilt(_BtnFreePlay, _FreePlayAssetKey)
        || IsBuilt(_BtnVideos, _MyVideoAssetKey)
        || IsBuilt(_BtnAchievments, _AchievementUIPathKey);

    protected override void OnInitialize()
    {
        base.OnInitialize();
        // The friends' button isn't listed, because its destination is a scene name and not a
        // configuration key.
        foreach (
            var (button, key) in new (UIWidget?, string)[]
            {
                (_BtnFreePlay, _FreePlayAssetKey),
                (_BtnVideos, _MyVideoAssetKey),
                (_BtnAchievments, _AchievementUIPathKey),
            }
        )
            if (button != null)
                button.pVisible = IsBuilt(button, key);
    }

    protected override void Start()
    {
        base.Start();
        AchievementManager.OnAchievmentReady += OnAchievementsReady;
        // Shows the count known so far; the event above refreshes it later.
        UpdateAchRewardCountDisplay();
        // Trophies win if free play mode is set as well. LoadAchievements then clears that mode.
        if (Map.pPlayedFrom == PlayedFrom.Trophies)
            LoadAchievements();
        else if (Map.pIsFreePlayMode)
            LoadFreePlay(false);
        // Not part of the chain above, so the films are loaded whatever was chosen there.
        if (Map.pLaunchMyVideos)
            LoadMyVideos();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // The event is static and would otherwise go on calling a destroyed page.
        AchievementManager.OnAchievmentReady -= OnAchievementsReady;
    }

    public override void Enter(UIWidget widget)
    {
        // A sign entered while the home page is showing first brings up this page. If it is
        // already showing, TurnTo does nothing.
        _UIMainMenu.TurnTo(widget == _BtnPrevPage ? UIMainMenu.Page.HOME : UIMainMenu.Page.PROFILE);
        if (widget == _BtnFreePlay)
            LoadFreePlay(true);
        else if (widget == _BtnVideos)
            LoadMyVideos();
        else if (widget == _BtnFriends)
            VisitFriends();
        else if (widget == _BtnAchievments)
            LoadAchievements();
    }

    private static bool IsBuilt(UIWidget? button, string key) =>
        button != null && GameConfig.GetKeyData(key) is { Length: > 0 };

    private void LoadFreePlay(bool reset)
    {
        AnalyticAgent.LogApplicationEvent(EngineApplicationEvent.FREEPLAY_ENTER, "", null);
        ObjectTemplateLoader.Load(
            GameConfig.GetKeyData(_FreePlayAssetKey),
            (screen, data) => OnFreePlayObjectLoaded?.Invoke(screen, data),
            true,
            reset
        );
    }

    private void LoadMyVideos()
    {
        AnalyticAgent.LogApplicationEvent(EngineApplicationEvent.VIDEOS_ENTER, "", null);
        ObjectTemplateLoader.Load(
            GameConfig.GetKeyData(_MyVideoAssetKey),
            (screen, data) => OnVideoObjectLoaded?.Invoke(screen, data),
            true
        );
    }

    private void VisitFriends()
    {
        AnalyticAgent.LogApplicationEvent(EngineApplicationEvent.MYFRIENDS_ENTER, "", null);
        ResourceManager.LoadLevel(m_MyFriendsScene);
    }

    private void LoadAchievements()
    {
        AnalyticAgent.LogApplicationEvent(EngineApplicationEvent.ACHIEVEMENTS_ENTER, "", null);
        ObjectTemplateLoader.Load(
            GameConfig.GetKeyData(_AchievementUIPathKey),
            (screen, _) =>
            {
                // Rewards may be redeemed in the room, so the count is read again when it closes.
                if (screen != null && screen.GetBelow<TrophyRoomZVQ>() is { } room)
                    room.OnClose += UpdateAchRewardCountDisplay;
                // Left set, the flag could make a later start of this page open free play.
                Map.pIsFreePlayMode = false;
                OnTrophyRoomLoaded?.Invoke();
            },
            true
        );
    }

    /// <summary>
    /// Reads the count again whether or not the achievements were loaded.
    /// </summary>
    private void OnAchievementsReady(bool success) => UpdateAchRewardCountDisplay();

    /// <summary>Shows the number of rewards that are waiting in the trophy room.</summary>
    private void UpdateAchRewardCountDisplay()
    {
        if (m_TxtAchievementCount == null)
            return;
        // A count of 3 shows "3"; a count of 0 hides the label.
        var count = AchievementManager.GetRedeemableRewardAvailableAchievementsCount();
        m_TxtAchievementCount.pText = $"{count}";
        m_TxtAchievementCount.pVisible = count > 0;
    }
}
