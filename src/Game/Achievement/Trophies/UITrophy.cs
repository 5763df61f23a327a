namespace DEZidaz;

/// <summary>Screen of the trophy room, with the buttons that lead back and to the achievements.</summary>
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
        // If the room is a scene of its own, the way back leads to the main menu.
        if (ResourceManager.pCurrentLevel == OwnScene)
            GameUtilities.LoadMainMenu();
    }
}
