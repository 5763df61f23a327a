namespace DEZidaz.Avatar;

/// <summary>
/// Character controller for avatars: on foot, in water, on walls, along paths and through the air. The child's own avatar takes its state
/// from <see cref="AvAvatar"/> and is steered by the inputs; all others keep their own state and only move if other code calls
/// <see cref="DoUpdate"/>. Start reading there: it is one tick, and delegates to the small classes below, each of which has one task.
/// </summary>
[Needs(typeof(Walker))]
public partial class AvatarController : SplineControl
{
    public const string AVATAR_CSM_COLLIDER_TAG = "AvatarCSMCollider";
    public const float MinHoverSpeed = Flight.MinHoverSpeed;

    /// <summary>Vertical part of the normal of the steepest ground with which a rider tilts, and on which an avatar bounces.</summary>
    internal const float SteepestLean = .707f;

    private const float UnderWorld = -1000;

    /// <summary>Marks that the avatar has never been on the ground yet.</summary>
    public static readonly Vector3 DEFAULT_GROUND_POS = new(0, 5000, 0);

    public static bool mAimControlMode = true;
    public static bool mForceBraking;

    /// <summary>Name of the child object to use as <see cref="_MainRoot"/> if that isn't set.</summary>
    public string _MainRootName;

    /// <summary>Visible body; its rotation is the tilt of the avatar.</summary>
    public Transform? _MainRoot;
    public AvatarControlMode _ControlMode;

    /// <summary>Movement records, one for each medium in which this avatar can move.</summary>
    public AvatarStateData[] _StateData;
    public List<ModifierAttributes> _ModifierAttributes = [];
    public AvatarStats _Stats = new();

    /// <summary>Makes this the child's own avatar as soon as it is created.</summary>
    public bool _ActivateOnAwake;
    public Vector3 _DisplayNameOffset = new(0, 2, 0);

    /// <summary>Depth of water above which the avatar swims.</summary>
    public float _Height;

    /// <summary>Height of the steps that the avatar walks down without falling.</summary>
    public float _GroundSnapThreshold = .6f;
    public AvatarWallClimbParams _WallClimbParams = new();
    public AvatarBounceParams? _AvatarBounceParams;
    public RandomSound? _JumpTriggerSound;
    public float _ObjectDragAngleLimit = 50;
    public float _ObjectDragSnapPosLimit = .3f;

    /// <summary>Seconds after a hit for which the avatar is immune.</summary>
    public float _FireballImmuneTime = 1;
    public AvatarShooting? _AvatarShootingData;
    public string[] _ProjectileFiringAreas;

    /// <summary>Levels in which a jump in the air becomes a spin.</summary>
    public string[] _AvatarAttackingAreas;

    public Vector3 _CSMColliderMountedPosition;
    public Vector3 _CSMColliderUnmountedPosition;
    public float _CSMColliderMountedHeight = 1;
    public float _CSMColliderUnmountedHeight = 1.6f;
    public float _CSMColliderRadius = .3f;

    /// <summary>Speed below which a glider falls into the water.</summary>
    public float _FlySpeedLimitToSwim = 2;
    public Template? _WaterSplashParticle;
    public Template? _SwimParticle;
    public Template? _SwimIdleParticle;
    public Template? _WaterSkimParticle;
    public Transform? _SwimParticleBone;

    /// <summary>Bone with the attitude in the air and on a pet. The body follows it, so no clip may animate it.</summary>
    public Transform? _FlyingBone;
    public bool _NoFlyingLanding;
    public float _DefaultFlightPitch = 15;
    public float _DefaultFlightDistance = 8;
    public float _JoySensitivity = .7f;
    public float _BonusMaxSpeedWithBoost = .2f;
    public float _AccelValueWithBoost = 2;
    public float _WaterDrag = 1;

    /// <summary>Shows flight data in the developers' view.</summary>
    [NotInScene]
    public bool mDisplayFlyingData;

    public float _GlidingTakeOffSpeed = 20;
    public float _GlideTakeOffTimer = .5f;
    public float _GlideModeAutoHeight = 2;

    /// <summary>Forward tilt of a glider in degrees.</summary>
    public int _GlidingAngle = 60;

    /// <summary>Seconds after a glide for which the suit can be taken off.</summary>
    public float _RemoveButtonTimer = 10;
    public FxData[] _GlidingFxData;
    public bool _ApplyGlideFxOnDive;
    public int _FlightSuitCategoryIDs = 228;
    public string _LastEquippedFlightSuitKey = "LEFS";

