namespace DEZidaz;

using System.Globalization;

/// <summary>All that the child can become good at; what waits to be fetched stands first.</summary>
public class UIAchievements : UI
{
    public UIAchievementMenu m_MenuUI;

    /// <summary>Speaks when the screen opens, and when something waits to be fetched.</summary>
    public SoundClip? m_IntroVo, m_CollectVo;

    /// <summary>Follow what a title is for.</summary>
    public SoundClip? m_NextVo, m_DoneVo;

    private readonly List<TaskPreviewWidget> mUITaskPreviewWidgetList = [];

    static UIAchievements() => Stage.Resetting += () => (OnUIOpen, OnUIClose) = (null, null);

    /// <summary>Screens below it step aside meanwhile.</summary>
    public static event Action? OnUIOpen;

    public static event Action? OnUIClose;

    public void ScrollTo(int taskGroupID) => m_MenuUI.ScrollTo(taskGroupID);

    public virtual void OnExit()
    {
        RemoveExclusive();
        OnUIClose?.Invoke();
        Destroy(Owner);
    }

    protected override void Start()
    {
        base.Start();
        SetExclusive(new Color(0, 0, 0, 0));
        OnUIOpen?.Invoke();
        AchievementManager.OnAchievmentReady += OnAchievementDataLoaded;
        PopulateMenu();
        Speech.Say(m_IntroVo, AchievementManager.GetRedeemableRewardAvailableCount() > 0 ? m_CollectVo : null);
    }

    protected override void OnDestroy()
    {
        AchievementManager.OnAchievmentReady -= OnAchievementDataLoaded;
        base.OnDestroy();
    }

    protected virtual void OnAchievementDataLoaded(bool success) => PopulateMenu();

    protected virtual void PopulateMenu()
    {
        foreach (var title in AchievementManager.pAchievementInfoList) UpdateRow(title);
        SortWidgets();
    }

    protected void SortWidgets()
    {
        foreach (var (place, row) in mUITaskPreviewWidgetList.OrderByDescending(row => row.pSortValue).Index()) row.Owner.SiblingIndex = place;
        StartRoutine(m_MenuUI.UpdateWidgetsInViewWithDelay());
    }

    protected TaskPreviewWidget UpdateRow(AchievementTitleInfo title)
    {
        var row = mUITaskPreviewWidgetList.Find(row => row.pTitle == title);
        if (row == null) mUITaskPreviewWidgetList.Add(row = (TaskPreviewWidget)m_MenuUI.AddWidget(title._ID.ToString(CultureInfo.InvariantCulture)));
        row.SetupWidget(title);
        return row;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton) OnExit();
        else if (widget is TaskPreviewWidget row) Tell(row);
        else if (widget.pData is AchievementTitleInfo title) Redeem(title);
    }

    protected virtual void OnRedeemAchievement(AchievementTitleInfo title, int level, AchievementReward[] rewards) { }

    private void Tell(TaskPreviewWidget row) =>
        Speech.Say(Library.Load<SoundClip>($"trophy-{row.pTitle._ID}"), row.pRedeemableRewardAvailable ? m_CollectVo : row.pAllRewardRedeemed ? m_DoneVo : m_NextVo);

    // One level at a time, the first one first.
    private void Redeem(AchievementTitleInfo title)
    {
        var level = Array.FindIndex(title._AchievementInfoIDs, id => AchievementManager.GetRedeemStatus(id) == RedeemStatus.Available);
        if (level < 0) return;
        pState = WidgetState.NOT_INTERACTIVE;
        AchievementManager.RedeemReward(title._AchievementInfoIDs[level], (rewards, _) =>
        {
            if (this == null) return;
            pState = WidgetState.INTERACTIVE;
            if (rewards == null) ConnectivityMonitor.ForceCheck();
            else OnRedeemAchievement(title, level, rewards);
            UpdateRow(title);
        });
    }
}
