namespace DEZidaz.Avatar;

/// <summary>Part of the class with one tick of movement: gravity, steering, jumps, the move itself and its consequences.</summary>
public partial class AvatarController
{
    private const float TurnsToCameraFrom = .5f;

    /// <summary>Meters per tick by which a swimmer is moved down, so that it touches the beach although gravity doesn't pull it.</summary>
    private const float SwimmersFeet = .002f;

    /// <summary>Upward speed at the end of a path; less than a jump.</summary>
    private const float Lift = .1f;

    /// <summary>Meters below the last ground at which the avatar has fallen out of the world, and is put back.</summary>
    private const float DeepestFall = 60;

    /// <summary>Direction in which the avatar faces, without the vertical part.</summary>
    internal Vector3 pHeading =>
        (transform.Forward with { Y = 0 }) is var ahead && ahead.LengthSquared() > 1e-12f
            ? Vector3.Normalize(ahead)
            : default;

    internal float pRestThreshold => pCurrentStateData?._RestThreshold ?? 0;

    internal DraggedObject? pDragged => pPlayerDragging ? pHands.Dragged : null;

    /// <summary>True while nothing moves the avatar, not even gravity.</summary>
    private bool pIsFrozen => mState is AvatarState.NONE or > AvatarState.ONSPLINE;

    public override void SetSpline(Spline? sp2)
    {
        base.SetSpline(sp2);
        if (pProperties != null)
            pProperties.HideGoal();
        mFeet.FollowPath(sp2 is not null);
        if (sp2 is not null)
            return;
        mVelocity = pGravity == 0 ? default : new Vector3(0, Lift, 0);
        mControls.Stop();
        mErrand.Thing = null;
    }

    /// <summary>Rides move the avatar directly; on all other paths it walks, with collisions and gravity.</summary>
    public override void SetPosOnSpline(float p)
    {
        if (mSpline is null)
            return;
        if (mState == AvatarState.ZIPLINE && transform.Parent is { } carrier)
        {
            CurrentPos = mSpline.GetPosQuatByDist(p, out var place, out var turn);
            carrier.Position = place;
            carrier.Rotation = turn;
        }
        else if (Rides.IsRide(mState))
        {
            base.SetPosOnSpline(p);
        }
        else
        {
            CurrentPos = mSpline.GetPosQuatByDist(p, out var point, out _);
            mFeet.HeadFor(point);
        }
    }

    public float GetHorizontalFromInput() => ZVInput.GetAxis("Horizontal");

    public float GetVerticalFromInput() => ZVInput.GetAxis("Vertical");

    public void KeyboardUpdate()
    {
        if (!pIsPlayer)
            ZVDebug.LogError("KeyboardUpdate should only be used on the current player!");
        mControls.Steer(GetHorizontalFromInput(), GetVerticalFromInput());
    }

    public void MouseUpdate()
    {
        if (!pIsPlayer)
            ZVDebug.LogError("MouseUpdate should only be used on the current player!");
        mErrand.HearFinger();
        if (mSpline is null)
            return;
        base.Update();
        if (!mEndReached)
            return;
        var path = mSpline;
        mErrand.Use();
        if (ReferenceEquals(path, mSpline))
            ClearSpline();
    }

    protected override void OnWalkerContact(WalkerContact contact)
    {
        OnAvatarCollision?.Invoke(Owner, contact.Object);
        if (IsFlyingOrGliding() && !pFlyingGlidingMode && _MainRoot != null)
            mFlyer.Bump(_MainRoot, contact);
        mFeet.Touch(contact);
        if (contact.Object.Tag == "JumpTrigger" && mState == AvatarState.FALLING)
            Jump(_JumpTriggerSound);
        mSoftGround.Touch(contact);
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (mState != AvatarState.NONE)
            CheckForSubStateChange(other);
    }

    protected override void OnTriggerStay(Collider other) => OnTriggerEnter(other);

    protected override void OnTriggerExit(Collider other) => mSwimmer.Leave(other.Owner);

