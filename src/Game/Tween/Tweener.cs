namespace DEZidaz.Tween;

/// <summary>One running tween: carries a value from one end to the other, leg by leg.</summary>
public abstract class Tweener
{
    protected float mValue;
    private Curve? mAnimationCurve;
    private CustomCurve? mCustomAnimationCurve;
    private int mLoopCount = 1;
    private int mCompletedLoopCount;
    private float mDeltaMove;
    private float mDelay;
    private float mDelayCounter;
    private bool mPingPong;
    private bool mDoInReverese;

    public delegate void AnimationCompleteEvent(Tweener tweener);

    /// <summary>A tween has finished, or its target is gone.</summary>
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
        // Without a duration it is there at once, also while time stands still.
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
