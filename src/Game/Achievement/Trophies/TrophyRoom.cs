namespace DEZidaz;

/// <summary>Manager of the trophy room: connects the shelves with the close-up.</summary>
public class TrophyRoom : Component
{
    /// <summary>Item ids of the trophies in the room.</summary>
    public List<int> m_ItemIDs = [];
    public UITrophyPreviewZVQ m_TrophyPreview;
    public TrophyMenuZVQ m_TrophyMenu;
    public TutorialManager? m_TutorialManager;
    public AudioSequencer m_IntroVo = new();
    public SoundClip? m_BackgroundMusic;

    /// <summary>Raised when the child leaves the room.</summary>
    public event Action? OnClose;

    public void OnExit()
    {
        SoundChannel.StopPool(Speech.Pool);
        OnClose?.Invoke();
        Destroy(Owner);
    }

    protected override void Start()
    {
        base.Start();
        m_TrophyPreview.OnPreviewClosed += OnPreviewClosed;
        m_TrophyMenu.OnTrophyClicked += OnTrophyClicked;
        InitTrophies(m_ItemIDs);
        PlayTutorial();
        if (
            m_BackgroundMusic != null
            && SoundChannel.Play(m_BackgroundMusic, SoundChannel.MusicPool, true) is { } music
        )
            music.pLoop = true;
    }

    protected override void OnDestroy()
    {
        m_TrophyPreview.OnPreviewClosed -= OnPreviewClosed;
        m_TrophyMenu.OnTrophyClicked -= OnTrophyClicked;
        base.OnDestroy();
    }

    protected virtual void InitTrophies(UserItemData?[] entries) => m_TrophyMenu.LoadTrophies(entries);

    /// <summary>Shows trophies by item id; one that the child doesn't own leaves its place empty.</summary>
    protected virtual void InitTrophies(List<int> itemIDs) =>
        InitTrophies([.. itemIDs.Select(id => CommonInventoryData.pInstance?.FindItem(id))]);

    protected virtual void PlayTutorial()
    {
        if (m_TutorialManager != null && !m_TutorialManager.TutorialComplete())
            m_TutorialManager.PlayTutorial();
        else
            m_IntroVo.Play(Owner);
    }

    /// <summary>Opens the close-up of a trophy, unless another one is open.</summary>
    public void OnTrophyClicked(SceneObject trophy)
    {
        if (!m_TrophyPreview.pIsZoomIn)
            OnTrophySelected(trophy);
    }

    protected virtual void OnTrophySelected(SceneObject trophy)
    {
        m_TrophyPreview.Show(trophy, null, false);
        m_TrophyMenu.pState = WidgetState.NOT_INTERACTIVE;
    }

    private void OnPreviewClosed() => m_TrophyMenu.pState = WidgetState.INTERACTIVE;
}