    private readonly Flight mFlight = new();
    private readonly Flashing mFlashing = new();
    private readonly MovementRecords mRecords;
    private readonly TouchZones mZones;
    private readonly Health mHealth;
    private readonly Feet mFeet;
    private readonly Jumps mJumps;
    private readonly SoftGround mSoftGround;
    private readonly Errand mErrand;
    private readonly Climber mClimber;
    private readonly Swimmer mSwimmer;
    private readonly Glider mGlider;
    private readonly Flyer mFlyer;
    private readonly Rides mRides;
    private readonly Controls mControls;
    private AvatarState mState;
    private AvatarState mPrevState;
    private AvatarSubState mSubState;
    private Vector3 mVelocity;

    /// <summary>Overrides steering while set.</summary>
    private Vector3? mLockedVelocity;
    private Vector3 mPushVelocity;
    private float mPushTimer;
    private float mOriginalBonusMaxSpeedWithBoost;

    static AvatarController() =>
        Stage.Resetting += () =>
        {
            mAimControlMode = true;
            mForceBraking = false;
            MovementRecords.Modifiers.Clear();
        };

    public AvatarController()
    {
        mRecords = new MovementRecords(this, mFlight);
        mZones = new TouchZones(this);
        mHealth = new Health(this);
        mFeet = new Feet(this);
        mJumps = new Jumps(this);
        mSoftGround = new SoftGround(this, mJumps);
        mErrand = new Errand(this);
        mClimber = new Climber(this, mErrand);
        mGlider = new Glider(this, mFlight);
        mSwimmer = new Swimmer(this, mFlight, mGlider);
        mFlyer = new Flyer(this, mFlight, mGlider);
        mRides = new Rides(this, mFeet);
        mControls = new Controls(this, mClimber, mFlyer, mSoftGround);
    }

    public delegate void OnAvatarStateChanged();

    public event OnAvatarStateChanged? OnAvatarStateChange;

    /// <summary>Effect that is attached to a bone during a glide.</summary>
    [SceneRecord]
    public class FxData
    {
        public Template? _Fx;
        public Transform? _Bone;
        public Vector3 _Offset;
    }

    public AvatarState pState
    {
        get => mState;
        set
        {
            if (pIsPlayer)
            {
                AvAvatar.pState = value;
                return;
            }
            mPrevState = mState;
            mState = value;
            OnSetState();
        }
    }

    public AvatarSubState pSubState
    {
        get => mSubState;
        set
        {
            if (pIsPlayer)
            {
                AvAvatar.pSubState = value;
                return;
            }
            var previous = mSubState;
            mSubState = value;
            OnSetSubState(previous);
        }
    }

    /// <summary>Movement record in use: a copy that is valid until the medium changes.</summary>
    public AvatarStateData? pCurrentStateData { get; set; }

    public float pMaxForwardSpeed => pCurrentStateData?._MaxForwardSpeed ?? 0;

    public float pGravity
    {
        get => pCurrentStateData?._Gravity ?? 0;
        set
        {
            if (pCurrentStateData != null)
                pCurrentStateData._Gravity = value;
        }
    }

    public float pGravityMultiplier { get; set; } = 1;

    /// <summary>In meters per second.</summary>
    public Vector3 pVelocity
    {
        get => mVelocity;
        set => mVelocity = value;
    }

    /// <summary>Turn in this tick in degrees.</summary>
    public float pRotation { get; set; }

    public float pRotVel { get; set; }
    public bool pPlayerMounted { get; set; }
    public bool pPlayerCarrying { get; set; }
    public bool pPlayerDragging { get; set; }
    public bool pCanJump => mJumps.IsReady;
    public bool pCanRegenHealth { get; set; }
    public bool pCanGlide { get; set; } = true;
    public float pFidgetTime { get; set; }

    /// <summary>Receives a message at the end of a ride or a walk along a path.</summary>
    public SceneObject? pEndSplineMessageObject { get; set; }
    public Walker pController { get; private set; } = null!;
    public AvatarProperties? pProperties { get; private set; }
    public double pLastTimeOnGround { get; set; }
    public string pCurrentAnim { get; set; } = "none";
    public Vector3 pLastPositionOnGround { get; set; } = DEFAULT_GROUND_POS;
    public Companion? pPetObject { get; set; }

    /// <summary>True until the avatar has been placed: it waits below the world.</summary>
    public bool pIsWaiting => transform.Position.Y < UnderWorld;

    internal bool pIsPlayer => AvAvatar.IsCurrentPlayer(Owner);

    [Living]
    internal static AvatarCamera? pCamera =>
        AvAvatar.pAvatarCam == null ? null : AvAvatar.pAvatarCam.Get<AvatarCamera>();

    private Hands pHands => field ??= new Hands(Owner);

