namespace DEZidaz.Pet;

/// <summary>
/// An animated body: idles and fidgets, moves to things on the ground or through the air, does something with them, shows moods
/// and turns its head to what it looks at. Each clip is a state of its state machine and may have a sound.
/// </summary>
public partial class Character : Companion
{
    private const float FirstFidget = 10;

    public string _Name;

    /// <summary>Seconds of idling between two fidgets.</summary>
    public float _FidgetTime = FirstFidget;

    /// <summary>The camera that it looks at while it idles, and through which it is touched.</summary>
    [NotInScene]
    public Camera? mCamera;

    [NotInScene]
    public Character_State mState;

    [NotInScene]
    public bool mFidgetOn = true;

    [NotInScene]
    public float mFidgetTimer = FirstFidget;

    /// <summary>What it is doing, and with what.</summary>
    [NotInScene]
    public Character_Action mAction = Character_Action.noAction;

    [NotInScene]
    public Transform? mActionObject;

    private ZVAnimator? mAnimator;
    private SoundSource? mAudio;

    [Living]
    public ZVAnimator? pAnimator
    {
        get
        {
            if (mAnimator == null)
                mAnimator = Get<ZVAnimator>();
            return mAnimator.OrNull();
        }
    }

    protected override void Update()
    {
        base.Update();
        DebugOutput();
        if (mState == Character_State.action)
        {
            RepeatAction();
        }
        else if (mState == Character_State.move)
        {
            UpdateMoveToPosition();
        }
        else if (mState == Character_State.idle)
        {
            UpdateAI();
            RepeatIdle();
        }
    }

    /// <summary>Clips have moved the bones by now; the head turns over them.</summary>
    protected override void LateUpdate()
    {
        base.LateUpdate();
        foreach (var bone in mHeadBonesLookAtData)
            UpdateHeadBone(bone);
    }

    public virtual void Initialize(Camera? inCamera)
    {
        mCamera = inCamera;
        SetState(Character_State.idle);
    }

    public void SetName(string inName) => _Name = inName;

    public string GetName() => _Name;

    public Camera? GetCamera() => mCamera;

    public void SetCamera(Camera? inCamera) => mCamera = inCamera;

    public Character_State GetState() => mState;

    public void SetPosition(Vector3 inPosition) => transform.Position = inPosition;

    public virtual void SetState(Character_State inState)
    {
        if (inState != Character_State.petting && mLastAnimName.Length > 0 && !IsAnimIdle(mLastAnimName, out _))
            mNumLoops = 0;
        var previous = mState;
        if (inState != Character_State.move && previous == Character_State.move)
            MoveToDone(null);
        mState = inState;
        if (inState == Character_State.move)
        {
            if (previous != Character_State.move && pIsFlying)
                PlayFlyAnimation(mFlyStage);
            else
                PlayMoveAnimation();
        }
        else if (inState == Character_State.idle)
        {
            PlayIdleAnimation();
            ResetFidgetTimer();
        }
        if (previous != Character_State.action || mAction == Character_Action.noAction)
            return;
        var interrupted = mAction;
        mAction = Character_Action.noAction;
        ActionDone(interrupted, false, mActionObject);
    }

    /// <summary>Begins an action. The caller starts its clip afterwards, and the action ends with that.</summary>
    public virtual void DoAction(Transform? inObject, Character_Action inAction)
    {
        mActionObject = inObject;
        SetLookAtObject(null, true, default);
        SetState(Character_State.action);
        mAction = inAction;
    }

    public virtual void DoEat(Transform? inObject) => DoAction(inObject, Character_Action.eat);

    /// <summary>Ended, or interrupted by something else.</summary>
    public virtual void ActionDone(Character_Action inAction, bool inEnded, Transform? inObject) { }

    public virtual void RepeatAction()
    {
        CheckAnimLoop();
        if (IsAnimationPlaying(mLastAnimName))
            return;
        var done = mAction;
        mAction = Character_Action.noAction;
        SetState(Character_State.idle);
        var thing = mActionObject;
        mActionObject = null;
        ActionDone(done, true, thing);
    }

    public void SetFidgetOnOff(bool inOn)
    {
        mFidgetOn = inOn;
        ResetFidgetTimer();
    }

    public void ResetFidgetTimer() => mFidgetTimer = _FidgetTime;

    public virtual void RepeatIdle()
    {
        if (!IsAnimIdle(mLastAnimName, out var looksAtCamera))
        {
            CheckAnimLoop();
            if (IsAnimationPlaying(mLastAnimName))
                return;
            var previous = mLastAnimName;
            mLastAnimName = mIdleAnimName;
            ReturnToIdle(previous);
            return;
        }
        if (looksAtCamera && mCamera != null)
            SetLookAtObject(mCamera.Transform, true, default);
        if (!mFidgetOn || (mFidgetTimer -= Clock.Delta) > 0)
            return;
        ResetFidgetTimer();
        DoFidget();
    }

    public virtual void ReturnToIdle(string inPreviousName) => PlayIdleAnimation();

    public virtual void DoFidget() { }

    /// <summary>Runs in every tick of idling.</summary>
    public virtual void UpdateAI() { }

    public virtual void DebugOutput() { }
}
