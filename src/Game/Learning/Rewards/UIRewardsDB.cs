namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// Reward dialog at the end of a game: the coins fly into the child's purse, then the child continues or plays again. The server's payout
/// is credited on arrival; the animation merely shows it and can be left at any time.
/// </summary>
public class UIRewardsDB : UI
{
    /// <summary>Time in which the dialog takes no taps, in seconds: they were meant for the game, and would close it unseen.</summary>
    private const float Surprise = .5f;

    /// <summary>Key by which the server calculates the payout; by default the name of the scene.</summary>
    public string _ModuleName = "";
    public UIWidget? _TxtTitle;
    public LocaleString _WonText = new("You did it!");
    public LocaleString _LostText = new("Try again!");
    public UIWidget? _BtnNext;
    public UIWidget? _BtnPlayAgain;
    public List<Particles> _Particles = [];

    /// <summary>Duration of the particle effects in seconds; -1 until the dialog closes.</summary>
    public float _ParticleDuration = 5;
    public List<SoundClip> _RewardVO = [];

    /// <summary>Voice-overs for a lost game, instead of the others.</summary>
    public List<SoundClip> _LostVO = [];

    /// <summary>True if the server grants the reward on its own and reports what it was.</summary>
    public bool _UseAchievementReward;
    public Animator? _Animator;
    public string _TicketAnim = "TicketAnim";
    public SceneObject? _TicketAnimParticle;
    public UIWidget? _TicketAnimWidget;
    public bool _ShowAnimation = true;
    public TweenParam _EarnedTicketTweenParam = new(.8f, EaseType.EaseInOutQuad);
    public TweenParam _TotalTicketTweenParam = new(1);
    public UIWidget? _TxtEarnedTickets;
    public UIWidget? _TxtTotalTickets;

    /// <summary>Star that is only shown after a won game.</summary>
    public UIWidget? _Star;

    /// <summary>Character that celebrates a won game; hidden after a lost one.</summary>
    public SceneObject? _Figure;
    public List<RewardInfoData> _RewardInfoData = [];
    public RewardWidget? _RewardWidget;
    public SoundClip? m_RewardPopupSFX;
    public SoundClip? m_TicketSFX;

    /// <summary>State of the animator in which the dialog opens.</summary>
    public string m_PopupAnimState = "";

    protected Action? OnReplayCallback;
    protected Action? OnNextCallback;
    protected int mPayoutAmount;
    private SoundChannel? mSoundChannel;
    private UIWidget? mTweenTicket;
    private Routine? mPayout;
    private ServiceCall.IParent? mPayoutCall;
    private float mParticleTimer;

    /// <summary>Rewards that the server has granted last.</summary>
    public AchievementReward[]? mRewards { get; private set; }

    public virtual void Show(int score, Action? replayCallback, Action? nextCallback, bool isGameWin)
    {
        Reset();
        OnReplayCallback = replayCallback;
        OnNextCallback = nextCallback;
        Owner.Active = true;
        pVisible = true;
        pState = WidgetState.NOT_INTERACTIVE;
        CallLater(nameof(TakeTaps), Surprise);
        SetExclusive();
        SetTitle((isGameWin ? _WonText : _LostText).GetLocalizedString());
        if (_Star != null)
            _Star.pVisible = isGameWin;
        if (_Figure != null)
            _Figure.Active = isGameWin;
        ShowWays(replayCallback != null);
        Write(_TxtEarnedTickets, isGameWin ? "" : "0");
        Write(_TxtTotalTickets, $"{Money.pGameCurrency}");
        if (!isGameWin)
        {
            Speech.Say([.. _LostVO]);
            return;
        }
        PlayParticles();
        mSoundChannel = SoundChannel.Play(m_RewardPopupSFX, Effects.Pool, 0, true, Owner);
        if (_UseAchievementReward)
        {
            OwnershipCalls.Run(Apply, Reply<AchievementReward[]>.Then(ApplyPayoutEventHandler));
            return;
        }
        PromisePayout(score);
        Money.TakePayout(mPayoutCall!, GetPayoutEventHandler);
        mPayoutCall = null;

        bool Apply(ServiceEventHandler reply)
        {
            AchievementService.ApplyPayout(GetModuleName(), score, reply, null);
            return true;
        }
    }

