namespace DEZidaz.Avatar;

/// <summary>Flies along its nose: stick, gravity, wings and brakes change the speed. Roll and pitch are fractions of a full turn.</summary>
public partial class AvatarController
{
    private const float FullTurn = 360;
    private const float TakeOffTime = .5f;
    private const float TakeOffLift = 10;
    private const float TakeOffPush = 15;
    private const float SpeedPerVelocity = 1.2f;
    private const float FastestTurner = 120;

    public static bool mAimControlMode = true;
    public static bool mForceBraking;

    /// <summary>Carries the attitude in the air and on a pet. The body follows it; no clip may move it.</summary>
    public Transform? _FlyingBone;
    public bool _NoFlyingLanding;
    public float _DefaultFlightPitch = 15;
    public float _DefaultFlightDistance = 8;
    public float _GlidingTakeOffSpeed = 20;
    public float _GlideTakeOffTimer = .5f;
    public float _JoySensitivity = .7f;
    public float _BonusMaxSpeedWithBoost = .2f;
    public float _AccelValueWithBoost = 2;
    public float _WaterDrag = 1;

    /// <summary>Shows developers how it flies.</summary>
    [NotInScene]
    public bool mDisplayFlyingData;

    private AvatarFlyingData? mBaseFlyingData;
    private AvatarFlyingData? mFlyingData = new();
    private FlyingState mFlyingState = FlyingState.TakeOff;
    private float mRoll;
    private float mPitch;
    private float mTurnFactor = 1;
    private float mFlightSpeed;
    private float mFlyingPositionBoost;
    private float mGlideTakeOffTimer;
    private float? mOriginalBonusMaxSpeedWithBoost;

    static AvatarController() =>
        Stage.Resetting += () =>
        {
            mAimControlMode = true;
            mForceBraking = false;
            mModifierFieldMap.Clear();
        };

    public delegate void PetFlyingStateChanged(FlyingState inState);

    public event PetFlyingStateChanged? OnPetFlyingStateChanged;

    /// <summary>How it flies, with all that worn items change; reading gives the working record.</summary>
    public AvatarFlyingData? pFlyingData
    {
        get => mFlyingData;
        set
        {
            (mFlyingData, mBaseFlyingData, mRefreshFlightData) = (value, value?.Clone(), true);
            if (mOriginalBonusMaxSpeedWithBoost is { } bonus)
                _BonusMaxSpeedWithBoost = bonus;
        }
    }

    public bool pFlyingGlidingMode { get; set; }
    public float pFlyingRoll
    {
        get => mRoll;
        set => mRoll = value;
    }
    public float pFlyingPitch
    {
        get => mPitch;
        set => mPitch = value;
    }
    public float pFlightSpeed
    {
        get => mFlightSpeed;
        set => mFlightSpeed = value;
    }
    public float pMaxFlightSpeed { get; private set; }
    public bool pIsBraking { get; private set; }
    public float pFlyingBoostTimer { get; set; }
    public float pFlyingFlapCooldownTimer { get; set; }
    public float pFlyTakeOffTimer { get; set; } = 3;
    public Transform? pFlyingRotationPivot { get; set; }

    /// <summary>Only races know positions.</summary>
    public float pFlyingPositionBoost
    {
        get => AvAvatar.pLevelState == AvatarLevelState.RACING ? mFlyingPositionBoost : 0;
        set => mFlyingPositionBoost = value;
    }

    /// <summary>Clips keep the body upright; here it leans over them.</summary>
    protected override void LateUpdate()
    {
        if (_MainRoot == null)
            return;
        if (mGlidingParentObject != null)
            _MainRoot.LocalEuler = new Vector3(0, mRoll * FullTurn, 0);
        else if (_FlyingBone != null && (pPlayerMounted || mSubState == AvatarSubState.FLYING))
            _MainRoot.LocalRotation = _FlyingBone.LocalRotation;
    }

