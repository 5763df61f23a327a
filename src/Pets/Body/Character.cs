namespace DEZidaz.Pet;

/// <summary>
/// Animated character: idles and fidgets, walks or flies to objects, performs actions with them, has moods, and turns
/// its head toward a target. Each clip is a state of its animator and may have a sound.
/// </summary>
public partial class Character : Companion
{
    /// <summary>Animator parameter for the movement speed, from 0 (standing) to 1 (fastest run).</summary>
    internal const string SpeedParameter = "fSpeed";

    private const float FirstFidget = 10;

    public string _Name;

    /// <summary>Seconds of idling between two fidget animations.</summary>
    public float _FidgetTime = FirstFidget;

    /// <summary>Maps clip names to sounds.</summary>
    public SFXMap[] _SoundMapper;

    /// <summary>
    /// Minimum cosine between the body's heading and the direction to the look-at target; the head doesn't follow
    /// targets further behind.
    /// </summary>
    public float _MaxAngle = .1f;

    /// <summary>Speed factor of smooth head turns.</summary>
    public float _HeadRotateSpeed = 2;

    public bool _CanFly;

    /// <summary>In meters per second.</summary>
    public float _WalkSpeed = 2;
    public float _RunSpeed = 5;
    public float _FlySpeed = 5;
    public float _TakeOffSpeed = 2;
    public float _FlyHeight = 2;
    public float _JumpHeight = .5f;
    public float _MaxFlySpeed = 40;

    /// <summary>Speeds up with the distance to the target.</summary>
    public bool _VarSpeed;
    public float _VarMinDist = 3.2f;
    public float _MaxRunSpeed = 20;

    /// <summary>Seconds between two checks whether the target has moved.</summary>
    public float _MovePathUpdateTimerInt = .5f;

    /// <summary>Ignores height differences on the ground.</summary>
    public bool _Move2D = true;
    public float _MoveEndRange = .3f;
    public bool _Hover;
    public float _HoverHeight = 1.5f;

    /// <summary>Camera that the character looks at while idle, and through which touches are raycast.</summary>
    [NotInScene]
    public Camera? mCamera;

    [NotInScene]
    public Character_State mState;

    [NotInScene]
    public bool mFidgetOn = true;

    [NotInScene]
    public float mFidgetTimer = FirstFidget;

    /// <summary>Current action, and below the object that it is done with.</summary>
    [NotInScene]
    public Character_Action mAction = Character_Action.noAction;

    [NotInScene]
    public Transform? mActionObject;

    /// <summary>Mood flags of <see cref="Character_Mood"/>.</summary>
    [NotInScene]
    public int mMood;

    /// <summary>Name of the clip that was started last.</summary>
    [NotInScene]
    public string mLastAnimName = "";

    [NotInScene]
    public int mNumLoops;

    [NotInScene]
    public string mIdleAnimName = "";

    [NotInScene]
    public Transform? mMoveToTransform;

    [NotInScene]
    public Vector3 mMoveFromPosition;

    [NotInScene]
    public Vector3 mMoveToPosition;

    [NotInScene]
    public float mMovePathUpdateTimer = .5f;

    /// <summary>Aligns position and rotation with the target on arrival.</summary>
    [NotInScene]
    public bool mEndAlign = true;

    [NotInScene]
    public float mOldSpeed;

    /// <summary>Speed override; 0 for the default speed.</summary>
    [NotInScene]
    public float mMoveSpeed;

    private ZVAnimator? mAnimator;
    private SoundSource? mAudio;

    private Gaze pGaze => field ??= new(this);
    private PetFlight pFlight => field ??= new(this);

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

    /// <summary>
    /// Runs after the animation has posed the bones, so that the head's look-at rotation overrides it.
    /// </summary>
    protected override void LateUpdate()
    {
        base.LateUpdate();
        foreach (var bone in pGaze.Heads)
            UpdateHeadBone(bone);
    }

    public virtual void Initialize(Camera? inCamera)
    {
        mCamera = inCamera;
        SetState(Character_State.idle);
    }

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
                PlayFlyAnimation(pFlight.Stage);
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

    /// <summary>Starts an action. The caller then plays its clip, and the action ends with the clip.</summary>
    public virtual void DoAction(Transform? inObject, Character_Action inAction)
    {
        mActionObject = inObject;
        SetLookAtObject(null, true, default);
        SetState(Character_State.action);
        mAction = inAction;
    }

    public virtual void DoEat(Transform? inObject) => DoAction(inObject, Character_Action.eat);

    /// <summary>Called when an action ends; inEnded is false if it was interrupted.</summary>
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

    /// <summary>Called every tick while idle.</summary>
    public virtual void UpdateAI() { }

    public virtual void DebugOutput() { }

    public bool IsAnimationPlaying(string inName) => pAnimator is { } animator && animator.IsPlaying(inName);

    public virtual void PlayAnim(string inName) => PlayAnim(inName, 0, 1, 1);

    /// <summary>inSpeed and inLayer have no effect: the animator state defines them.</summary>
    public virtual void PlayAnim(string inName, int inNumLoops, float inSpeed, int inLayer)
    {
        if (pAnimator is not { } animator)
            return;
        if (!animator.HasState(0, inName))
        {
            Log.Warn($"Anim [{inName}] doesn't exist on {Name}");
            return;
        }
        animator.Play(inName, 0);
        mLastAnimName = inName;
        mNumLoops = inNumLoops;
        if (_SoundMapper.Length > 0)
            PlayAnimSFX(inName, inNumLoops != 0);
    }

