namespace DEZidaz;

/// <summary>
/// Close-up in use: the trophy vanishes from its shelf and appears at the front. If it holds a present, the child opens it there; the
/// rewards of a new trophy also jump out of presents, one after the other.
/// </summary>
public partial class UITrophyPreviewZVQ : UITrophyPreview
{
    private const int Coming = 1;
    private const float FxTime = 2;

    public TrophyMenuZVQ m_TrophyMenu;
    public Template m_AppearFx;
    public Template m_DisappearFx;
    public UIWidget m_TrophyName;
    public UIWidget m_OpenGift;
    public string m_PreviewText = "Hello {PetName}";
    public string m_GiftPreviewText = "{PetName} has a Present!";
    public SoundClip? m_AppearSfx;
    public SoundClip? m_DisappearSfx;

    private GiftBox? mTrophyReward;
    private bool mIsAnimRunning;
    private bool mIsFirstTimeReward;

    /// <summary>Raised when the contents of a present were put away; true for the daily present.</summary>
    public event Action<bool>? OnGiftCollected;

    /// <summary>Raised when the child owns the daily present, even if its box is still closed.</summary>
    public event Action? OnGiftClaimed;

    /// <summary>True while a trophy is at the front, or on its way there or back.</summary>
    public bool pIsBusy => mIsAnimRunning || pIsZoomIn;

    /// <summary>Ignored while another trophy is shown.</summary>
    public override void Show(SceneObject trophy, AchievementReward[]? rewards, bool firstTime)
    {
        if (pIsBusy)
            return;
        mIsAnimRunning = true;
        mIsFirstTimeReward = firstTime;
        mDisplayRewardCounter = 0;
        mRewards = firstTime && rewards is { Length: > 0 } ? rewards : null;
        base.Show(trophy, rewards, firstTime);
        mTrophyReward = trophy.GetBelow<GiftBox>();
        if (trophy.Get<TrophyAnimator>() is { } moves)
            moves._MessageObject = Owner;
        ShowCaption();
        m_BtnZoomOut.pVisible = !firstTime;
        m_OpenGift.pVisible = false;
    }

    public void ResetTicketPosition() => m_TicketUI.ResetPosition();

    protected override void OnInitialize()
    {
        base.OnInitialize();
        pVisible = false;
        m_GiftDisplayBackground.pVisible = false;
        m_OpenGift.pVisible = false;
        m_GiftOpenConFetti.Active = false;
    }

    /// <summary>Starts the vanishing animation; the trophy moves once it is invisible.</summary>
    protected override void Zoom(bool zoomIn)
    {
        if (mPreviewObject == null)
            return;
        pIsZoomIn = zoomIn;
        if (zoomIn)
            RememberPlace();
        else
            RemoveExclusive();
        if (zoomIn)
            SetExclusive(m_Backdrop);
        ShowFx(m_DisappearFx);
        mPreviewObjectAnim!.Play("PetDisAppear", Coming);
        PlaySFX(m_DisappearSfx);
    }

    protected override void ProcessZoomOut() => Zoom(false);

    protected override void OnDrag(UIWidget widget, PointerEvent eventData)
    {
        if (mTrophyReward == null)
            base.OnDrag(widget, eventData);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        if (mIsAnimRunning)
            return;
        base.OnClick(widget, eventData);
        if (widget == m_BtnZoomOut)
            mIsAnimRunning = true;
        else if (m_OpenGift.pVisible && (widget == m_OpenGift || widget == m_DragWidget))
            OpenGift();
        else if (widget == m_GiftDisplayBackground)
            Dismiss();
    }

    // Message from the trophy's animator at the end of a clip.
    private void OnAnimationDone(string name)
    {
        if (mPreviewObject == null)
            return;
        if (name == "PetDisappear")
            Appear();
        else if (name == "PetAppear")
            OnAppeared();
        else if (name == "WithGiftOpen" && mPrize != null)
            DisplayGift();
        else if (name == "WithGiftClose")
            OnGiftClosed();
    }

    private void Appear()
    {
        pVisible = pIsZoomIn;
        if (pIsZoomIn)
        {
            StandAtMarker();
            EnableRotation(!mIsFirstTimeReward);
            m_OpenGift.pVisible = mTrophyReward != null && !mIsFirstTimeReward;
        }
        else
        {
            StandBack();
        }
        ShowFx(m_AppearFx);
        mPreviewObjectAnim!.Play("PetAppear", Coming);
        PlaySFX(m_AppearSfx);
    }

    private void OnAppeared()
    {
        mIsAnimRunning = false;
        if (!pIsZoomIn)
            RaisePreviewClosed();
        else if (mRewards != null)
            StartRoutine(ShowRewards());
        else if (mIsFirstTimeReward)
        {
            EnableRotation(true);
            m_BtnZoomOut.pVisible = true;
        }
    }

    private void ShowCaption() =>
        m_TrophyName.pText = (mTrophyReward == null ? m_PreviewText : m_GiftPreviewText).Replace(
            "{PetName}",
            mPreviewObject!.Name,
            StringComparison.Ordinal
        );

    private void ShowFx(Template effect)
    {
        var copy = effect.Copy(mPreviewObject!.Parent);
        copy.Transform.Position = mPreviewObject.Transform.Position;
        Destroy(copy, FxTime);
    }
}
