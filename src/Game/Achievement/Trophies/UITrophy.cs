namespace DEZidaz;

/// <summary>The trophy room's screen: the way back, and the way to all that one can win.</summary>
public class UITrophy : UI
{
    private const string OwnScene = "TrophyRoom";

    public TrophyRoomZVQ? m_TrophyRoom;
    public UIWidget _BtnAchievements;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        SetExclusive(new Color(0, 0, 0, 0));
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
}