    public bool IsFlyingOrGliding() => mSubState is AvatarSubState.FLYING or AvatarSubState.GLIDING;

    public bool IsFlyingHover() => mFlyingState == FlyingState.Hover;

    public void SetFlyingHover(bool inHover) => SetFlyingState(inHover ? FlyingState.Hover : FlyingState.Normal);

    /// <summary>Brakes until the next take-off.</summary>
    public void StopFlying() => (mFlyingState, mForceBraking) = (FlyingState.Normal, true);

    public void SetFlyingState(FlyingState inState)
    {
        OnPetFlyingStateChanged?.Invoke(inState);
        if (inState == FlyingState.TakeOffGliding)
        {
            mGlideTakeOffTimer = _GlideTakeOffTimer;
            Launch(mVelocity + Vector3.UnitY * (mWasPlayerMounted ? _GlidingTakeOffSpeed : 2));
            SetFlyingAvatarCamParams(
                null,
                AvAvatar.pLevelState is AvatarLevelState.RACING or AvatarLevelState.FLIGHTSCHOOL ? _FlyingBone : null
            );
        }
        else if (inState == FlyingState.TakeOff)
        {
            pFlyTakeOffTimer = TakeOffTime;
            Launch(transform.Forward * (ZVInput.GetValue("Vertical") * TakeOffPush) + Vector3.UnitY * TakeOffLift);
            SetFlyingAvatarCamParams(null, null);
        }
        mFlyingState = inState;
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
        FadeSlowPenalty();
        FlyPhase(inHorizontal, inVertical);
        if (pIsPlayerGliding)
            ShowGlide();
        if (_FlyingBone != null)
            _FlyingBone.LocalEuler = new Vector3(mPitch * FullTurn, 0, mRoll * FullTurn);
        if (mFlyingData == null)
            return;
        mTurnFactor = Maths.Lerp(1, mFlyingData._YawTurnFactor, mVelocity.Length() / FastestTurner);
        transform.Rotate(new Vector3(0, Clock.Delta * mTurnFactor * mRoll * mFlyingData._YawTurnRate * -750, 0));
    }

    public void UpdateFlyingControl(float inHorizontal, float inVertical)
    {
        if (mFlyingData is not { } data)
            return;
        pIsBraking = AvAvatar.pInputEnabled && ZVInput.GetButton("WyrmlingBrake") || mForceBraking;
        SteerFlight(data, inHorizontal, inVertical);
        if (mFlightSpeed > data._Speed.Min)
            mFlightSpeed *= 1 - .02f * data._SpeedDampRate * (pFlyingGlidingMode ? .25f : 1) * Clock.Delta;
        if (!pIsBraking && mFlyingState != FlyingState.Hover)
            FollowSlope(data);
        var pet = Companion.pCurrent;
        if (pet != null && !mForceBraking)
            Flap(data);
        if (!pIsPlayerGliding)
            BrakeAndHover(data);
        var factor = pet == null || AvAvatar.pLevelState == AvatarLevelState.RACING ? 1 : pet.GetFlightSpeedModifer();
        if (pFlyingGlidingMode)
        {
            if (inVertical > 0 && mFlyingState == FlyingState.Hover)
                mFlightSpeed += Clock.Delta * 500 * inVertical;
            factor = Math.Max(factor, 1);
        }
        var nose = _FlyingBone == null ? transform.Forward : _FlyingBone.Forward;
        mVelocity = nose * (factor * mFlightSpeed * (1 - mSlowPenaltyStrength) * (1 + .4f * pFlyingPositionBoost));
        if (pFlyingGlidingMode)
            mVelocity.Y -= GetSinkSpeed(data);
        if (pIsPlayerGliding)
            mFlightSpeed = Math.Min(mFlightSpeed, data._Speed.Max);
    }

