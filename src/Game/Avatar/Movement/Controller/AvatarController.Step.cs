namespace DEZidaz.Avatar;

/// <summary>One tick of movement: gravity, steering, jumps, the move itself, and what follows from where it ended.</summary>
public partial class AvatarController
{
    private const float CarryingJump = .25f;
    private const float TurnsToCameraFrom = .5f;
    private const float CameraReturnRate = 3;

    /// <summary>Metres above the feet, and further down than a step, at which ground is felt for.</summary>
    private const float SnapProbe = 1;
    private const float SnapExtra = .2f;

    /// <summary>A swimmer feels the beach although nothing pulls it down.</summary>
    private const float SwimmersFeet = .002f;
    private const float LeanRate = 5;
    private const float SteepestLean = .707f;

    private const float RampSpeed = 4;
    private const float RampAngle = 40;
    private const float Abyss = 10000;

    /// <summary>Metres below the last ground after which an avatar has left the world and is put back.</summary>
    private const float DeepestFall = 60;

    public float _ObjectDragAngleLimit = 50;
    public float _ObjectDragSnapPosLimit = .3f;

    private WalkerSides mSides;
    private bool mTriggerJump;
    private ISound? mJumpSound;
    private Vector3 mPushVelocity;
    private float mPushTimer;

    public bool OnGround() => mCurrentStateData != null && (mSides & WalkerSides.Below) != 0;

    /// <summary>Asks for a jump in the next tick.</summary>
    public void Jump(ISound? inSound)
    {
        if (mTriggerJump)
            return;
        mTriggerJump = true;
        mJumpSound = inSound;
    }

    /// <summary>The speed that carries it to a height.</summary>
    public float GetJumpVelocity(float inHeight) => MathF.Sqrt(2 * inHeight * MathF.Abs(pGravityMultiplier * pGravity));

    public JumpAnimData? GetRandomJumpAnimData() => Draw(mCurrentStateData?._JumpValues._JumpAnimData);

    public JumpAnimData? GetRandomNoJumpAnimData() => Draw(mCurrentStateData?._JumpValues._NoJumpAnimData);

    public JumpAnimData? GetRandomSuperJumpAnimData() => Draw(mCurrentStateData?._JumpValues._SuperJumpAnimData);

    public void JumpBack()
    {
        pState = AvatarState.JUMPBACK;
        var jump = mCurrentStateData?._JumpBack ?? default;
        mVelocity = Vector3.UnitY * GetJumpVelocity(jump.Y) + transform.Forward * jump.Z;
    }

    /// <summary>One tick; whoever shows another avatar steps it with this.</summary>
    public void DoUpdate()
    {
        if (_MainRoot == null && _MainRootName.Length > 0 && Owner.FindChild(_MainRootName) is { } root)
            _MainRoot = root.Transform;
        Recover();
        if (OnGround())
            pLastPositionOnGround = transform.Position;
        else if (IsValidLastPositionOnGround() && transform.Position.Y < pLastPositionOnGround.Y - DeepestFall)
            SetPosition(pLastPositionOnGround + Vector3.UnitY);
        UpdateImmunity();
        UpdateFlashing();
        if (pIsFrozen)
        {
            ClearSpline();
            return;
        }
        if (IsRide(mState))
        {
            Ride();
            return;
        }
        Fall();
        Steer();
        // The thing that the avatar has come to use may hold it.
        if (pIsFrozen)
            return;
        if (pIsPlayer && pCamera is { } camera)
            FaceAsCamera(camera);
        if (mTriggerJump)
            TakeOff();
        Move();
        SettleAfterMove();
        if (pIsFrozen)
            return;
        if (mState == AvatarState.ATTACK)
        {
            if (OnGround())
                JumpBack();
            return;
        }
        ChooseState();
        if (pIsPlayer)
            AvAvatar.mNetworkVelocity = mLockVelocity ? mLockedVelocity : mVelocity;
        UpdateWaterSplash();
        if (pIsPlayer)
            UpdateFlightButtons();
    }

    /// <summary>Gains speed softly and always goes where it looks.</summary>
    public void VelocityUpdate(float inSpeed)
    {
        if (mSubState is AvatarSubState.FLYING or AvatarSubState.GLIDING)
            return;
        mCurSpeed = Maths.Lerp(mCurSpeed, inSpeed, (mCurrentStateData?._Acceleration ?? 0) * Clock.Delta);
        mVelocity = Flat(transform.Forward) * mCurSpeed + Vector3.UnitY * mVelocity.Y;
    }

