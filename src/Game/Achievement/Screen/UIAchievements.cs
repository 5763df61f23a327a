namespace DEZidaz;

using System.Globalization;
using DEZidaz.Avatar;

/// <summary>Achievements screen: a row for each achievement, starting with those that have rewards to claim.</summary>
public class UIAchievements : UI
{
    public UIAchievementMenu m_MenuUI;

    /// <summary>Screens that are shown and hidden together with this one.</summary>
    public UI[] m_HUDUI = [];

    /// <summary>Name of the claim button in the rows.</summary>
    public string m_ClaimRewardBtnName = "";

    /// <summary>Name of the play button in the rows.</summary>
    public string m_PlayBtnName = "";

    /// <summary>Ids of the achievements to show; empty for all.</summary>
    public List<int> m_AchievementTaskGroupIDs = [];
    public TutorialManager? m_TutorialManager;
    public AudioSequencer m_IntroVo = new();

    /// <summary>Voice-over for rewards that can be claimed.</summary>
    public SoundClip? m_CollectVo;

    /// <summary>Said after the name of an achievement that is in progress.</summary>
    public SoundClip? m_NextVo;

    /// <summary>Said after the name of a completed achievement.</summary>
    public SoundClip? m_DoneVo;

    protected readonly List<TaskPreviewWidget> mUITaskPreviewWidgetList = [];

    static UIAchievements() =>
        Stage.Resetting += () =>
        {
            OnUIOpen = null;
            OnUIClose = null;
        };

    /// <summary>Raised when the rows are ready, so that screens below can hide until the next event.</summary>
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
        AchievementManager.OnAchievmentReady += OnAchievementDataLoaded;
        PopulateMenu();
        OnUIOpen?.Invoke();
        if (m_TutorialManager != null && !m_TutorialManager.TutorialComplete())
            m_TutorialManager.PlayTutorial();
        else
            Speech.Say(
                m_IntroVo.GetNextClip(),
                AchievementManager.GetRedeemableRewardAvailableCount() > 0 ? m_CollectVo : null
            );
    }

    protected override void OnDestroy()
    {
        AchievementManager.OnAchievmentReady -= OnAchievementDataLoaded;
        base.OnDestroy();
    }

    protected override void OnVisibleInHierarchyChanged(bool newVisibleInHierarchy)
    {
        base.OnVisibleInHierarchyChanged(newVisibleInHierarchy);
        foreach (var screen in m_HUDUI)
            screen.pVisible = newVisibleInHierarchy;
    }

    protected virtual void OnAchievementDataLoaded(bool success)
    {
        if (success && pVisible)
            PopulateMenu();
    }

    protected virtual void PopulateMenu()
    {
        foreach (var title in AchievementManager.pAchievementInfoList)
            if (
                title._Visible
                && (m_AchievementTaskGroupIDs.Count == 0 || m_AchievementTaskGroupIDs.Contains(title._ID))
            )
                UpdateUIAfterRedeem(title);
        SortWidgets();
    }

    protected virtual void SortWidgets()
    {
        foreach (var (place, row) in mUITaskPreviewWidgetList.OrderByDescending(row => row.pSortValue).Index())
            row.Owner.SiblingIndex = place;
        StartRoutine(m_MenuUI.UpdateWidgetsInViewWithDelay());
    }

    /// <summary>Adds or updates the row of an achievement, without changing the order.</summary>
    protected virtual void UpdateUIAfterRedeem(AchievementTitleInfo title)
    {
        var row = mUITaskPreviewWidgetList.Find(row => row.pTitle == title);
        if (row == null)
            mUITaskPreviewWidgetList.Add(
                row = (TaskPreviewWidget)m_MenuUI.AddWidget(title._ID.ToString(CultureInfo.InvariantCulture))
            );
        row.SetupWidget(title);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton)
            OnExit();
        else if (widget is TaskPreviewWidget row)
            Tell(row);
        else if (widget.pData is AchievementTitleInfo title && widget.Name == m_PlayBtnName)
            Play(title);
        else if (widget.pData is AchievementTitleInfo waiting && widget.Name == m_ClaimRewardBtnName)
            Redeem(waiting);
    }

    /// <summary>Claims the reward of the first completed level. The screen becomes interactive again whatever the server replies.</summary>
    protected void Redeem(AchievementTitleInfo title)
    {
        pState = WidgetState.NOT_INTERACTIVE;
        AchievementManager.RedeemReward(
            AchievementManager.GetFirstAvailableRedeemableAchievementInfoID(title._ID),
            (rewards, level) =>
            {
                if (this == null)
                    return;
                pState = WidgetState.INTERACTIVE;
                if (rewards == null)
                    ConnectivityMonitor.ForceCheck();
                else
                    OnRedeemAchievement(rewards, level);
                if (this != null)
                    UpdateUIAfterRedeem(title);
            }
        );
    }

    /// <summary>Shows rewards that the child already owns.</summary>
    protected virtual void OnRedeemAchievement(AchievementReward[] rewards, object? userData) =>
        ObjectTemplateLoader.Load(
            GameConfig.GetKeyData("UIRewardDisplay"),
            (screen, _) =>
            {
                if (screen != null && screen.GetBelow<UIRewardDisplay>() is { } display)
                    display.AddAchievementRewards(rewards);
            },
            true
        );

    /// <summary>Takes the child to the place where the achievement is earned.</summary>
    protected virtual void Play(AchievementTitleInfo title)
    {
        var place = GameConfig.GetKeyData(title._SceneName) is { Length: > 0 } known ? known : title._SceneName;
        if (place == ResourceManager.pCurrentLevel && title._TeleportToMarker.Length > 0)
        {
            AvAvatar.TeleportToObject(title._TeleportToMarker, 0, true);
            OnExit();
        }
        else if (place.Length == 0)
        {
            Map.Practise(AchievementNameIDMapConfig.pInstance?.GetNames(title._ID) ?? []);
        }
        else if (place.Contains('/'))
        {
            OnExit();
            ObjectTemplateLoader.Load(place, null, true);
        }
        else
        {
            AvAvatar.pStartLocation = title._TeleportToMarker;
            ResourceManager.LoadLevel(place);
        }
    }

    private void Tell(TaskPreviewWidget row) =>
        Speech.Say(
            row.pTitle.pVoice,
            row.pRedeemableRewardAvailable ? m_CollectVo
                : row.pAllRewardRedeemed ? m_DoneVo
                : m_NextVo
        );
}