    /// <summary>The camera is an ordinary one again.</summary>
    public void FlyingCleanup()
    {
        if (pIsPlayer && pCamera is { } camera)
            camera.SetLayer(AvatarCamera.CameraLayer.LAYER_AVATAR, 0);
    }

    private void Launch(Vector3 velocity)
    {
        mVelocity = velocity;
        mFlightSpeed = SpeedPerVelocity * (velocity with { Y = 0 }).Length();
        mRoll = 0;
        mPitch = 0;
        pIsBraking = false;
        mForceBraking = false;
    }

    private void FlyPhase(float horizontal, float vertical)
    {
        switch (mFlyingState)
        {
            case FlyingState.TakeOff:
                pFlyTakeOffTimer -= Clock.Delta;
                if (pFlyTakeOffTimer > 0)
                    mVelocity.Y *= 1 - Clock.Delta;
                else
                    SetFlyingState(mVelocity.Length() < 1 ? FlyingState.Hover : FlyingState.Normal);
                break;
            case FlyingState.Normal or FlyingState.Hover:
                UpdateFlyingControl(horizontal, vertical);
                break;
            case FlyingState.TakeOffGliding:
                mGlideTakeOffTimer -= Clock.Delta;
                if (mGlideTakeOffTimer < 0)
                    SetFlyingState(FlyingState.Normal);
                break;
            case FlyingState.SkimOverWater:
                UpdateFlyingControl(horizontal, Math.Max(vertical, 0));
                mVelocity.Y = Math.Max(mVelocity.Y, 0);
                mFlightSpeed = Math.Max(mFlightSpeed - _WaterDrag * Clock.Delta, 0);
                break;
        }
    }

    private void SteerFlight(AvatarFlyingData data, float horizontal, float vertical)
    {
        var delta = Clock.Delta;
        if (Platform.IsHandheldDevice() && mAimControlMode)
        {
            mRoll = Maths.Lerp(mRoll, -data._MaxRoll * _JoySensitivity * horizontal / FullTurn, delta * 5);
            mPitch = Maths.Lerp(
                mPitch,
                -Math.Max(data._FlyingMaxUpPitch, data._FlyingMaxDownPitch) * _JoySensitivity * vertical / FullTurn,
                delta * 5
            );
        }
        else
        {
            mRoll = (mRoll - data._RollTurnRate * horizontal * delta * .2f) * (1 - 1.2f * data._RollDampRate * delta);
            mPitch =
                (mPitch - data._PitchTurnRate * vertical * Math.Max(mTurnFactor, .5f) * delta * .2f)
                * (1 - 1.2f * data._PitchDampRate * delta);
        }
        var (up, down) = pFlyingGlidingMode
            ? (data._GlidingMaxUpPitch, data._GlidingMaxDownPitch)
            : (data._FlyingMaxUpPitch, data._FlyingMaxDownPitch);
        mPitch = Math.Clamp(mPitch, -up / FullTurn, down / FullTurn);
        mRoll = Math.Clamp(mRoll, -data._MaxRoll / FullTurn, data._MaxRoll / FullTurn);
    }

    /// <summary>Down makes it faster, up slower.</summary>
    private void FollowSlope(AvatarFlyingData data)
    {
        var rate =
            mPitch >= 0 ? data._DiveAccelRate
            : mFlightSpeed > data._Speed.Min ? data._ClimbAccelRate
            : 0;
        if (rate > 0)
            mFlightSpeed += rate * mPitch * Clock.Delta * 100;
    }