    /// <summary>Checks whether the avatar has to swim or climb in a trigger volume that it has entered.</summary>
    public void CheckForSubStateChange(Collider inCollider)
    {
        if (inCollider.Owner.Layer == Layers.Number(Swimmer.WaterName))
            mSwimmer.Enter(inCollider);
        if (inCollider.Owner.Tag == ClimbingWall.ZoneTag && mSubState != AvatarSubState.WALLCLIMB)
            mClimber.TakeHold();
    }

    public bool IsValidLastPositionOnGround() => pLastPositionOnGround != DEFAULT_GROUND_POS;

    public bool IsAirRefillingAllowed() =>
        mSubState != AvatarSubState.UWSWIMMING
        && mState is not (AvatarState.NONE or AvatarState.PAUSED)
        && !ResourceManager.pLevelLoadingScreen;

    internal Vector3 GetWayOnGround(Vector3 goal) => (goal - transform.Position) with { Y = 0 };

    /// <summary>Returns the turn for this tick in degrees.</summary>
    /// <param name="share">Fraction of the fastest turn, from -1 to 1.</param>
    internal float GetTurn(float share) => (pCurrentStateData?._RotSpeed ?? 0) * share * Clock.Delta;

    private void StayInWorld()
    {
        if (OnGround())
            pLastPositionOnGround = transform.Position;
        else if (IsValidLastPositionOnGround() && transform.Position.Y < pLastPositionOnGround.Y - DeepestFall)
            SetPosition(pLastPositionOnGround + Vector3.UnitY);
    }

    private void Ride()
    {
        // Other code has placed the avatar elsewhere.
        if (mSpline is null)
        {
            pState = AvatarState.IDLE;
            return;
        }
        if (mState == AvatarState.SPRINGBOARD && _ControlMode is AvatarControlMode.KEYBOARD or AvatarControlMode.BOTH)
        {
            pRotation = GetTurn(GetHorizontalFromInput());
            transform.Rotate(new Vector3(0, pRotation, 0));
        }
        base.Update();
        if (!mEndReached)
            return;
        mRides.TellEnd();
        pState = mState is AvatarState.CANNON or AvatarState.ONSPLINE ? AvatarState.PAUSED : AvatarState.IDLE;
    }

    private void Fall()
    {
        var pull = pGravity * pGravityMultiplier;
        if (pIsPlayer && mSubState == AvatarSubState.GLIDING)
            mVelocity.Y = pull;
        else if (mState != AvatarState.SPIN)
            mVelocity.Y += pull * Clock.Delta;
    }

    private void Steer()
    {
        if (pIsPlayer && !AvAvatar.pInputEnabled)
        {
            if (mSpline is not null)
                FollowScriptedWalk();
            return;
        }
        switch (_ControlMode)
        {
            case AvatarControlMode.KEYBOARD:
                KeyboardUpdate();
                break;
            case AvatarControlMode.MOUSE:
                MouseUpdate();
                break;
            case AvatarControlMode.BOTH:
                MouseUpdate();
                if (
                    mSpline is not null
                    && (GetHorizontalFromInput() != 0 || GetVerticalFromInput() != 0 || ZVInput.GetButton("Jump"))
                )
                    ClearSpline();
                if (mSpline is null)
                    KeyboardUpdate();
                break;
            default:
                if (!pIsPlayer)
                    break;
                mControls.Accelerate(0);
                if (AvAvatar.IsFlying())
                    mFlyer.Fly(0, 0);
                break;
        }
    }

    /// <summary>Follows a path that a level has set; at its end, the child can steer again.</summary>
    private void FollowScriptedWalk()
    {
        base.Update();
        if (!mEndReached)
            return;
        mRides.TellEnd();
        SetSpline(null);
        Rides.GiveBackControl();
    }

    /// <summary>Turns a walking avatar to where the camera looks. During a flight, the camera returns behind the avatar instead.</summary>
    private void FaceAsCamera(AvatarCamera camera)
    {
        var way = OnGround() ? mVelocity with { Y = 0 } : mVelocity;
        if (AvAvatar.IsFlying())
            camera.ComeBehind();
        else if (way.Length() > TurnsToCameraFrom)
            camera.TurnToView(transform);
    }