    protected override void OnCreate()
    {
        base.OnCreate();
        var player = AvAvatar.pObject == null ? null : AvAvatar.pObject.Get<AvatarController>();
        if (player != null && !pIsPlayer)
        {
            _ProjectileFiringAreas = player._ProjectileFiringAreas;
            _AvatarShootingData = player._AvatarShootingData;
            _AvatarBounceParams = player._AvatarBounceParams;
        }
        if (_FlyingBone == null)
        {
            Log.Error("Flying bone not set.  Adding one");
            _FlyingBone = new SceneObject("nullFlyingBone", Owner).Transform;
        }
        mOriginalBonusMaxSpeedWithBoost = _BonusMaxSpeedWithBoost;
        pController = Get<Walker>()!;
        pController.DetectsCollisions = false;
        pProperties = Get<AvatarProperties>();
        pState = AvatarState.NONE;
        pSubState = AvatarSubState.NORMAL;
        if (_ActivateOnAwake)
        {
            AvAvatar.pObject = Owner;
            AvAvatar.pState = AvatarState.IDLE;
        }
        mGlider.Suits.AskStore();
        // Tilting a tablet must not steer the avatar.
        foreach (var axis in new[] { "Horizontal", "Vertical" })
            ZVInput.pInstance.EnableInputType(axis, InputType.ACCELEROMETER, false);
        if (AvAvatar.pObject == null || pIsPlayer)
        {
            mRecords.Learn();
            mZones.MakeTarget();
            mZones.MakeHandle();
        }
        SetMounted(false);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        mSoftGround.Forget();
        mJumps.Forget();
        ResourceManager.LoadLevelStarted += OnLevelLoadStarted;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        ResourceManager.LoadLevelStarted -= OnLevelLoadStarted;
    }

    /// <summary>
    /// Called when another level is about to load. The avatar survives that, but whatever carries it doesn't, so it leaves that and stands
    /// on its feet.
    /// </summary>
    private void OnLevelLoadStarted(string inLevel)
    {
        if (!pIsPlayer)
            return;
        if (pIsPlayerGliding)
            mGlider.Land();
        if (mSoftGround.IsBouncing)
            mSoftGround.End();
        mFeet.LeaveCarrier();
    }

    /// <summary>Destroys what the avatar carries, which doesn't come along into the next scene.</summary>
    protected override void OnSceneLoaded(string name, bool added)
    {
        if (Enabled && pPlayerCarrying)
            RemoveCarriedObject(true);
    }

    protected override void Update()
    {
        if (pIsWaiting)
            return;
        if (pIsPlayer)
        {
            mHealth.TakeFromRank();
            mRecords.RefreshFlight();
            DoUpdate();
            if (mDisplayFlyingData)
                FlightGauges.Show(mFlight, mVelocity);
        }
        else if (mSubState == AvatarSubState.FLYING)
        {
            mFlyer.Lean();
        }
    }

    /// <summary>Moves the avatar by one tick. Must be called for any avatar but the child's own.</summary>
    public void DoUpdate()
    {
        if (_MainRoot == null && _MainRootName.Length > 0 && Owner.FindChild(_MainRootName) is { } root)
            _MainRoot = root.Transform;
        mHealth.Recover();
        StayInWorld();
        mFlashing.Step(Clock.Delta);
        if (pIsFrozen)
        {
            ClearSpline();
            return;
        }
        if (Rides.IsRide(mState))
        {
            Ride();
            return;
        }
        Fall();
        Steer();
        // The object that the avatar has just used may have frozen it.
        if (pIsFrozen)
            return;
        if (pIsPlayer && pCamera is { } camera)
            FaceAsCamera(camera);
        mJumps.TakeOff(isHeld: mSoftGround.IsBouncing || pPlayerDragging, isLoaded: pHands.IsCarrying);
        Move();
        SettleAfterMove();
        if (pIsFrozen)
            return;
        if (mState == AvatarState.ATTACK)
        {
            if (OnGround())
                mJumps.Recoil();
            return;
        }
        ChooseState();
        if (pIsPlayer)
            AvAvatar.mNetworkVelocity = mLockedVelocity ?? mVelocity;
        mSwimmer.ShowSplash();
        if (pIsPlayer)
            mGlider.UpdateButtons();
    }

    /// <summary>Tilts the body after the animation, whose clips keep it upright.</summary>
    protected override void LateUpdate()
    {
        if (_MainRoot == null)
            return;
        if (mGlider.IsLying)
            _MainRoot.LocalEuler = new Vector3(0, mFlight.Attitude.Z, 0);
        else if (_FlyingBone != null && (pPlayerMounted || mSubState == AvatarSubState.FLYING))
            _MainRoot.LocalRotation = _FlyingBone.LocalRotation;
    }
}
