namespace DEZidaz.Avatar;

/// <summary>Keys, sticks and buttons steer it directly.</summary>
public partial class AvatarController
{
    private float mSkateSpeed;

    public float GetHorizontalFromInput() => ZVInput.GetAxis("Horizontal");

    public float GetVerticalFromInput() => ZVInput.GetAxis("Vertical");

    public void KeyboardUpdate()
    {
        if (!pIsPlayer)
            ZVDebug.LogError("KeyboardUpdate should only be used on the current player!");
        var sideways = GetHorizontalFromInput();
        var ahead = GetVerticalFromInput();
        if (!pPlayerMounted && (sideways != 0 || ahead != 0))
            Straighten();
        if (mSubState == AvatarSubState.GLIDING)
            Tilt(sideways, ahead);
        pRotation = sideways * (mCurrentStateData?._RotSpeed ?? 0) * Clock.Delta;
        Turn();
        var speed = GetWishedSpeed(ahead);
        if (mIsBouncing)
            SteerBounce(speed);
        else if (mSubState == AvatarSubState.WALLCLIMB)
            Climb(sideways, speed);
        if (mSubState != AvatarSubState.WALLCLIMB)
            VelocityUpdate(speed);
        Act(sideways, ahead);
    }

    /// <summary>Hears things of the scene that turn it, from -1 to 1.</summary>
    public void OnRotate(float inDir)
    {
        ClearSpline();
        Straighten();
        pRotation = (mCurrentStateData?._RotSpeed ?? 0) * inDir * Clock.Delta;
        transform.Rotate(new Vector3(0, pRotation, 0));
    }

    private void Tilt(float sideways, float ahead)
    {
        if (_MainRoot == null || mCurrentStateData == null)
            return;
        var tilt = pIsPlayer
            ? new Vector3(
                ahead * mCurrentStateData._MaxForwardBackwardTilt,
                0,
                -sideways * mCurrentStateData._MaxSidewaysTilt
            )
            : default;
        _MainRoot.LocalEuler = tilt;
        if (Owner.FindChild("Wing") is { } wing)
            wing.Transform.LocalEuler = tilt;
    }

    private void Turn()
    {
        if (pPlayerDragging && mDragObject != null)
        {
            if (MathF.Abs(pRotation + GetAngleToDragged(mDragObject)) >= _ObjectDragAngleLimit)
                return;
        }
        else if (mSubState is AvatarSubState.FLYING or AvatarSubState.GLIDING or AvatarSubState.UWSWIMMING)
        {
            return;
        }
        transform.Rotate(new Vector3(0, pRotation, 0));
    }

    private float GetWishedSpeed(float ahead)
    {
        if (mCurrentStateData is not { } data || mSubState is AvatarSubState.FLYING or AvatarSubState.GLIDING)
            return ahead;
        if (mSubState == AvatarSubState.SKATING)
            return Skate(ahead, data);
        if (ahead <= 0)
            return ahead * data._MaxBackwardSpeed;
        var isLoaded =
            pPlayerCarrying && mSubState is AvatarSubState.NORMAL or AvatarSubState.DIVESUIT && pPlayerCarrying;
        return ahead * data._MaxForwardSpeed * (isLoaded ? .5f : 1);
    }

    /// <summary>Gains speed bit by bit and coasts along without a push.</summary>
    private float Skate(float ahead, AvatarStateData data)
    {
        var speed = (mVelocity with { Y = 0 }).Length();
        var change = data._Acceleration * Clock.Delta;
        if (ahead > 0)
            mSkateSpeed = Math.Min(speed + change, data._MaxForwardSpeed);
        else if (ahead < 0)
            mSkateSpeed = -Math.Min(speed + change, data._MaxBackwardSpeed);
        else if (mSkateSpeed != 0)
            mSkateSpeed = speed > change ? MathF.CopySign(speed - change, mSkateSpeed) : 0;
        return mSkateSpeed;
    }

    private void Climb(float sideways, float speed)
    {
        var data = mCurrentStateData!;
        if (sideways != 0 || speed != 0)
            mTapped = null;
        else if (mTapped is { } goal)
            (sideways, speed) = ClimbTo(goal, data);
        var share = data._Acceleration * Clock.Delta;
        var own = transform.DirectionToLocal(mVelocity);
        mVelocity = transform.DirectionToWorld(
            new Vector3(Maths.Lerp(own.X, sideways * data._MinForwardSpeed, share), Maths.Lerp(own.Y, speed, share), 0)
        );
    }

    /// <summary>What the buttons do in each medium.</summary>
    private void Act(float sideways, float ahead)
    {
        switch (mSubState)
        {
            case AvatarSubState.FLYING or AvatarSubState.GLIDING:
                UpdateFlying(sideways, ahead);
                break;
            case AvatarSubState.UWSWIMMING:
                break;
            case AvatarSubState.WALLCLIMB:
                DisableFireButton();
                if (ZVInput.GetButtonDown("Jump"))
                    pSubState = AvatarSubState.NORMAL;
                break;
            case AvatarSubState.SCUBA:
                DisableFireButton();
                if (mState != AvatarState.ATTACK && ZVInput.GetButtonDown("Jump"))
                    Straighten();
                break;
            default:
                var wantsJump = ZVInput.GetButtonDown("WingFlap") || ZVInput.GetButtonDown("Jump");
                if (wantsJump && AvAvatar.pInputEnabled && !ZVInput.GetButtonUp("WyrmlingMount"))
                    JumpOrSpin();
                break;
        }
    }

    private void JumpOrSpin()
    {
        if (OnGround() && pCanJump || mSubState == AvatarSubState.SWIMMING && !pPlayerMounted)
            Jump(null);
        else if (
            (mState == AvatarState.FALLING || mSubState == AvatarSubState.SWIMMING)
            && _AvatarAttackingAreas.Contains(ResourceManager.pCurrentLevel)
        )
            pState = AvatarState.SPIN;
    }

    private void DisableFireButton()
    {
        if (pIsPlayer && AvAvatar.pToolbar != null)
            AvAvatar.pToolbar.Send("DisableFireButton");
    }
}