    private void Move()
    {
        var way = ((mLockedVelocity ?? mVelocity) + mPushVelocity) * Clock.Delta;
        if (mSubState == AvatarSubState.SWIMMING)
            way.Y -= SwimmersFeet;
        mPushVelocity =
            mPushTimer > float.Epsilon
                ? Vector3.Lerp(mPushVelocity, default, Math.Min(Clock.Delta / mPushTimer, 1))
                : default;
        mFeet.Footing.Clear();
        // While the avatar bounces, it is moved by the ball in its place.
        if (mSoftGround.IsBouncing)
            return;
        if (!Owner.IsActive)
        {
            Log.Error("ERROR: MOVE ON INACTIVE CONTROLLER: " + Name);
            return;
        }
        if (pDragged is { } dragged)
            MoveWithDragged(dragged, way);
        else
            mFeet.Move(way);
        if (CanStepDown() && mFeet.StepDown())
            mVelocity.Y = 0;
    }

    /// <summary>Moves an avatar that drags an object: its hands stay at the handle, and it can't turn its back to the object.</summary>
    private void MoveWithDragged(DraggedObject dragged, Vector3 way)
    {
        var start = transform.Position;
        mFeet.Move(dragged.Hold(start + way, _ObjectDragSnapPosLimit) - start);
        dragged.Follow(start, way);
        var angle = dragged.GetAngle(transform);
        var excess = MathF.Abs(angle) - _ObjectDragAngleLimit;
        if (excess > 0)
            transform.Rotate(new Vector3(0, -MathF.CopySign(excess, angle), 0));
    }

    /// <summary>True if the avatar has walked off the ground, and neither jumps nor floats.</summary>
    private bool CanStepDown() =>
        !OnGround()
        && mState != AvatarState.FALLING
        && mVelocity.Y <= Lift
        && mSubState
            is not (
                AvatarSubState.FLYING
                or AvatarSubState.GLIDING
                or AvatarSubState.SWIMMING
                or AvatarSubState.UWSWIMMING
                or AvatarSubState.WALLCLIMB
            );

    private void SettleAfterMove()
    {
        if (mFeet.HasBumpedHead && mVelocity.Y > 0)
        {
            mVelocity.Y = 0;
            pCurrentAnim = "";
        }
        if (OnGround())
            SettleOnGround();
        else
            SettleInAir();
        if (mSubState == AvatarSubState.WALLCLIMB && mVelocity.Length() > pRestThreshold)
            mClimber.ClimbOn();
    }

    private void SettleOnGround()
    {
        var ground = mFeet.Footing.Ground;
        mFlyer.LeanWith(ground.Y > SteepestLean ? ground : Vector3.UnitY);
        pLastTimeOnGround = Clock.Game;
        mJumps.Land();
        if (mSubState == AvatarSubState.SWIMMING)
            mSwimmer.WadeOut();
        else if (mSubState == AvatarSubState.WALLCLIMB && mVelocity.Y < -pRestThreshold)
            mClimber.StepOff();
        else if (pIsPlayer && AvAvatar.IsFlying())
            mFlyer.LandIfSlow();
    }

    private void SettleInAir()
    {
        mFeet.LeaveCarrier();
        if (!IsFlyingOrGliding() && mSubState != AvatarSubState.UWSWIMMING)
            mFlyer.LeanWith(Vector3.UnitY);
    }

    private void ChooseState()
    {
        if (mSubState == AvatarSubState.FLYING)
            return;
        if (mSubState is AvatarSubState.NORMAL or AvatarSubState.DIVESUIT or AvatarSubState.SKATING)
        {
            if (!OnGround())
            {
                mJumps.Fall();
                return;
            }
            if (mVelocity.Y < 0 && mFeet.Footing.Wall == default)
                mVelocity.Y = 0;
        }
        if (mVelocity.Length() > pRestThreshold || pRotation != 0)
            pState = AvatarState.MOVING;
        else if (mState != AvatarState.IDLE)
            pState = AvatarState.IDLE;
        if (mSubState == AvatarSubState.SWIMMING)
            mSwimmer.FloatUp();
    }
}
