namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Banners for new stars and trophies: they slide in from the top, one after the other, and leave by themselves.</summary>
public class UIAchievementNotification : UI
{
    /// <summary>Template that is copied for each message.</summary>
    public UIAchievementNotificationWidget m_UIAchievementNotificationWidget;
    public RectTransform m_OnScreenAnchorPosition;
    public RectTransform m_OffScreenAnchorPosition;
    public TweenParam m_SlideInTweenParam = new(.45f, EaseType.EaseOutBack);
    public TweenParam m_SlideOutTweenParam = new(.3f, EaseType.EaseInQuad);

    /// <summary>Minimum time on screen, in seconds.</summary>
    public float _Stay = 3;

    /// <summary>Minimum time on screen while other banners are waiting, in seconds.</summary>
    public float _ShortStay = 1.5f;
    public SoundClip? m_SlideInSfx;
    public SoundClip? m_SlideOutSfx;
    public AudioSequencer m_SlideInStarVo = new();
    public AudioSequencer m_SlideInTrophyVo = new();

    private readonly List<(UserMessage.AchievementMessage Message, UIAchievementNotificationWidget Banner)> mBanners =
    [];
    private bool mIsRunning;

    public void OnAchievementNotificationRecieved(UserMessage.AchievementMessage inMessage)
    {
        var data = inMessage.pMessageInfo.Data;
        var group = string.IsNullOrEmpty(data) ? null : Utilities.DeserializeFromXml<RewardData>(data)?.TaskGroupID;
        if (
            group == null
            || AchievementManager.FindAchievementTitleInfo(group.Value) is not { _AchievementInfoIDs: [.., var last] }
        )
        {
            // The message can't be shown, so it is marked as read; otherwise it would come back every day.
            inMessage.Save(true);
            return;
        }
        var banner = (UIAchievementNotificationWidget)m_UIAchievementNotificationWidget.Duplicate(true);
        banner.Name = $"Banner{group}";
        banner.pPosition = m_OffScreenAnchorPosition.Position;
        banner.SetupNotificationWidget(inMessage.pMessageInfo, inMessage.GetIsRewardTrophy(), last);
        banner.pVisible = true;
        mBanners.Add((inMessage, banner));
    }

    /// <summary>Opens the achievements screen and scrolls to an achievement.</summary>
    public static void LoadAchievementPage(int inTaskGroupID)
    {
        if (Stage.FindFirst<UIAchievementsZVQ>() is { } open)
            open.ScrollTo(inTaskGroupID);
        else
            ObjectTemplateLoader.Load(
                GameConfig.GetKeyData("UIAchievement"),
                (screen, _) => OnAchievementLoaded(screen, inTaskGroupID),
                true
            );
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        m_UIAchievementNotificationWidget.pVisible = false;
        if (UserMessage.pInstance is { } queue)
            queue.OnAchievementNotificationRecieved += OnAchievementNotificationRecieved;
    }

    protected override void Update()
    {
        base.Update();
        if (mIsRunning)
            return;
        DropFetched();
        if (mBanners.Count == 0)
            Destroy(Owner);
        else if (UserMessage.pCanTell && mBanners.TrueForAll(entry => entry.Banner.pIsReady))
            StartRoutine(ShowNextNotification());
    }

    /// <summary>Puts banners that haven't been shown back into the queue.</summary>
    protected override void OnDestroy()
    {
        if (UserMessage.pInstance is { } queue)
        {
            queue.OnAchievementNotificationRecieved -= OnAchievementNotificationRecieved;
            foreach (var (message, _) in mBanners)
                queue.Announce(message);
        }
        base.OnDestroy();
    }

    /// <summary>Opens the trophy room, where the present is unwrapped, unless an exclusive screen is open.</summary>
    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (
            widget is not UIAchievementNotificationWidget { pData: int group }
            || _GlobalExclusiveUI != null
            || ResourceManager.pLevelLoading
        )
            return;
        widget.pState = WidgetState.NOT_INTERACTIVE;
        TrophyRoomZVQ.Open(group);
    }

    /// <summary>Drops banners whose rewards the child has already claimed in the trophy room.</summary>
    private void DropFetched()
    {
        if (!AchievementManager.pIsUpToDate)
            return;
        foreach (var (message, banner) in mBanners.ToArray())
        {
            if (
                AchievementManager.GetRedeemStatus(AchievementManager.FindAchievementTitleInfo((int)banner.pData!))
                == RedeemStatus.Available
            )
                continue;
            message.Save(true);
            mBanners.Remove((message, banner));
            RemoveWidget(banner, true);
        }
    }

    private static void OnAchievementLoaded(SceneObject? screen, int taskGroupID)
    {
        if (screen != null && screen.GetBelow<UIAchievementsZVQ>() is { } achievements)
            achievements.ScrollTo(taskGroupID);
    }

    private IEnumerator ShowNextNotification()
    {
        mIsRunning = true;
        var (message, banner) = mBanners[0];
        mBanners.RemoveAt(0);
        message.Save(true);
        banner.CountStars(mBanners.Count(other => Equals(other.Banner.pData, banner.pData)));
        SoundChannel.Play(m_SlideInSfx, "SFX_Pool", false);
        var hidden = m_OffScreenAnchorPosition.Position;
        var shown = m_OnScreenAnchorPosition.Position;
        Tween.Tween.MoveTo(banner.Owner, hidden, shown, m_SlideInTweenParam);
        yield return Wait.Seconds(m_SlideInTweenParam._DurationOrSpeed);
        banner.Celebrate();
        var end = Clock.Game + (mBanners.Count == 0 ? _Stay : _ShortStay);
        while (Speech.pIsSpeaking)
            yield return null;
        // A banner that was tapped has already led to its present.
        if (banner.pState == WidgetState.INTERACTIVE)
            yield return Speech.Say((banner.pIsTrophy ? m_SlideInTrophyVo : m_SlideInStarVo).GetNextClip());
        while (Clock.Game < end)
            yield return null;
        SoundChannel.Play(m_SlideOutSfx, "SFX_Pool", false);
        Tween.Tween.MoveTo(banner.Owner, shown, hidden, m_SlideOutTweenParam);
        yield return Wait.Seconds(m_SlideOutTweenParam._DurationOrSpeed);
        RemoveWidget(banner, true);
        mIsRunning = false;
    }
}
