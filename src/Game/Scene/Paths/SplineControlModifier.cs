namespace DEZidaz;

/// <summary>Trigger zone on a track that makes passing objects slow down, halt and accelerate again, each for a set time.</summary>
public class SplineControlModifier : Component
{
    private const float RestAfterwards = 2;

    /// <summary>The only object that is affected; any if null.</summary>
    public SceneObject? _Object;
    public SplineControlData _Slowdown;
    public SplineControlData _Halt;
    public SplineControlData _Accelerate;

    private SplineControl? mHitSplineControl;
    private SplineControlStates mState;
    private float mTimer;
    private float mPrevSpeed;
    private float mRotationTweenTimer;
    private float mRotationTweenDuration;
    private float mAvoidReCollisionTimer;
    private Quaternion mPrevRotation = Quaternion.Identity;
    private Quaternion mDesiredRotation = Quaternion.Identity;

    // Set if a receiver has resumed the step early. The step's own data must stay as they are for the next object.
    private bool mResumed;

    protected override void OnTriggerEnter(Collider collider)
    {
        if (collider.Get<SplineControl>() is not { } mover || _Object != null && collider.Owner != _Object)
            return;
        if (mover == mHitSplineControl)
        {
            Log.Error("Error !!! Same trigger being invoked again");
            return;
        }
        mHitSplineControl = mover;
        Slowdown();
    }

    protected override void Update()
    {
        if (mHitSplineControl == null)
            return;
        if (mState == SplineControlStates.NONE)
        {
            if ((mAvoidReCollisionTimer -= Clock.Delta) <= 0)
                mHitSplineControl = null;
            return;
        }
        TurnMover(mHitSplineControl);
        if (mTimer <= 0)
            return;
        var step = GetStep();
        mTimer = Math.Max(0, mTimer - Clock.Delta);
        var held = step._PauseStep && !mResumed;
        if (mState == SplineControlStates.SLOW || mState == SplineControlStates.ACCELERATE && !held)
            mHitSplineControl.Speed = Maths.Lerp(mPrevSpeed, step._Speed, (step._Duration - mTimer) / step._Duration);
        if (mTimer == 0 && !held)
            GoOn();
    }

    public void Slowdown()
    {
        if (mHitSplineControl == null)
            return;
        mPrevSpeed = mHitSplineControl.Speed;
        Begin(SplineControlStates.SLOW, _Slowdown);
    }

    public void Halt()
    {
        if (mHitSplineControl == null)
            return;
        if (_Halt._Duration > 0)
            mHitSplineControl.Speed = 0;
        Begin(SplineControlStates.HALT, _Halt);
    }

    public void Accelerate()
    {
        if (mHitSplineControl == null)
            return;
        if (_Accelerate._Duration > 0)
            mPrevSpeed = mHitSplineControl.Speed;
        Begin(SplineControlStates.ACCELERATE, _Accelerate);
    }

    public void OnAccelerateDone()
    {
        Rest();
        if (mHitSplineControl != null)
            mHitSplineControl.Speed = _Accelerate._Speed;
    }

    /// <summary>Ends the current step. If that is held and its time isn't over yet, it ends with its time, unless forced.</summary>
    public void ResumeStep(bool isForceResume)
    {
        if (mState == SplineControlStates.NONE)
            return;
        if (isForceResume || !GetStep()._PauseStep || mTimer <= 0)
            GoOn();
        else
            mResumed = true;
    }

    private SplineControlData GetStep() =>
        mState == SplineControlStates.SLOW ? _Slowdown
        : mState == SplineControlStates.HALT ? _Halt
        : _Accelerate;

    private void GoOn()
    {
        if (mState == SplineControlStates.SLOW)
            Halt();
        else if (mState == SplineControlStates.HALT)
            Accelerate();
        else
            OnAccelerateDone();
    }

    private void Begin(SplineControlStates state, SplineControlData step)
    {
        mResumed = false;
        if (step._Duration <= 0)
        {
            if (state == SplineControlStates.ACCELERATE)
                Rest();
            else if (step._PauseStep)
                mState = state;
            else if (state == SplineControlStates.SLOW)
                Halt();
            else
                Accelerate();
            return;
        }
        mState = state;
        mTimer = step._Duration;
        mPrevRotation = mHitSplineControl!.Transform.Rotation;
        if (step._LookAtMarker != null)
            mDesiredRotation = step._LookAtMarker.Transform.Rotation;
        mRotationTweenTimer = mRotationTweenDuration = Math.Min(step._LookAtTweenDuration, step._Duration);
        if (step._Sound?._AudioClip != null)
            step._Sound.Play();
        if (step._MessageObject != null)
            step._MessageObject.Send(step._MessageFunctionName, this);
    }

    private void Rest()
    {
        mState = SplineControlStates.NONE;
        mAvoidReCollisionTimer = RestAfterwards;
    }

    private void TurnMover(SplineControl mover)
    {
        if (mRotationTweenTimer <= 0)
            return;
        // An object that halts or accelerates turns twice as fast.
        mRotationTweenTimer = Math.Max(
            0,
            mRotationTweenTimer - Clock.Delta * (mState == SplineControlStates.SLOW ? 1 : 2)
        );
        mover.Transform.Rotation = Quaternion.Slerp(
            mPrevRotation,
            mDesiredRotation,
            1 - mRotationTweenTimer / mRotationTweenDuration
        );
    }
}
