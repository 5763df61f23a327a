namespace DEZidaz.Avatar;

/// <summary>
/// Moves an avatar: on foot, in water, on walls, along paths and through the air. The child's own figure takes its state from
/// <see cref="AvAvatar"/> and is steered by the inputs; all others keep their own and stand still unless somebody steps them.
/// Begin with <see cref="DoUpdate"/>, which is one tick.
/// </summary>
[Needs(typeof(Walker))]
public partial class AvatarController : SplineControl
{
    public const string AVATAR_CSM_COLLIDER_TAG = "AvatarCSMCollider";
    public const float MinHoverSpeed = Flight.MinHoverSpeed;

    private const float UnderWorld = -1000;

    /// <summary>Stands for "never on the ground yet".</summary>
    public static readonly Vector3 DEFAULT_GROUND_POS = new(0, 5000, 0);

    /// <summary>The child below which <see cref="_MainRoot"/> is looked for when that isn't set.</summary>
    public string _MainRootName;

    /// <summary>The visible body; its turn is the body's tilt.</summary>
    public Transform? _MainRoot;
    public AvatarControlMode _ControlMode;

    /// <summary>One record for each way to move that this avatar knows.</summary>
    public AvatarStateData[] _StateData;

    /// <summary>In deeper water it swims.</summary>
    public float _Height;

    /// <summary>It goes down steps of this height without falling.</summary>
    public float _GroundSnapThreshold = .6f;

    /// <summary>Is the child's own figure from its creation on.</summary>
    public bool _ActivateOnAwake;
    public Vector3 _DisplayNameOffset = new(0, 2, 0);
    public AvatarStats _Stats = new();
    public AvatarShooting? _AvatarShootingData;
    public string[] _ProjectileFiringAreas;

    /// <summary>The levels in which a jump in the air becomes a spin.</summary>
    public string[] _AvatarAttackingAreas;

    private readonly Feet mFeet;
    private readonly Errand mErrand;
    private readonly Climber mClimber;
    private readonly Swimmer mSwimmer;
    private Walker mWalker = null!;
    private AvatarProperties? mProperties;
    private AvatarState mState;
    private AvatarState mPrevState;
    private AvatarSubState mSubState;
    private AvatarStateData[]? mModifiedStateData;
    private string mGender = "";
    private Vector3 mVelocity;

    /// <summary>Kept whatever steers; null while it is free.</summary>
    private Vector3? mLockedVelocity;
    private bool mHealthInitialized;
    private float mSlopeLimit;
    private float mStepOffset;

    static AvatarController() =>
        Stage.Resetting += () =>
        {
            mAimControlMode = true;
            mForceBraking = false;
            Modifiers.Clear();
        };

    public AvatarController()
    {
        mFeet = new Feet(this);
        mErrand = new Errand(this);
        mClimber = new Climber(this, mErrand);
        mSwimmer = new Swimmer(this, mFlight);
    }

    public delegate void OnAvatarStateChanged();

    public event OnAvatarStateChanged? OnAvatarStateChange;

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

    /// <summary>How it moves now: a copy of its own, good until it moves otherwise.</summary>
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

    /// <summary>Metres a second.</summary>
    public Vector3 pVelocity
    {
        get => mVelocity;
        set => mVelocity = value;
    }

    /// <summary>Keeps the speed that it has, whatever steers.</summary>
    public bool pLockVelocity
    {
        set => mLockedVelocity = value ? mVelocity : null;
    }

    /// <summary>Degrees of this tick.</summary>
    public float pRotation { get; set; }

    public float pRotVel { get; set; }
    public bool pPlayerMounted { get; set; }
    public bool pPlayerCarrying { get; set; }
    public bool pPlayerDragging { get; set; }
    public bool pCanJump { get; private set; }
    public bool pCanRegenHealth { get; set; }
    public bool pCanGlide { get; set; } = true;
    public float pFidgetTime { get; set; }

    /// <summary>Hears of the end of a ride or walk along a path.</summary>
    public SceneObject? pEndSplineMessageObject { get; set; }
    public Walker pController => mWalker;
    public AvatarProperties? pProperties => mProperties;
    public double pLastTimeOnGround { get; set; }
    public string pCurrentAnim { get; set; } = "none";
    public Vector3 pLastPositionOnGround { get; set; } = DEFAULT_GROUND_POS;
    public Companion? pPetObject { get; set; }

    /// <summary>It hasn't been placed yet, and hangs below the world.</summary>
    public bool pIsWaiting => transform.Position.Y < UnderWorld;

    internal bool pIsPlayer => AvAvatar.IsCurrentPlayer(Owner);