    private void Flap(AvatarFlyingData data)
    {
        if (
            AvAvatar.pInputEnabled
            && !pFlyingGlidingMode
            && data._ManualFlapTimer > pFlyingFlapCooldownTimer
            && ZVInput.GetButton("WingFlap")
        )
            pFlyingFlapCooldownTimer = data._ManualFlapTimer;
        if (pFlyingFlapCooldownTimer <= 0)
            return;
        pFlyingFlapCooldownTimer -= Clock.Delta;
        pFlyingBoostTimer -= Clock.Delta;
        var isBoosted = pFlyingBoostTimer > 0;
        pMaxFlightSpeed = data._Speed.Max * (isBoosted ? 1 + _BonusMaxSpeedWithBoost : 1);
        if (mFlightSpeed < pMaxFlightSpeed)
            mFlightSpeed += (isBoosted ? 20 * _AccelValueWithBoost : 10 * data._ManualFlapAccel) * Clock.Delta;
    }

    private void BrakeAndHover(AvatarFlyingData data)
    {
        if (pIsBraking)
        {
            mFlightSpeed *= 1 - 3 * data._BrakeDecel * Clock.Delta;
            pFlyingFlapCooldownTimer = 0;
        }
        if (mFlightSpeed > MinHoverSpeed && mFlyingState == FlyingState.Hover)
        {
            SetFlyingState(FlyingState.Normal);
        }
        else if (mFlightSpeed < MinHoverSpeed && mFlyingState == FlyingState.Normal)
        {
            mFlightSpeed = 0;
            SetFlyingState(FlyingState.Hover);
        }
    }

    private float GetSinkSpeed(AvatarFlyingData data)
    {
        var sink = Math.Max(mFlightSpeed, 10) * data._GlideDownMultiplier * (mPitch > 0 ? 1 : 1 - 2 * mPitch);
        var slope =
            mPitch < -.001f ? data._GravityClimbMultiplier
            : mPitch > .001f ? data._GravityDiveMultiplier
            : 1;
        return sink + data._GravityModifier * (1 + slope * MathF.Sin(mPitch * MathF.PI));
    }

    private void LandIfSlow()
    {
        var pet = Companion.pCurrent;
        if (_NoFlyingLanding || !pFlyingGlidingMode && (pet == null || mFlightSpeed >= pet.pRunSpeed))
            return;
        if (
            !PhysicsWorld.Ray(
                new Ray(transform.Position + Vector3.UnitY * .5f, -Vector3.UnitY),
                out var ground,
                1,
                Utilities.GetGroundRayCheckLayers()
            )
        )
            return;
        if (ground.Collider.Owner.Tag is WaterName or "NoLanding")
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

    /// <summary>Another player's flight is known only by its speed.</summary>
    private void LeanInFlight()
    {
        if (_FlyingBone == null)
            return;
        mMMOPitch = Maths.Lerp(mMMOPitch, Math.Clamp(mVelocity.Y * -5, -45, 45), Clock.Delta);
        mMMORoll = Maths.Lerp(mMMORoll, Math.Clamp(pRotVel * 25, -45, 45), Clock.Delta * .5f);
        _FlyingBone.LocalEuler = new Vector3(mMMOPitch, 0, mMMORoll);
    }

    private float mMMOPitch;
    private float mMMORoll;

    private void ShowFlyingData()
    {
        if (mFlyingData is not { } data)
            return;
        string[] lines =
        [
            $"Current Flight Speed:: {mFlightSpeed}",
            $"Max Speed:: {data._Speed.Max}",
            $"Min Speed:: {data._Speed.Min}",
            $"Acceleration:: {data._Acceleration}",
            $"Speed Damp Rate:: {data._SpeedDampRate}",
            $"Actual Velocity:: {mVelocity}",
            $"Current Pitch:: {mPitch}",
            $"Gliding Max Up Pitch:: {data._GlidingMaxUpPitch}",
            $"Gliding Max Down Pitch:: {data._GlidingMaxDownPitch}",
            $"Flying Max Up Pitch:: {data._FlyingMaxUpPitch}",
            $"Flying Max Down Pitch:: {data._FlyingMaxDownPitch}",
        ];
        for (var i = 0; i < lines.Length; i++)
            DeveloperView.Label(lines[i], new Rect(0, 300 + 20 * i, 300, 100));
    }
}
