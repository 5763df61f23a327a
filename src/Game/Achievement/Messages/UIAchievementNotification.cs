namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>A banner that slides in from above, tells of a new star or trophy, and leaves by itself.</summary>
public class UIAchievementNotification : UI
{
    public UIWidget _Banner, _Title, _Icon, _Star, _Trophy;
    public RectTransform m_OnScreenAnchorPosition, m_OffScreenAnchorPosition;
    public TweenParam m_SlideInTweenParam = new(.45f, EaseType.EaseOutBack);
    public TweenParam m_SlideOutTweenParam = new(.3f, EaseType.EaseInQuad);

    /// <summary>Seconds in which it can be read.</summary>
    public float _Stay = 3;
    public SoundClip? m_SlideInSfx, m_SlideInStarVo, m_SlideInTrophyVo;

    private AchievementTitleInfo mTitle;
    private bool mIsTrophy;

    public void Show(AchievementTitleInfo title, TaggedMessageHelper message)
    {
        mTitle = title;
        mIsTrophy = message.pSubType == MessageInfoSubType.Trophy;
        _Title.pText = title._TitleText.GetLocalizedString();
        _Icon.pSprite = Library.Load<Sprite>(title._Icon);
        (_Star.pVisible, _Trophy.pVisible) = (!mIsTrophy, mIsTrophy);
        StartRoutine(Visit());
    }

    /// <summary>A tap leads to the title's row, unless another screen wants an answer first.</summary>
    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _Banner || _GlobalExclusiveUI != null) return;
        _Banner.pState = WidgetState.NOT_INTERACTIVE;
        var row = mTitle._ID;
        ObjectTemplateLoader.Load(GameConfig.GetKeyData("UIAchievement"), (screen, _) =>
        {
            if (screen != null && screen.GetBelow<UIAchievements>() is { } achievements) achievements.ScrollTo(row);
        }, true);
    }

    private IEnumerator Visit()
    {
        SoundChannel.Play(m_SlideInSfx, "SFX_Pool", false);
        var (hidden, shown) = (m_OffScreenAnchorPosition.Position, m_OnScreenAnchorPosition.Position);
        Tween.Tween.MoveTo(_Banner.Owner, hidden, shown, m_SlideInTweenParam);
        yield return Wait.Seconds(m_SlideInTweenParam._DurationOrSpeed);
        var end = Clock.Game + _Stay;
        yield return Speech.Say(mIsTrophy ? m_SlideInTrophyVo : m_SlideInStarVo);
        while (Clock.Game < end) yield return null;
        Tween.Tween.MoveTo(_Banner.Owner, shown, hidden, m_SlideOutTweenParam);
        yield return Wait.Seconds(m_SlideOutTweenParam._DurationOrSpeed);
        Destroy(Owner);
    }
}
