namespace DEZidaz.Avatar;

/// <summary>One tick of movement: gravity, steering, jumps, the move itself, and what follows from where it ended.</summary>
public partial class AvatarController
{
    /// <summary>The share of its height that a jump with a load has.</summary>
    private const float CarryingJump = .25f;
    private const float TurnsToCameraFrom = .5f;

    /// <summary>A swimmer feels the beach although nothing pulls it down.</summary>
    private const float SwimmersFeet = .002f;
    private const float LeanRate = 5;

    /// <summary>The upward part of the normal of the steepest ground with which a rider leans, and on which somebody bounces.</summary>
    internal const float SteepestLean = .707f;

    /// <summary>Metres below the last ground after which an avatar has left the world and is put back.</summary>
    private const float DeepestFall = 60;

    private float mCurSpeed;
    private bool mTriggerJump;
    private ISound? mJumpSound;
    private Vector3 mPushVelocity;
    private float mPushTimer;

    /// <summary>Nothing moves it, not even its weight.</summary>
    private bool pIsFrozen => mState is AvatarState.NONE or > AvatarState.ONSPLINE;

    /// <summary>Where it looks, on level ground.</summary>
    internal Vector3 pHeading =>
        (transform.Forward with { Y = 0 }) is var ahead && ahead.LengthSquared() > 1e-12f
            ? Vector3.Normalize(ahead)
            : default;

    internal float pRestThreshold => pCurrentStateData?._RestThreshold ?? 0;

    public bool OnGround() => pCurrentStateData != null && mFeet.IsOnGround;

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

    public JumpAnimData? GetRandomJumpAnimData() => AvatarJump.Draw(pCurrentStateData?._JumpValues._JumpAnimData);

    public JumpAnimData? GetRandomNoJumpAnimData() => AvatarJump.Draw(pCurrentStateData?._JumpValues._NoJumpAnimData);

    public void JumpBack()
    {
        pState = AvatarState.JUMPBACK;
        var jump = pCurrentStateData?._JumpBack ?? default;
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
            AvAvatar.mNetworkVelocity = mLockedVelocity ?? mVelocity;
        UpdateWaterSplash();
        if (pIsPlayer)
            UpdateFlightButtons();
    }

    /// <summary>Gains speed softly and always goes where it looks.</summary>
    public void VelocityUpdate(float inSpeed)
    {
        if (IsFlyingOrGliding())
            return;
        mCurSpeed = Maths.Lerp(mCurSpeed, inSpeed, (pCurrentStateData?._Acceleration ?? 0) * Clock.Delta);
        mVelocity = pHeading * mCurSpeed + Vector3.UnitY * mVelocity.Y;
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

    private void Recover()
    {
        if (pCanRegenHealth && AvAvatar.pLevelState != AvatarLevelState.RACING)
            _Stats.Heal(Clock.Delta);
        if (IsAirRefillingAllowed())
            _Stats.Breathe(Clock.Delta);
    }

    private void Fall()
    {
        var pull = pGravity * pGravityMultiplier;
        if (pIsPlayer && mSubState == AvatarSubState.GLIDING)
            mVelocity.Y = pull;
        else if (mState != AvatarState.SPIN)
            mVelocity.Y += pull * Clock.Delta;
    }

    /// <summary>Walks where the camera looks; in the air the camera comes back behind it.</summary>
    private void FaceAsCamera(AvatarCamera camera)
    {
        var way = OnGround() ? mVelocity with { Y = 0 } : mVelocity;
        if (AvAvatar.IsFlying())
            camera.ComeBehind();
        else if (way.Length() > TurnsToCameraFrom)
            transform.Rotate(new Vector3(0, camera.TakeYaw(), 0));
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
        if (pCurrentStateData is not { _JumpValues: { } jump })
            return;
        mVelocity.Y = GetJumpVelocity(jump._MinJumpHeight * (pHands.IsCarrying ? CarryingJump : 1));
        pState = AvatarState.FALLING;
        if (GetRandomJumpAnimData() is { } look)
            jump.LookLike(look);
        Straighten();
        sound?.Play(true);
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
        // While it bounces, the thing below moves it.
        if (mIsBouncing)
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
        if (mFeet.StepDown())
            mVelocity.Y = 0;
    }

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
        OrientToNormal(mFeet.Footing.Ground.Y > SteepestLean ? mFeet.Footing.Ground : Vector3.UnitY);
        pLastTimeOnGround = Clock.Game;
        if (!pCanJump && pCurrentStateData!._JumpValues._JumpAnim.Length > 0)
        {
            pCanJump = true;
            if (pPlayerMounted && Companion.pCurrent is { } pet)
                pet.TriggerJumpEvent(false);
        }
        if (mSubState == AvatarSubState.SWIMMING)
            mSwimmer.WadeOut();
        else if (mSubState == AvatarSubState.WALLCLIMB && mVelocity.Y < -pRestThreshold)
            mClimber.StepOff();
        else if (pIsPlayer && AvAvatar.IsFlying())
            LandIfSlow();
    }

    private void SettleInAir()
    {
        mFeet.LeaveCarrier();
        if (!IsFlyingOrGliding() && mSubState != AvatarSubState.UWSWIMMING)
            OrientToNormal(Vector3.UnitY);
    }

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

    private void FallOn()
    {
        if (mState is AvatarState.JUMPBACK or AvatarState.TAKEHIT or AvatarState.SPIN or AvatarState.FALLING)
            return;
        pState = AvatarState.FALLING;
        // Off an edge, not by a jump.
        if (
            pCurrentStateData is { _JumpValues: { } jump }
            && pCurrentAnim != jump._JumpAnim
            && GetRandomNoJumpAnimData() is { } look
        )
        {
            jump._FallAnim = look._FallAnim;
            jump._LandAnim = look._LandAnim;
        }
    }
}
