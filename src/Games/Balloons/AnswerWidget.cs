namespace ZVQMiniGames.Recognition.Letters;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// Balloon that carries an answer. It keeps rising across the screen until it is tapped; then it bursts, and the answer moves to the
/// center, is named and disappears.
/// </summary>
public class AnswerWidget : UIButton
{
    private const string PopParameter = "Pop";
    private const float MoveTime = 1;
    private const float SwellTime = .4f;
    private const int MostTries = 20;

    /// <summary>Factor by which the last balloon rises more slowly, as it is hard to catch on its own.</summary>
    private const float Leisure = 1.7f;

    /// <summary>Share of the screen's width kept free on each side during the first rise.</summary>
    private const float Margin = .2f;

    /// <summary>The same for later rises: closer to the middle, where the hint's hand can point at the balloon.</summary>
    private const float MarginAgain = .3f;

    public float _AnswerTweenScaleMultiplier;

    /// <summary>Amplitude of the sway to each side, in canvas units.</summary>
    public float _xAxisDeviation = 24;

    /// <summary>The part that sways; its animator plays the burst.</summary>
    public SceneObject _ImageGroup;

    /// <summary>Duration of the burst animation, in seconds.</summary>
    public float m_BurstAnimationDuration = .5f;

    private float mMinTime;
    private float mMaxTime;
    private SoundClip? mAnswerClip;
    private SoundClip? mAnswerSFX;
    private Vector3 mStartPosition;
    private float mHeight;
    private bool mIsSpeaking;

    /// <summary>Raised when the balloon has burst and its answer has disappeared.</summary>
    public event Action? OnKill;

    public bool pPopped { get; private set; }

    public bool pPaused
    {
        set
        {
            Hold(value);
            pState = value ? WidgetState.NOT_INTERACTIVE : WidgetState.INTERACTIVE;
        }
    }

    protected override void Start()
    {
        base.Start();
        mHeight = pRectTransform!.Size.Y * pParentUI!.pScaleFactor;
        mStartPosition = pPosition;
    }

    /// <summary>Resets the balloon for another question.</summary>
    public void Refill()
    {
        pPopped = false;
        mIsSpeaking = false;
        pState = WidgetState.INTERACTIVE;
        Tween.Stop(Owner);
        Tween.Stop(_ImageGroup);
        pLocalScale = Vector3.One;
        if (mStartPosition != Vector3.Zero)
            pPosition = mStartPosition;
        _ImageGroup.Get<Animator>()!.Set(PopParameter, false);
    }

    /// <summary>Shows the balloon whole again at a place, which is given as a share of the screen.</summary>
    public void Hang(Vector2 place)
    {
        Refill();
        pState = WidgetState.NOT_INTERACTIVE;
        pPosition = new Vector3(place * new Vector2(Screen.Width, Screen.Height), 0);
        Tween.ScaleTo(Owner, Vector2.Zero, Vector2.One, new TweenParam(SwellTime, EaseType.EaseOutBack));
    }

    /// <summary>Starts the first rise. Each rise takes a random time between the two, in seconds.</summary>
    public void Begin(float minTime, float maxTime)
    {
        mMinTime = minTime;
        mMaxTime = maxTime;
        InitializeTween();
        if (pData is not Answer answer)
        {
            Owner.Active = false;
            return;
        }
        mAnswerClip = answer.GetSound("VO");
        mAnswerSFX = answer.GetSound("SFX");
        if (mAnswerClip == null)
            Log.Error("Orvalo Response Error: Sound for answer icon is missing in Orvalo Response!");
    }

    public void InitializeTween() => Rise(mStartPosition.Y, Margin);

    /// <summary>Starts the next rise. The last balloon left reappears inside the screen, so that the sky isn't empty for long.</summary>
    public void OnTweenComplete()
    {
        var isLast = Owner.Parent!.Children.All(other =>
            other == Owner || !other.IsActive || other.Get<AnswerWidget>() is not { pPopped: false }
        );
        Rise(isLast ? mHeight / 2 : mStartPosition.Y, MarginAgain, isLast);
        if (!isLast)
            return;
        pLocalScale = Vector3.Zero;
        Tween.ScaleTo(Owner, Vector2.Zero, Vector2.One, new TweenParam(SwellTime, EaseType.EaseOutBack));
    }

    /// <summary>Stops the balloon or lets it rise on. While it is pressed, it waits, as young children are slow to let go.</summary>
    public void Hold(bool hold) => Tween.Pause(Owner, hold || mIsPressed);

