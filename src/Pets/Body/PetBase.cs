namespace DEZidaz.Pet;

/// <summary>
/// A pet beside an avatar: keeps near it, catches up or is fetched when it falls behind, walks on the ground, swims, and can be
/// stroked. Its mind, an <see cref="AIActor_Pet"/>, says where it goes.
/// </summary>
public partial class PetBase : Character
{
    /// <summary>Metres that the place beside its avatar may move away before it follows.</summary>
    private const float Patience = .8f;
    private const float SecondsOfLook = 2.5f;

    public string _AnimNameIdle = "Idle";
    public string _AnimNameSwim = "Swim";
    public string _AnimNameRun = "Run";
    public string _AnimNameSleep = "Sleep";
    public string _AnimNameWalk = "Walk";

    /// <summary>How it idles now, on land or in water.</summary>
    public string _IdleAnimName;
    public float _IdleAnimSpeed = 1;

    /// <summary>Otherwise it stays where it is.</summary>
    public bool _FollowAvatar = true;
    public bool _FollowFront;

    /// <summary>Degrees between two places that are tried round the avatar.</summary>
    public float _AvatarDistanceCheckInterval = 5;

    /// <summary>Kept, without effect: the last of <see cref="_PetFollowArray"/> counts.</summary>
    public float _TeleportToAvatarDistanceThreshold = 20;
    public float _MaxHeightDiffWithAvatar = 1.5f;

    /// <summary>Degrees from the avatar's heading.</summary>
    public float _StartOffsetFront;
    public float _StartOffsetRear = 100;
    public float _FollowFrontDistance = 2.5f;
    public float _FollowRearDistance = 1.5f;

    /// <summary>Seconds in which it changes its speed.</summary>
    public float _TweenTime = 1;
    public PetFollowArray[] _PetFollowArray;
    public float _UpdateAvatarTargetPositionDelayRate = .2f;

    /// <summary>Squared metres that the avatar must have gone before the place beside it moves, too.</summary>
    public float _AvatarTargetPositionDistanceOffset = .1f;

    /// <summary>In shallower water it walks.</summary>
    public float _WadingDepth = .12f;

    /// <summary>Room that it needs where it walks.</summary>
    public float _BodyRadius = .16f;
    public float _BodyHeight = .5f;

    /// <summary>Metres a second of a change of height in the air, at least.</summary>
    public float _HeightTweenSpeed = 1.5f;

    /// <summary>Degrees that the next pet stands further round, where several follow.</summary>
    public static float pAvatarOffSetOffSetNow;

    /// <summary>Set at the end of a move, cleared at the beginning; others may clear it, too.</summary>
    [NotInScene]
    public bool _MoveToDone;

    /// <summary>It shall come as soon as the avatar's camera is there.</summary>
    [NotInScene]
    public bool mMoveToAvatarPostponed;

    [NotInScene]
    public float mAvatarOffsetSign = 1;

    [NotInScene]
    public float mAvatarOffsetOffset;

    [NotInScene]
    public float mPrevHeight;

    [NotInScene]
    public Vector3 mCurrentGroundNormal = Vector3.UnitY;

    /// <summary>A change of height that was asked for; kept for whoever looks.</summary>
    [NotInScene]
    public float mMoveToTimer;

    [NotInScene]
    public float mMoveToHeight;

    [NotInScene]
    public float mMoveFromHeight;

    [NotInScene]
    public SceneObject? mWaterObject;

    private readonly List<PointerHit> mTouched = [];
    private Quaternion? mTurnAfterStep;
    private double mLookUntil;

    static PetBase() => Stage.Resetting += () => pAvatarOffSetOffSetNow = 0;

    /// <summary>Its mind; null for a pet that is moved by others.</summary>
    [Living]
    public AIActor_Pet? pAIActor
    {
        get => field.OrNull();
        private set;
    }

    [Living]
    public NavigationAgent? pNavMeshAgent
    {
        get => field.OrNull();
        private set;
    }

    [Living]
    public AvatarController? pAvatarController
    {
        get => field.OrNull();
        set;
    }

    /// <summary>The water that it swims in; null on land.</summary>
    [Living]
    public SceneObject? pWaterObject
    {
        get => mWaterObject.OrNull();
        set => mWaterObject = value;
    }