    /// <summary>
    /// Stores the pending payout on the device. Call it before the result is reported, so that no coins are lost if the program ends in
    /// between.
    /// </summary>
    public void PromisePayout(int score)
    {
        if (_UseAchievementReward)
            return;
        mPayoutCall ??= AchievementService.MakeApplyPayout(GetModuleName(), score, null, null, pPayoutFactor);
        UnsentChanges.Keep(mPayoutCall.pServiceRequest);
    }

    public virtual void SetTitle(string title) => Write(_TxtTitle, title);

    /// <summary>Closes the dialog and plays again.</summary>
    public virtual void Replay()
    {
        Exit();
        OnReplayCallback?.Invoke();
    }

    public virtual void Next()
    {
        Exit();
        OnNextCallback?.Invoke();
    }

    public virtual void Exit()
    {
        Reset();
        StopParticles();
        RemoveExclusive();
        Owner.Active = false;
    }

    protected virtual string GetModuleName() => _ModuleName.Length > 0 ? _ModuleName : Stage.Scene.Name;

    /// <summary>Factor by which this game pays more than usual.</summary>
    protected virtual float pPayoutFactor => 1;

    protected virtual void GetPayoutEventHandler(int paid)
    {
        // The child may already have closed the dialog.
        if (this != null && Owner.IsActive)
            mPayout = StartRoutine(SetPayout(paid));
    }

    protected virtual IEnumerator SetPayout(int amount)
    {
        yield return Speech.End(mSoundChannel);
        while (IsOpening())
            yield return null;
        mPayoutAmount = amount;
        Write(_TxtEarnedTickets, amount > 0 ? $"+{amount}" : $"{amount}");
        if (amount <= 0)
        {
            OnTicketCounterAnimationDone(null);
            yield break;
        }
        PlayRewardVO();
        ShowPayoutAnimation();
    }

    protected virtual void ShowPayoutAnimation()
    {
        if (_ShowAnimation && _Animator != null)
        {
            ShowTicketEffects(true);
            PlayTicketAnimation();
            ShowTicketCounterAnimation(null);
            SoundChannel.Play(m_TicketSFX, Effects.Pool, 0, true, Owner);
        }
        else if (_ShowAnimation && _TxtEarnedTickets != null && _TxtTotalTickets != null)
        {
            mTweenTicket = _TxtEarnedTickets.Duplicate(true);
            var from = _TxtEarnedTickets.Owner.Transform.Position;
            var scale = _TxtEarnedTickets.Owner.Transform.LocalScale;
            var flight = _EarnedTicketTweenParam;
            Tween.Tween.MoveTo(
                mTweenTicket.Owner,
                from,
                _TxtTotalTickets.Owner.Transform.Position,
                new TweenParam(flight._DurationOrSpeed, flight._Type, ShowTicketCounterAnimation)
            );
            Tween.Tween.ScaleTo(
                mTweenTicket.Owner,
                scale,
                Vector3.Zero,
                new TweenParam(flight._DurationOrSpeed, flight._Type)
            );
        }
        else
        {
            OnTicketCounterAnimationDone(null);
        }
    }

    protected virtual void PlayTicketAnimation() => _Animator!.Trigger(_TicketAnim);

    protected virtual void ShowTicketCounterAnimation(object? obj)
    {
        RemoveFlyingTicket();
        if (_TxtTotalTickets == null || _TxtTotalTickets._Text == null)
        {
            OnTicketCounterAnimationDone(null);
            return;
        }
        var total = Money.pGameCurrency;
        var count = new TweenParam(
            _TotalTicketTweenParam._DurationOrSpeed,
            _TotalTicketTweenParam._Delay,
            _TotalTicketTweenParam._Type,
            OnTicketCounterAnimationDone
        );
        Tween.Tween.TextCounterTo(_TxtTotalTickets._Text.Owner, total - mPayoutAmount, total, count);
    }