    /// <summary>A rider leans with the ground.</summary>
    public void OrientToNormal(Vector3 inNormal)
    {
        if (!pPlayerMounted || _FlyingBone == null || inNormal.LengthSquared() <= float.Epsilon)
            return;
        var forward = transform.Forward;
        if (Vector3.Dot(inNormal, forward) >= 1)
            return;
        var ahead = Vector3.Cross(Vector3.Cross(inNormal, forward), inNormal);
        _FlyingBone.Rotation = Quaternion.Slerp(
            _FlyingBone.Rotation,
            Maths.Look(ahead, inNormal),
            Math.Min(Clock.Delta * LeanRate, 1)
        );
    }

    /// <summary>Running up something steep.</summary>
    public bool IsGoingUpOnRamp()
    {
        var ahead = (mVelocity with { Y = 0 }).Length();
        return mVelocity.Y >= 0
            && OnGround()
            && ahead >= RampSpeed
            && MathF.Atan2(mVelocity.Y, ahead) * Maths.RadiansToDegrees >= RampAngle;
    }

    /// <summary>Puts it back on the ground where it stood if there is none below it.</summary>
    public void GroundFallThroughCheck(Vector3 inPrevious)
    {
        if (float.IsFinite(Utilities.GetGroundHeight(transform.Position, Abyss)))
            return;
        foreach (var lift in new[] { 0f, 10 })
        {
            var ground = Utilities.GetGroundHeight(inPrevious + Vector3.UnitY * lift, Abyss);
            if (!float.IsFinite(ground))
                continue;
            ZVDebug.LogError("Avatar fall through reset to previous position");
            SetPosition(inPrevious with { Y = ground + 1 });
            return;
        }
        ZVDebug.LogError("Neither the avatar nor its previous position has ground below");
    }

    /// <summary>Landing from a flight.</summary>
    public void ProcessOnLand()
    {
        if (pPlayerMounted)
            Owner.SendBelow("OnFlyLanding", Owner);
        else
            OnGlideLanding();
    }

    private float mCurSpeed;

    private bool pIsFrozen => mState is AvatarState.NONE or > AvatarState.ONSPLINE;

    private static Vector3 Flat(Vector3 way) =>
        (way with { Y = 0 }) is var flat && flat.LengthSquared() > 1e-12f ? Vector3.Normalize(flat) : default;

    private static JumpAnimData? Draw(JumpAnimData[]? choices) =>
        choices is { Length: > 0 } ? choices[Chance.Range(0, choices.Length)] : null;

