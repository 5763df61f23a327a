namespace ZVQMiniGames.Recognition.Letters;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// A balloon with an answer. It rises again and again; tapped, it bursts, and what it carried comes to the middle, says its name and
/// goes.
/// </summary>
public class AnswerWidget : UIButton
{
    private const string PopParameter = "Pop";
    private const float MoveTime = 1;
    private const float SwellTime = .4f;
    private const int MostTries = 20;

    /// <summary>So much longer takes the last one, which is hard to catch when it flies alone.</summary>
    private const float Leisure = 1.7f;

    /// <summary>Part of the width that stays free on each side. One that comes again keeps to the middle, where a hand can point at it.</summary>
    private const float Margin = .2f;
    private const float MarginAgain = .3f;

    public float _AnswerTweenScaleMultiplier;

    /// <summary>Units to each side.</summary>
    public float _xAxisDeviation = 24;

    /// <summary>What sways; its state machine shows how the skin bursts.</summary>
    public SceneObject _ImageGroup;

    /// <summary>Seconds for the skin to burst.</summary>
    public float m_BurstAnimationDuration = .5f;

    private float mMinTime;
    private float mMaxTime;
    private SoundClip? mAnswerClip;
    private SoundClip? mAnswerSFX;
    private Vector3 mStartPosition;
    private float mHeight;
    private bool mIsSpeaking;

    /// <summary>It has burst, and all of it is gone.</summary>
    public event Action? OnKill;

    public bool pPopped { get; private set; }

    public bool pPaused
    {
        set
        {
            Tween.Pause(Owner, value);
            pState = value ? WidgetState.NOT_INTERACTIVE : WidgetState.INTERACTIVE;
        }
    }

    protected override void Start()
    {
        base.Start();
        mHeight = pRectTransform!.Size.Y * pParentUI!.pScaleFactor;
        mStartPosition = pPosition;
    }

    /// <summary>As new, for another question.</summary>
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

    /// <summary>Seconds for a way across the screen.</summary>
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

    /// <summary>The last one swells where it is seen, so that the sky isn't empty for long.</summary>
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

    /// <summary>Only the first time.</summary>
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

    /// <summary>Anywhere, but as far as can be from those that have just risen.</summary>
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
