namespace DEZidaz.Pet;

/// <summary>
/// Base class of pets that accompany an avatar: follows it, teleports when too far behind, walks, swims, and can be
/// petted. Its AI, an <see cref="AIActor_Pet"/>, decides where it goes.
/// </summary>
public partial class PetBase : Character
{
    /// <summary>Distance in meters from its follow position beyond which an idle pet starts moving.</summary>
    private const float FollowDistance = .8f;
    private const float SecondsOfLook = 2.5f;

    public string _AnimNameIdle = "Idle";
    public string _AnimNameSwim = "Swim";
    public string _AnimNameRun = "Run";
    public string _AnimNameSleep = "Sleep";
    public string _AnimNameWalk = "Walk";

    /// <summary>Current idle animation, on land or in water.</summary>
    public string _IdleAnimName;
    public float _IdleAnimSpeed = 1;

    /// <summary>If false, the pet stays where it is.</summary>
    public bool _FollowAvatar = true;
    public bool _FollowFront;

    /// <summary>Step in degrees between the positions that are tried around the avatar.</summary>
    public float _AvatarDistanceCheckInterval = 5;

    /// <summary>Unused: the last entry of <see cref="_PetFollowArray"/> sets the threshold.</summary>
    public float _TeleportToAvatarDistanceThreshold = 20;
    public float _MaxHeightDiffWithAvatar = 1.5f;

    /// <summary>Start angles for the search, in degrees from the avatar's heading.</summary>
    public float _StartOffsetFront;
    public float _StartOffsetRear = 100;
    public float _FollowFrontDistance = 2.5f;
    public float _FollowRearDistance = 1.5f;

    /// <summary>Seconds to blend from one follow speed to the next.</summary>
    public float _TweenTime = 1;
    public PetFollowArray[] _PetFollowArray;
    public float _UpdateAvatarTargetPositionDelayRate = .2f;

    /// <summary>Squared distance that the avatar must have moved before the follow position is updated.</summary>
    public float _AvatarTargetPositionDistanceOffset = .1f;

    /// <summary>Minimum depth for swimming, in meters; in shallower water the pet walks.</summary>
    public float _WadingDepth = .12f;

    /// <summary>Size of the body for pathfinding, in meters.</summary>
    public float _BodyRadius = .16f;
    public float _BodyHeight = .5f;

    /// <summary>Minimum speed of height changes in the air, in meters per second.</summary>
    public float _HeightTweenSpeed = 1.5f;

    /// <summary>Extra angle in degrees for the next pet, if several follow the same avatar.</summary>
    public static float pAvatarOffSetOffSetNow;

    /// <summary>Set when a movement ends and cleared when one begins; others may clear it as well.</summary>
    [NotInScene]
    public bool _MoveToDone;

    /// <summary>True if the pet should join its avatar as soon as there is a camera.</summary>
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

    /// <summary>Requested change of height; stored for other classes to read.</summary>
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

    /// <summary>The pet's AI; null for a pet that is controlled from outside.</summary>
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

    /// <summary>The water that the pet swims in; null on land.</summary>
    [Living]
    public SceneObject? pWaterObject
    {
        get => mWaterObject.OrNull();
        set => mWaterObject = value;
    }

    /// <summary>The follow position beside the avatar.</summary>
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

    /// <summary>Initializes the pet with a number of slots for petting parts.</summary>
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

    /// <summary>Position of the head; for an egg, which has none, that of its root.</summary>
    public Vector3 GetHeadPosition() =>
        pHeadBonesLookAtData is [var head, ..] ? head.mHeadBone.Position : transform.Position;

    // Default behavior for a pet without a running AI. The AI calls the same methods from its behavior tree.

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
        if (Vector3.Distance(mAvatarTarget.Position with { Y = 0 }, transform.Position with { Y = 0 }) > FollowDistance)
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

    // Turns the pet into the avatar's direction, unless something else is turning it.
    private void FaceAsAvatar()
    {
        if (mTurnAfterStep is not { } last || last == transform.Rotation)
            TurnInto(mAvatar!.Forward);
        mTurnAfterStep = transform.Rotation;
    }
}
