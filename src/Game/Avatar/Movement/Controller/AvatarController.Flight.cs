namespace DEZidaz.Avatar;

/// <summary>
/// Flies on a pet, and glides on the wings of a flight suit. <see cref="Flight"/> knows how; here the stick gets to it, and what it
/// says is seen.
/// </summary>
public partial class AvatarController
{
    private const float TakeOffLift = 10;
    private const float TakeOffPush = 15;
    private const float LeapIntoGlide = 2;

    /// <summary>Metres that a flying pet sees.</summary>
    private const float Sight = 10;

    /// <summary>It sees nothing.</summary>
    private const int NoSide = 255;

    /// <summary>Metres above and below the feet within which there is ground to land on.</summary>
    private const float LandingProbe = .5f;

    public static bool mAimControlMode = true;
    public static bool mForceBraking;

    /// <summary>Carries the attitude in the air and on a pet. The body follows it; no clip may move it.</summary>
    public Transform? _FlyingBone;
    public bool _NoFlyingLanding;
    public float _DefaultFlightPitch = 15;
    public float _DefaultFlightDistance = 8;
    public float _JoySensitivity = .7f;
    public float _BonusMaxSpeedWithBoost = .2f;
    public float _AccelValueWithBoost = 2;
    public float _WaterDrag = 1;

    /// <summary>Shows developers how it flies.</summary>
    [NotInScene]
    public bool mDisplayFlyingData;

    private readonly Flight mFlight = new();
    private AvatarFlyingData? mBaseFlyingData;
    private bool mRefreshFlightData;
    private float mFlyingPositionBoost;
    private float mOriginalBonusMaxSpeedWithBoost;

    /// <summary>Of somebody else's flight, which is known only by its speed.</summary>
    private Vector3 mOthersLean;
    public delegate void PetFlyingStateChanged(FlyingState inState);

    public event PetFlyingStateChanged? OnPetFlyingStateChanged;

    /// <summary>How it flies, with all that worn items change; reading gives the working record.</summary>
    public AvatarFlyingData? pFlyingData
    {
        get => mFlight.Data;
        set
        {
            mFlight.Data = value;
            mBaseFlyingData = value?.Clone();
            mRefreshFlightData = true;
            _BonusMaxSpeedWithBoost = mOriginalBonusMaxSpeedWithBoost;
        }
    }

    /// <summary>Sinks as a glider does.</summary>
    public bool pFlyingGlidingMode
    {
        get => mFlight.IsGliding;
        set => mFlight.IsGliding = value;
    }
    public float pFlyingRoll
    {
        get => mFlight.Roll;
        set => mFlight.Roll = value;
    }
    public float pFlyingPitch
    {
        get => mFlight.Pitch;
        set => mFlight.Pitch = value;
    }
    public float pFlightSpeed
    {
        get => mFlight.Speed;
        set => mFlight.Speed = value;
    }
    public float pMaxFlightSpeed => mFlight.MaxSpeed;
    public bool pIsBraking => mFlight.IsBraking;
    public float pFlyingBoostTimer
    {
        get => mFlight.BoostLeft;
        set => mFlight.BoostLeft = value;
    }
    public float pFlyingFlapCooldownTimer
    {
        get => mFlight.FlapLeft;
        set => mFlight.FlapLeft = value;
    }
    public float pFlyTakeOffTimer
    {
        get => mFlight.TakeOffLeft;
        set => mFlight.TakeOffLeft = value;
    }

    /// <summary>Only races know positions.</summary>
    public float pFlyingPositionBoost
    {
        get => AvAvatar.pLevelState == AvatarLevelState.RACING ? mFlyingPositionBoost : 0;
        set => mFlyingPositionBoost = value;
    }
    public Transform? pFlyingRotationPivot { get; set; }

    public bool IsFlyingOrGliding() => mSubState is AvatarSubState.FLYING or AvatarSubState.GLIDING;

    public bool IsFlyingHover() => mFlight.Phase == FlyingState.Hover;

    public void SetFlyingState(FlyingState inState)
    {
        OnPetFlyingStateChanged?.Invoke(inState);
        if (inState == FlyingState.TakeOffGliding)
        {
            mForceBraking = false;
            mVelocity.Y += mWasPlayerMounted ? _GlidingTakeOffSpeed : LeapIntoGlide;
            mFlight.TakeOffGliding(mVelocity, _GlideTakeOffTimer);
            var isSeenFromNose = AvAvatar.pLevelState is AvatarLevelState.RACING or AvatarLevelState.FLIGHTSCHOOL;
            SetFlyingAvatarCamParams(null, isSeenFromNose ? _FlyingBone : null);
        }
        else if (inState == FlyingState.TakeOff)
        {
            mForceBraking = false;
            mVelocity = transform.Forward * (ZVInput.GetValue("Vertical") * TakeOffPush) + Vector3.UnitY * TakeOffLift;
            mFlight.TakeOff(mVelocity);
            SetFlyingAvatarCamParams(null, null);
        }
        mFlight.Phase = inState;
        if (pIsPlayer && Companion.pCurrent is { } pet && pet.pFlyCollider is { } collider)
            collider.Owner.Active = inState != FlyingState.Grounded;
    }