    protected virtual void OnTicketCounterAnimationDone(object? obj) => ShowTicketEffects(false);

    protected virtual void ApplyPayoutEventHandler(AchievementReward[]? rewards)
    {
        mRewards = rewards;
        if (rewards == null)
            return;
        AddRewards(rewards);
        if (this != null && Owner.IsActive)
            PlayRewardVO();
    }

    protected virtual void PlayRewardVO() => Speech.Say([.. _RewardVO]);

    /// <summary>Updates the local counts and the dialog. The server has already granted the rewards.</summary>
    protected virtual void AddRewards(AchievementReward[] rewards)
    {
        foreach (var reward in rewards)
            RewardManager.Credit(reward);
        if (this == null || !Owner.IsActive)
            return;
        Write(_TxtTotalTickets, $"{Money.pGameCurrency}");
        if (_RewardWidget != null)
            _RewardWidget.SetRewards(_RewardInfoData, rewards, OnRewardItemCreated, OnSetReward);
    }

    protected virtual void OnRewardItemCreated(UIWidget rewardParentWidget, AchievementReward achievementReward) { }

    protected virtual void OnSetReward(SetRewardStatus inSetRewardStatus) { }

    protected virtual void Reset()
    {
        if (mPayout != null)
            mPayout.Stop();
        mPayout = null;
        if (_RewardWidget != null)
            _RewardWidget.ClearWidgetsCreated();
        if (_TxtTotalTickets != null && _TxtTotalTickets._Text != null)
            Tween.Tween.Stop(_TxtTotalTickets._Text.Owner);
        RemoveFlyingTicket();
        ShowTicketEffects(false);
        mPayoutAmount = 0;
        mParticleTimer = 0;
    }

    protected virtual void PlayParticles()
    {
        if (_ParticleDuration >= 0)
            mParticleTimer = _ParticleDuration;
        foreach (var particles in _Particles)
            if (particles != null)
                particles.Play();
    }

    protected virtual void StopParticles()
    {
        foreach (var particles in _Particles)
            if (particles != null)
                particles.Stop();
    }

    protected override void Update()
    {
        base.Update();
        if (mParticleTimer <= 0)
            return;
        mParticleTimer -= Clock.Delta;
        if (mParticleTimer <= 0)
            StopParticles();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnPlayAgain && OnReplayCallback != null)
            Replay();
        else if (widget == _BtnNext)
            Next();
    }

    private void TakeTaps() => pState = WidgetState.INTERACTIVE;

    /// <summary>Shows the replay button if needed. Without it, the next button is centered.</summary>
    private void ShowWays(bool canReplay)
    {
        if (_BtnPlayAgain == null)
            return;
        _BtnPlayAgain.pVisible = canReplay;
        if (_BtnNext == null || _BtnNext.Transform.Parent != _BtnPlayAgain.Transform.Parent)
            return;
        var next = _BtnNext.pRectTransform!;
        var again = _BtnPlayAgain.pRectTransform!;
        next.AnchoredPosition = next.AnchoredPosition with { X = canReplay ? -again.AnchoredPosition.X : 0 };
    }

    private static void Write(UIWidget? widget, string text)
    {
        if (widget != null)
            widget.pText = text;
    }

    private bool IsOpening() =>
        _Animator != null
        && m_PopupAnimState.Length > 0
        && _Animator.GetState() is var state
        && state.Name == m_PopupAnimState
        && state.Time < 1;

    private void ShowTicketEffects(bool isShown)
    {
        if (_TicketAnimParticle != null)
            _TicketAnimParticle.Active = isShown;
        if (_TicketAnimWidget != null)
            _TicketAnimWidget.pVisible = isShown;
    }

    private void RemoveFlyingTicket()
    {
        if (mTweenTicket != null)
            Destroy(mTweenTicket.Owner);
        mTweenTicket = null;
    }
}