    /// <summary>The place beside the avatar that it runs to.</summary>
    public Transform? mAvatarTarget => pHeel.Goal;

    internal Heel pHeel => field ??= new(this);
    private SoftStep pStep => field ??= new(this);

    protected override void OnCreate()
    {
        base.OnCreate();
        pAIActor = Get<AIActor_Pet>();
        pNavMeshAgent = Get<NavigationAgent>();
        if (pNavMeshAgent != null)
            return;
        pNavMeshAgent = Owner.Add<NavigationAgent>();
        pNavMeshAgent.Enabled = false;
    }

    protected override void Update()
    {
        pStep.Stand();
        base.Update();
        if (mCanBePetted)
        {
            if (mState == Character_State.petting)
                UpdatePetting();
            else if (mState == Character_State.idle)
                CheckPetting();
        }
        pHeel.ChangeSpeed();
        if (mMoveToAvatarPostponed && (AvAvatar.pAvatarCam != null || Camera.Main is not null))
            MoveToAvatar();
        pHeel.Refresh();
        pStep.Show();
    }

    protected override void LateUpdate()
    {
        pStep.Show();
        base.LateUpdate();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        pStep.Stand();
        pHeel.End();
    }

    /// <summary>With room for a number of places where it can be stroked.</summary>
    public virtual void Initialize(Camera? inCamera, int inNumPettingBones)
    {
        Initialize(inCamera);
        mAvatarOffsetOffset = pAvatarOffSetOffSetNow;
        if (inNumPettingBones > 0)
            mPettingBones = new SceneObject?[inNumPettingBones];
        if (_PetFollowArray.Length == 0)
            _PetFollowArray = PetFollowArray.Usual;
    }

    public override void SetState(Character_State inState)
    {
        if (inState != Character_State.petting)
            mNumLoops = 0;
        if (inState == Character_State.idle)
            EnablePetting(true);
        else if (inState is Character_State.move or Character_State.action)
            EnablePetting(false);
        base.SetState(inState);
    }

    public override string GetIdleAnimationName() => _IdleAnimName;

    public override bool IsAnimIdle(string inName, out bool outLookAtCamera)
    {
        outLookAtCamera = false;
        return inName == GetIdleAnimationName();
    }

    public void SetAIDisabled(bool inDisable)
    {
        if (pAIActor is { } actor)
            actor.Enabled = !inDisable;
        if (inDisable && pNavMeshAgent is { } agent)
            agent.Enabled = false;
    }

    /// <summary>An egg has none: then where it stands.</summary>
    public Vector3 GetHeadPosition() =>
        pHeadBonesLookAtData is [var head, ..] ? head.mHeadBone.Position : transform.Position;

    // Its habits. Its mind calls on them, if it has one.

    public override void UpdateAI()
    {
        if (pAIActor is { IsActive: true, pIsAtWork: true })
            return;
        LookAtTap();
        KeepBeside();
    }

    public void KeepBeside()
    {
        if (!FollowingAvatar() || mAvatarTarget == null)
            return;
        if (Vector3.Distance(mAvatarTarget.Position with { Y = 0 }, transform.Position with { Y = 0 }) > Patience)
            DoMoveTo(mAvatarTarget, false, false);
        else
            FaceAsAvatar();
    }

    public void LookAtTap()
    {
        if (ZVInput.GetMouseButtonDown(0) && mCamera != null && UI._GlobalExclusiveUI == null)
        {
            var pointer = ZVInput.mousePosition.AsVector2();
            Pointers.HitAll(pointer, mTouched);
            if (
                !mTouched.Exists(touched => touched.Object.Rect != null)
                && PhysicsWorld.Ray(mCamera.ScreenRay(pointer), out var hit)
                && !hit.Collider.Owner.IsBelow(Owner)
            )
            {
                SetLookAt(hit.Point, true);
                mLookUntil = Clock.Game + SecondsOfLook;
            }
        }
        if (mLookUntil == 0 || Clock.Game < mLookUntil)
            return;
        mLookUntil = 0;
        SetLookAtObject(null, true, default);
    }

    // Unless somebody else turns it.
    private void FaceAsAvatar()
    {
        if (mTurnAfterStep is not { } last || last == transform.Rotation)
            TurnInto(mAvatar!.Forward);
        mTurnAfterStep = transform.Rotation;
    }
}
