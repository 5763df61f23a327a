namespace DEZidaz;

/// <summary>The trophy room's screen: the way back, the way to the achievements, and how many presents wait there.</summary>
public class UITrophy : UI
{
    private const string OwnScene = "TrophyRoom";

    public TrophyRoomZVQ? m_TrophyRoom;
    public UIWidget _BtnAchievements;
    public UIWidget _TxtWaiting;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        SetExclusive(new Color(0, 0, 0, 0));
        AchievementManager.OnAchievmentReady += ShowWaiting;
        UIAchievements.OnUIClose += ShowWaiting;
        ShowWaiting();
    }

    protected override void OnDestroy()
    {
        AchievementManager.OnAchievmentReady -= ShowWaiting;
        UIAchievements.OnUIClose -= ShowWaiting;
        base.OnDestroy();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnAchievements)
            ObjectTemplateLoader.Load(GameConfig.GetKeyData("UIAchievement"), null, true);
        if (widget.pData is SceneObject gift && m_TrophyRoom != null)
            m_TrophyRoom.OnTrophyClicked(gift);
        if (widget != _BackButton)
            return;
        RemoveExclusive();
        if (m_TrophyRoom != null)
            m_TrophyRoom.OnExit();
        // Opened by itself, it leads home.
        if (ResourceManager.pCurrentLevel == OwnScene)
            GameUtilities.LoadMainMenu();
    }

    private void ShowWaiting(bool success) => ShowWaiting();

    private void ShowWaiting()
    {
        var waiting = AchievementManager.GetRedeemableRewardAvailableCount();
        (_TxtWaiting.pText, _TxtWaiting.pVisible) = ($"{waiting}", waiting > 0);
    }
}