    [Living]
    internal static AvatarCamera? pCamera =>
        AvAvatar.pAvatarCam == null ? null : AvAvatar.pAvatarCam.Get<AvatarCamera>();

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
        mWalker = Get<Walker>()!;
        mWalker.DetectsCollisions = false;
        mProperties = Get<AvatarProperties>();
        pState = AvatarState.NONE;
        pSubState = AvatarSubState.NORMAL;
        mSlopeLimit = mWalker.SlopeLimit;
        mStepOffset = mWalker.StepHeight;
        if (_ActivateOnAwake)
        {
            AvAvatar.pObject = Owner;
            AvAvatar.pState = AvatarState.IDLE;
        }
        if (AvatarData.pInstanceInfo.mInstance != null)
            mGender = AvatarData.GetGender() == Gender.Male ? "M" : "F";
        GetFlightSuitItems();
        // A tilted tablet doesn't steer it.
        foreach (var axis in new[] { "Horizontal", "Vertical" })
            ZVInput.pInstance.EnableInputType(axis, InputType.ACCELEROMETER, false);
        if (AvAvatar.pObject == null || pIsPlayer)
        {
            SetupModifiers();
            CreateProjectileCollider();
            CreateCSMCollider();
        }
        SetMounted(false);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        mIsBouncing = false;
        mTriggerJump = false;
        ResourceManager.LoadLevelStarted += OnLevelLoadStarted;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        ResourceManager.LoadLevelStarted -= OnLevelLoadStarted;
    }

    /// <summary>What carries it goes with the level; it doesn't, and it comes on its feet.</summary>
    private void OnLevelLoadStarted(string inLevel)
    {
        if (!pIsPlayer)
            return;
        if (pIsPlayerGliding)
            OnGlideLanding();
        if (mIsBouncing)
            StopBouncing();
        mFeet.LeaveCarrier();
    }

    /// <summary>What is carried stays behind.</summary>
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
            TakeRankHealth();
            RefreshFlyingModifiers();
            DoUpdate();
            if (mDisplayFlyingData)
                FlightGauges.Show(mFlight, mVelocity);
        }
        else if (mSubState == AvatarSubState.FLYING && _FlyingBone != null)
        {
            mOthersLean = Flight.Lean(mOthersLean, mVelocity.Y, pRotVel, Clock.Delta);
            _FlyingBone.LocalEuler = mOthersLean;
        }
    }

    /// <summary>Clips keep the body upright; here it leans over them.</summary>
    protected override void LateUpdate()
    {
        if (_MainRoot == null)
            return;
        if (mGlidePose != null)
            _MainRoot.LocalEuler = new Vector3(0, mFlight.Attitude.Z, 0);
        else if (_FlyingBone != null && (pPlayerMounted || mSubState == AvatarSubState.FLYING))
            _MainRoot.LocalRotation = _FlyingBone.LocalRotation;
    }

    public string GetUserID() => UserInfo.pInstance?.UserID ?? "";

    public AvatarData.InstanceInfo GetInstanceInfo() => AvatarData.pInstanceInfo;

    public void SetPet(Companion? inPet) => pPetObject = inPet;

    /// <summary>A copy of the record for a way to move, with all that worn items change; null if it doesn't know that way.</summary>
    public AvatarStateData? GetStateDataFromSubState(AvatarSubState inSubState) => FindStateData(inSubState)?.Clone();

    /// <summary>Starts again from the values of the template.</summary>
    public void InitializeModifiedStateData() => mModifiedStateData = [.. _StateData.Select(data => data.Clone())];

    public void SetPosition(Vector3 inPosition)
    {
        if (pIsPlayer)
            AvAvatar.SetPosition(inPosition);
        else
            transform.Position = inPosition;
    }

    public void ResetVelocity()
    {
        mVelocity = default;
        mFlight.Speed = 0;
    }

    public bool IsValidLastPositionOnGround() => pLastPositionOnGround != DEFAULT_GROUND_POS;

    public void DisableInput(bool inCancelEnable)
    {
        if (inCancelEnable)
            CancelCalls("EnableInput");
        DisableInput();
    }

    public void DisableInput() => AvAvatar.pInputEnabled = false;

    public void EnableInput() => AvAvatar.pInputEnabled = true;

    /// <summary>The working record itself.</summary>
    internal AvatarStateData? FindStateData(AvatarSubState inSubState)
    {
        if (mModifiedStateData == null)
            InitializeModifiedStateData();
        return Array.Find(mModifiedStateData!, data => data._State == inSubState);
    }

    private void TakeRankHealth()
    {
        if (mHealthInitialized || !UserRankData.pIsReady)
            return;
        mHealthInitialized = true;
        pCanRegenHealth = true;
        _Stats._MaxHealth = UserRankData.GetAttribute(UserRankData.pInstance?.RankID ?? 1, "HEALTH", 1f, true);
        _Stats._CurrentHealth = _Stats._MaxHealth;
        _Stats._CurrentAir = _Stats._MaxAir;
    }
}