    public virtual void PlayAnimSFX(string inName, bool inLooping)
    {
        if (mAudio == null)
            mAudio = Get<SoundSource>();
        if (mAudio == null)
            return;
        if (Array.Find(_SoundMapper, sound => sound._AnimName == inName)?.Load(OnSFXResLoadingEvent) is not { } clip)
        {
            mAudio.Stop();
            return;
        }
        mAudio.Clip = clip;
        mAudio.Loop = inLooping;
        mAudio.Mute = SoundChannel.pTurnOffSoundGroup;
        mAudio.Play();
    }

    public void OnSFXResLoadingEvent(string inURL) => Log.Error("SFX load failed : " + inURL);

    /// <summary>Counts down the remaining loops; doesn't stop the clip.</summary>
    public void CheckAnimLoop()
    {
        if (mNumLoops > 0 && pAnimator is { } animator)
            mNumLoops -= animator.LoopCount(mLastAnimName);
    }

    public virtual string GetIdleAnimationName() => "Idle";

    public virtual string GetHoverIdleAnimationName() => GetFlutterAnim();

    public virtual bool IsAnimIdle(string inName, out bool outLookAtCamera)
    {
        outLookAtCamera = true;
        return inName == "Idle";
    }

    public virtual void PlayIdleAnimation()
    {
        mIdleAnimName = _CanFly && _Hover ? GetHoverIdleAnimationName() : GetIdleAnimationName();
        PlayAnim(mIdleAnimName, -1, 1, 0);
    }

    /// <summary>Sets the animator's speed parameter, which blends between walking and running.</summary>
    public virtual void PlayMoveAnimation()
    {
        if (pAnimator is { } animator)
            animator.SetFloat(SpeedParameter, (mMoveSpeed > 0 ? mMoveSpeed : _WalkSpeed) / _MaxRunSpeed);
    }

    public virtual string GetFlutterAnim() => "Flutter02";

    public virtual string GetFlyAnim() => "Fly";

    public virtual void PlayFlyAnimation(Character_FlyStage inStage)
    {
        if (inStage == Character_FlyStage.jump)
            PlayAnim("Jump", 0, 1, 0);
        else if (inStage == Character_FlyStage.fly)
            PlayAnim(GetFlyAnim(), -1, 1, 0);
        else if (inStage is Character_FlyStage.flutter or Character_FlyStage.landing)
            PlayAnim(GetFlutterAnim(), -1, 1, 0);
    }

    public List<LookAtHeadBoneData> pHeadBonesLookAtData => pGaze.Heads;

    public LookAtHeadBoneData SetHeadBone(Transform inBone) => pGaze.Add(inBone);

    /// <summary>Adds a head bone by its path below this object.</summary>
    public LookAtHeadBoneData? SetHeadBone(string inPath) =>
        SetFoundHeadBone(Owner.FindChild(inPath) is { } bone ? bone.Transform : null);

    /// <summary>Adds a head bone by name, anywhere below this object.</summary>
    public virtual LookAtHeadBoneData? SetHeadBoneFind(string inName) => SetFoundHeadBone(FindBoneTransform(inName));

    public virtual void StopLookAtObject() => pGaze.End();

    /// <summary>Makes the head follow an object; null stops it.</summary>
    public virtual void SetLookAtObject(Transform? inObject, bool inTween, Vector3 inOffset) =>
        pGaze.Follow(inObject, inTween, inOffset);

    public virtual void SetLookAt(Vector3 inPosition, bool inTween) => pGaze.Fix(inPosition, inTween);

    public virtual void UpdateHeadBone(LookAtHeadBoneData inBone) => pGaze.Turn(inBone);

    public virtual void SetHeadBoneLookAt(LookAtHeadBoneData? inBone, Vector3 inPosition, Vector3 inUp)
    {
        if (inBone is { mHeadBone: var bone } && bone != null)
            bone.LookAt(inPosition, inUp);
    }

    /// <summary>Called when the head has returned to its rest pose.</summary>
    public virtual void TweenOutDone() { }

    public virtual int GetMoodValue() => mMood;

    public virtual bool HasMood(int inMood, Character_Mood inAsked) => (inMood & (int)inAsked) != 0;

    public virtual bool HasMood(Character_Mood inAsked) => HasMood(mMood, inAsked);

    public virtual string GetMoodString(int inMood) =>
        string.Concat(PetFeelings.Told.Where(mood => HasMood(inMood, mood)).Select(mood => $"{mood} "));

    public virtual void SetMood(Character_Mood inMood, bool inOn) => mMood = PetFeelings.Change(mMood, inMood, inOn);

    public Transform? FindBoneTransform(string inName) => Utilities.FindChildTransform(Owner, inName);

    public void AttachObject(Transform inBone, SceneObject inObject, Vector3 inOffset, float inScale)
    {
        inObject.SetParent(inBone.Owner);
        inObject.Transform.LocalScale = new Vector3(inScale);
        inObject.Transform.LocalPosition = inOffset;
        inObject.Transform.LocalRotation = Quaternion.Identity;
    }

    public void SetBoneScale0(string inName, Vector3 inScale) => SetScale(FindBoneTransform(inName), inName, inScale);

    /// <summary>Starts or stops the particle system on a bone.</summary>
    public void SetEmitter(string inName, bool inOn)
    {
        if (FindBoneTransform(inName) is not { } bone || bone.Get<Particles>() is not { } particles)
            return;
        if (inOn)
            particles.Play();
        else
            particles.Stop();
    }

    private LookAtHeadBoneData? SetFoundHeadBone(Transform? bone)
    {
        if (bone != null)
            return SetHeadBone(bone);
        Log.Error("Wyrmling head bone not found.");
        return null;
    }

    private void SetScale(Transform? bone, string name, Vector3 scale)
    {
        if (bone == null)
            Log.Error($"{Name} Bone not found {name}");
        else
            bone.LocalScale = scale;
    }
}