    public override void OnPointerDown(PointerEvent eventData)
    {
        base.OnPointerDown(eventData);
        if (!mIsPressed)
            return;
        Hold(true);
        // Others that rise past it would come under the finger.
        Owner.MoveToFront();
    }

    public override void OnPointerUp(PointerEvent eventData)
    {
        base.OnPointerUp(eventData);
        if (pState == WidgetState.INTERACTIVE)
            Hold(false);
    }

    /// <summary>Bursts the balloon; further calls do nothing.</summary>
    public void InitiatePop(float scale)
    {
        if (pPopped)
            return;
        pPopped = true;
        pState = WidgetState.NOT_INTERACTIVE;
        PopWidget(scale);
    }

    public void PopWidget(float scale)
    {
        _ImageGroup.Get<Animator>()!.Set(PopParameter, true);
        Tween.Stop(_ImageGroup);
        Tween.Stop(Owner);
        var place = new Vector2(pPosition.X, pPosition.Y);
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        Tween.ScaleTo(
            Owner,
            Vector2.One,
            new Vector2(scale),
            new TweenParam(MoveTime, m_BurstAnimationDuration, EaseType.Spring, _ => PlayAnswer())
        );
        Tween.MoveTo(Owner, place, middle, new TweenParam(MoveTime, m_BurstAnimationDuration, EaseType.Spring));
    }

    public void PlayAnswer()
    {
        Tween.Stop(Owner);
        var channel = mAnswerClip == null ? null : SoundChannel.Play(mAnswerClip, Speech.Pool, true, Owner);
        if (channel == null)
        {
            KillAnswer();
            return;
        }
        mIsSpeaking = true;
        StartRoutine(GoOnAfter(channel));
    }

    public void KillAnswer() =>
        Tween.ScaleTo(
            Owner,
            new Vector2(pLocalScale.X, pLocalScale.Y),
            Vector2.Zero,
            new TweenParam(MoveTime, EaseType.EaseInExpo, _ =>
            {
                OnKill?.Invoke();
                pVisible = false;
                SoundChannel.StopPool("SFX_Pool");
            })
        );

    public void OnSnEvent(SoundEvent soundEvent)
    {
        if (
            soundEvent.mType is SoundEventType.STOP or SoundEventType.END or SoundEventType.END_QUEUE
            && ReferenceEquals(soundEvent.mClip, mAnswerClip)
        )
            EndAnswer();
    }

    private void Rise(float height, float margin, bool isLast = false)
    {
        var x = FindFreeWay(margin);
        var from = new Vector2(x, height);
        var top = Screen.Height + (isLast ? mHeight / 2 : mHeight);
        var time =
            Chance.Range(mMinTime, mMaxTime) * (top - height) / (top - mStartPosition.Y) * (isLast ? Leisure : 1);
        pPosition = new Vector3(from, 0);
        Tween.MoveTo(Owner, from, new Vector2(x, top), new TweenParam(time, _ => OnTweenComplete()));
        Tween.Stop(_ImageGroup);
        var side = new Vector2(_xAxisDeviation, 0);
        Tween.MoveLocalTo(
            _ImageGroup,
            -side,
            side,
            new TweenParam(Chance.Range(1, 3), -1, true, EaseType.EaseInOutSine)
        );
    }

    /// <summary>
    /// Best-candidate sampling: of several random x positions, returns the one farthest from balloons that have just started.
    /// </summary>
    private float FindFreeWay(float margin)
    {
        var width = pRectTransform!.Size.X * pParentUI!.pScaleFactor;
        var lowest = mStartPosition.Y + 1;
        var highest = mStartPosition.Y + mHeight * 2;
        var others = Owner
            .Parent!.Children.Where(other => other != Owner && other.IsActive)
            .Select(other => other.Transform.Position)
            .Where(place => place.Y > lowest && place.Y < highest)
            .ToArray();
        return Enumerable
            .Range(0, MostTries)
            .Select(_ => Chance.Range(margin, 1 - margin) * Screen.Width)
            .MaxBy(x => others.Select(other => Math.Min(MathF.Abs(other.X - x), width)).DefaultIfEmpty().Min());
    }

    private IEnumerator GoOnAfter(SoundChannel channel)
    {
        yield return Speech.End(channel);
        EndAnswer();
    }

    private void EndAnswer()
    {
        if (!mIsSpeaking)
            return;
        mIsSpeaking = false;
        Effects.Play(mAnswerSFX);
        KillAnswer();
    }
}
