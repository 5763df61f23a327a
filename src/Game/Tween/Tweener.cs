namespace DEZidaz.Tween;

/// <summary>
/// Base class of running tweens: advances the progress from 0 to 1, run by run, and has subclasses apply the eased value.
/// </summary>
public abstract class Tweener
{
    protected float mValue;
    private Curve? mAnimationCurve;
    private CustomCurve? mCustomAnimationCurve;
    private int mLoopCount = 1;
    private int mCompletedLoopCount;

    /// <summary>Progress per second; infinite for a tween without a duration.</summary>
    private float mDeltaMove;
    private float mDelay;
    private float mDelayCounter;
    private bool mPingPong;
    private bool mDoInReverese;

    public delegate void AnimationCompleteEvent(Tweener tweener);

    /// <summary>Raised when a tween has finished, or its target has been destroyed.</summary>
    public static event AnimationCompleteEvent? pOnAnimationCompleted;

    static Tweener() => Stage.Resetting += () => pOnAnimationCompleted = null;

    public OnAnimationCompleteCallback? pOnAnimationCompleteCallback { get; private set; }

    public SceneObject pTweenObject { get; protected set; } = null!;

    public TweenState pState { get; set; }

    public void SetData(
        float deltaMove,
        float delay,
        int loopCount,
        bool pingPong,
        bool useAnimationCurve,
        Curve? animationCurve,
        CustomCurve? customAnimationCurve,
        OnAnimationCompleteCallback? onAnimationCompleteCallback
    )
    {
        mDeltaMove = deltaMove;
        mDelay = delay;
        mLoopCount = loopCount == 0 ? 1 : loopCount;
        mPingPong = pingPong;
        mAnimationCurve = useAnimationCurve ? animationCurve : null;
        mCustomAnimationCurve = customAnimationCurve;
        pOnAnimationCompleteCallback = onAnimationCompleteCallback;
        pState = TweenState.RUNNING;
    }

    public void DoUpdate()
    {
        if (pTweenObject == null)
        {
            pOnAnimationCompleted?.Invoke(this);
            return;
        }
        if (pState is TweenState.PAUSE or TweenState.DONE)
            return;
        if (mDelayCounter < mDelay)
        {
            mDelayCounter += Clock.Delta;
            return;
        }
        // A tween without a duration jumps to its end, even while the game time is stopped.
        mValue = float.IsFinite(mDeltaMove) ? Maths.MoveTowards(mValue, 1, Clock.Delta * mDeltaMove) : 1;
        var eased = mAnimationCurve?.At(mValue) ?? mCustomAnimationCurve?.Invoke(0, 1, mValue) ?? mValue;
        if (mDoInReverese)
            DoAnimReverse(eased);
        else
            DoAnim(eased);
        if (mValue >= 1)
            EndLeg();
    }

    protected abstract void DoAnim(float val);

    protected abstract void DoAnimReverse(float val);

    private void EndLeg()
    {
        mDoInReverese ^= mPingPong;
        if (++mCompletedLoopCount == mLoopCount * (mPingPong ? 2 : 1))
        {
            pState = TweenState.DONE;
            pOnAnimationCompleted?.Invoke(this);
            pOnAnimationCompleteCallback?.Invoke(null);
        }
        mValue = 0;
    }
}