    public void SetFlyingAvatarCamParams(Transform? inTarget, Transform? inPitchBone)
    {
        if (!pIsPlayer || pCamera is not { } camera)
            return;
        camera.SetLookAt(inTarget == null ? transform : inTarget, inPitchBone, _DefaultFlightPitch);
        if (inPitchBone != null)
            camera.SetDistance(-_DefaultFlightDistance);
    }

    /// <summary>One tick in the air; the sticks go from -1 to 1.</summary>
    public void UpdateFlying(float inHorizontal, float inVertical)
    {
        mFlight.Recover(Clock.Delta);
        var phase = mFlight.Phase;
        mVelocity = mFlight.Step(ReadControls(inHorizontal, inVertical), GetNose(), mVelocity, Clock.Delta);
        if (mFlight.Phase != phase)
            SetFlyingState(mFlight.Phase);
        if (pIsPlayerGliding)
            mGlidePose?.Show(mFlight, _GlidingAngle);
        if (_FlyingBone != null)
            _FlyingBone.LocalEuler = mFlight.Attitude;
        transform.Rotate(new Vector3(0, mFlight.GetTurn(mVelocity, Clock.Delta), 0));
    }

    public void UpdateFlyingControl(float inHorizontal, float inVertical) =>
        mVelocity = mFlight.Steer(ReadControls(inHorizontal, inVertical), GetNose(), mVelocity, Clock.Delta);

    /// <summary>The camera is an ordinary one again.</summary>
    public void FlyingCleanup()
    {
        if (pIsPlayer && pCamera is { } camera)
            camera.SetLayer(AvatarCamera.CameraLayer.LAYER_AVATAR, 0);
    }

    /// <summary>Told by what the pet notices; true if the hit counted.</summary>
    public bool CheckCollision(Collider inOwn, Collider inOther)
    {
        if (mFlight.Phase != FlyingState.Normal || mFlight.Data == null)
            return false;
        if (!DidCollide(inOwn.Transform.Position, out var point, out var side))
            return false;
        var way = Vector3.Clamp(point, inOther.WorldBox.Min, inOther.WorldBox.Max) - transform.Position;
        mFlight.Hit(Maths.Angle(pHeading, way with { Y = 0 }), side, Clock.Delta);
        return true;
    }

    /// <summary>Looks ahead and to both sides: -1 for something at the left, 1 at the right, 0 straight ahead.</summary>
    public bool DidCollide(Vector3 inPosition, out Vector3 outPoint, out int outSide)
    {
        outPoint = default;
        outSide = NoSide;
        var nearest = float.PositiveInfinity;
        foreach (var side in (ReadOnlySpan<int>)[0, 1, -1])
        {
            if (!PhysicsWorld.Ray(new Ray(inPosition, transform.Forward + transform.Right * side), out var hit, Sight))
                continue;
            outSide = side;
            if (hit.Distance >= nearest)
                continue;
            nearest = hit.Distance;
            outPoint = hit.Point;
        }
        return outSide != NoSide;
    }

    /// <summary>Landing from a flight.</summary>
    public void ProcessOnLand()
    {
        if (pPlayerMounted)
            Owner.SendBelow("OnFlyLanding", Owner);
        else
            OnGlideLanding();
    }

    private Vector3 GetNose() => _FlyingBone == null ? transform.Forward : _FlyingBone.Forward;

    private FlightControls ReadControls(float sideways, float ahead)
    {
        var pet = Companion.pCurrent;
        return new FlightControls
        {
            Sideways = sideways,
            Ahead = ahead,
            Aim = Platform.IsHandheldDevice() && mAimControlMode ? _JoySensitivity : null,
            Brakes = AvAvatar.pInputEnabled && ZVInput.GetButton("WyrmlingBrake") || mForceBraking,
            HasPower = pet != null && !mForceBraking,
            Flaps = AvAvatar.pInputEnabled && ZVInput.GetButton("WingFlap"),
            Swiftness =
                pet == null || AvAvatar.pLevelState == AvatarLevelState.RACING ? 1 : pet.GetFlightSpeedModifer(),
            CatchUp = pFlyingPositionBoost,
            BoostSpeed = _BonusMaxSpeedWithBoost,
            BoostPush = _AccelValueWithBoost,
            WaterDrag = _WaterDrag,
        };
    }

    private void LandIfSlow()
    {
        var pet = Companion.pCurrent;
        if (_NoFlyingLanding || !pFlyingGlidingMode && (pet == null || mFlight.Speed >= pet.pRunSpeed))
            return;
        if (
            !Feet.FindGround(transform.Position + Vector3.UnitY * LandingProbe, 2 * LandingProbe, out var ground)
            || ground.Collider.Owner.Tag is Swimmer.WaterName or "NoLanding"
        )
            return;
        LevelFlyingBone();
        var wasGliding = mSubState == AvatarSubState.GLIDING;
        ProcessOnLand();
        if (wasGliding)
            OnGlideEnd();
    }

    private void LevelFlyingBone()
    {
        if (_FlyingBone == null)
            return;
        var euler = _FlyingBone.LocalEuler;
        if (pFlyingRotationPivot == null)
        {
            _FlyingBone.LocalEuler = new Vector3(0, euler.Y, 0);
            return;
        }
        _FlyingBone.RotateAround(pFlyingRotationPivot.Position, _FlyingBone.Right, -euler.X);
        _FlyingBone.RotateAround(pFlyingRotationPivot.Position, _FlyingBone.Forward, -euler.Z);
    }
}