    private void Recover()
    {
        if (pCanRegenHealth && AvAvatar.pLevelState != AvatarLevelState.RACING)
            _Stats._CurrentHealth = Math.Min(
                _Stats._CurrentHealth + _Stats._HealthRegenRate * Clock.Delta,
                _Stats._MaxHealth
            );
        if (IsAirRefillingAllowed())
            _Stats._CurrentAir = Math.Min(_Stats._CurrentAir - _Stats._AirUseRate * Clock.Delta, _Stats._MaxAir);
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
                VelocityUpdate(0);
                if (AvAvatar.IsFlying())
                    UpdateFlying(0, 0);
                break;
        }
    }

    /// <summary>Walks where the camera looks; in the air the camera comes back behind it.</summary>
    private void FaceAsCamera(AvatarCamera camera)
    {
        if (camera.GetCurrentLayer().mode != AvatarCamera.CameraMode.MODE_RELATIVE)
            return;
        var yaw = camera.GetOffset().X;
        if (AvAvatar.IsFlying())
        {
            if (!ZVInput.GetMouseButton(1))
                camera.SetYaw(Maths.Lerp(yaw, 0, Clock.Delta * CameraReturnRate));
            return;
        }
        var going = OnGround() ? mVelocity with { Y = 0 } : mVelocity;
        if (going.Length() <= TurnsToCameraFrom)
            return;
        transform.Rotate(new Vector3(0, yaw, 0));
        camera.SetYaw(0);
        camera.ResetLookAt();
    }

    private void TakeOff()
    {
        var sound = mJumpSound;
        mTriggerJump = false;
        mJumpSound = null;
        var isSwimming = mSubState == AvatarSubState.SWIMMING;
        if (!isSwimming && !(OnGround() && pCanJump && !mIsBouncing && !pPlayerDragging))
            return;
        pCanJump = false;
        if (pPlayerMounted && Companion.pCurrent is { } pet)
            pet.TriggerJumpEvent(true);
        if (isSwimming)
            pSubState = AvatarSubState.NORMAL;
        if (mCurrentStateData is not { _JumpValues: { } jump })
            return;
        mVelocity.Y = GetJumpVelocity(jump._MinJumpHeight * (mCarriedObject != null ? CarryingJump : 1));
        pState = AvatarState.FALLING;
        if (GetRandomJumpAnimData() is { } look)
        {
            jump._JumpAnim = look._JumpAnim;
            jump._FallAnim = look._FallAnim;
            jump._LandAnim = look._LandAnim;
        }
        Straighten();
        sound?.Play(true);
    }

    private void Move()
    {
        var way = ((mLockVelocity ? mLockedVelocity : mVelocity) + mPushVelocity) * Clock.Delta;
        if (mSubState == AvatarSubState.SWIMMING)
            way.Y -= SwimmersFeet;
        mPushVelocity =
            mPushTimer > float.Epsilon
                ? Vector3.Lerp(mPushVelocity, default, Math.Min(Clock.Delta / mPushTimer, 1))
                : default;
        mForwardCollisionNormal = default;
        mGroundCollisionNormal = default;
        // While it bounces, the thing below moves it.
        if (mIsBouncing)
            return;
        if (!Owner.IsActive)
        {
            Log.Error("ERROR: MOVE ON INACTIVE CONTROLLER: " + Name);
            return;
        }
        if (pPlayerDragging && mDragObject != null)
            MoveWithDragged(mDragObject, way);
        else
            mSides = mWalker.Move(way);
        SnapToGround();
    }

    /// <summary>Stays on the ground down slopes and steps.</summary>
    private void SnapToGround()
    {
        if (OnGround() || mState == AvatarState.FALLING || mVelocity.Y > Lift)
            return;
        if (
            mSubState
            is AvatarSubState.FLYING
                or AvatarSubState.GLIDING
                or AvatarSubState.SWIMMING
                or AvatarSubState.UWSWIMMING
                or AvatarSubState.WALLCLIMB
        )
            return;
        var feet = transform.Position;
        var gap = feet.Y - Utilities.GetGroundHeight(feet + Vector3.UnitY * SnapProbe, _GroundSnapThreshold + 2);
        if (!(gap <= _GroundSnapThreshold))
            return;
        mSides = mWalker.Move(new Vector3(0, -(gap + SnapExtra), 0)) | WalkerSides.Below;
        mVelocity.Y = 0;
    }

    private void SettleAfterMove()
    {
        if ((mSides & WalkerSides.Above) != 0 && mVelocity.Y > 0)
        {
            mVelocity.Y = 0;
            pCurrentAnim = "";
        }
        if (OnGround())
            SettleOnGround();
        else
            SettleInAir();
        if (mSubState == AvatarSubState.WALLCLIMB && mVelocity.Length() > pRestThreshold)
            ClimbOn();
    }

    private void SettleOnGround()
    {
        OrientToNormal(mGroundCollisionNormal.Y > SteepestLean ? mGroundCollisionNormal : Vector3.UnitY);
        pLastTimeOnGround = Clock.Game;
        if (!pCanJump && mCurrentStateData!._JumpValues._JumpAnim.Length > 0)
        {
            pCanJump = true;
            if (pPlayerMounted && Companion.pCurrent is { } pet)
                pet.TriggerJumpEvent(false);
        }
        if (mSubState == AvatarSubState.SWIMMING)
            WadeOut();
        else if (mSubState == AvatarSubState.WALLCLIMB && mVelocity.Y < -pRestThreshold)
            StepOffWall();
        else if (pIsPlayer && AvAvatar.IsFlying())
            LandIfSlow();
    }

    private void SettleInAir()
    {
        LeaveParent();
        if (mSubState is not (AvatarSubState.FLYING or AvatarSubState.GLIDING or AvatarSubState.UWSWIMMING))
            OrientToNormal(Vector3.UnitY);
    }

    private float pRestThreshold => mCurrentStateData?._RestThreshold ?? 0;

    private void ChooseState()
    {
        if (mSubState == AvatarSubState.FLYING)
            return;
        if (mSubState is AvatarSubState.NORMAL or AvatarSubState.DIVESUIT or AvatarSubState.SKATING)
        {
            if (!OnGround())
            {
                FallOn();
                return;
            }
            if (mVelocity.Y < 0 && mForwardCollisionNormal == default)
                mVelocity.Y = 0;
        }
        if (mVelocity.Length() > pRestThreshold || pRotation != 0)
            pState = AvatarState.MOVING;
        else if (mState != AvatarState.IDLE)
            pState = AvatarState.IDLE;
        if (mSubState == AvatarSubState.SWIMMING && mWaterObject != null)
            FloatUp(mWaterObject);
    }

    private void FallOn()
    {
        if (mState is AvatarState.JUMPBACK or AvatarState.TAKEHIT or AvatarState.SPIN or AvatarState.FALLING)
            return;
        pState = AvatarState.FALLING;
        // Off an edge, not by a jump.
        if (
            mCurrentStateData is { _JumpValues: { } jump }
            && pCurrentAnim != jump._JumpAnim
            && GetRandomNoJumpAnimData() is { } look
        )
        {
            jump._FallAnim = look._FallAnim;
            jump._LandAnim = look._LandAnim;
        }
    }
}
