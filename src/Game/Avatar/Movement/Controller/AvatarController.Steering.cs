namespace DEZidaz.Avatar;

/// <summary>Keys, sticks and buttons steer it directly; a finger sends it somewhere.</summary>
public partial class AvatarController
{
    private readonly Skating mSkating = new();

    /// <summary>What it is on its way to use.</summary>
    public SceneObject? pActivateObject => mErrand.Thing;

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
        pRotation = sideways * (pCurrentStateData?._RotSpeed ?? 0) * Clock.Delta;
        Turn();
        var speed = GetWishedSpeed(ahead);
        if (mIsBouncing)
            SteerBounce(speed);
        else if (mSubState == AvatarSubState.WALLCLIMB)
            mClimber.Steer(sideways, speed);
        if (mSubState != AvatarSubState.WALLCLIMB)
            VelocityUpdate(speed);
        Act(sideways, ahead);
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

    /// <summary>Sends it to a point, round whatever stands in its way.</summary>
    public void MoveTo(Vector3 inTarget) => mErrand.GoTo(inTarget);

    /// <summary>Walks to a point and uses something there. Until then, and in that moment, the thing is its goal.</summary>
    public void MoveTo(Vector3 inTarget, SceneObject inActivate)
    {
        MoveTo(inTarget);
        mErrand.Thing = inActivate;
    }

    /// <summary>A straight way, unless something stands there.</summary>
    public bool FindPath(Vector3 inStart, Vector3 inEnd)
    {
        mErrand.FindWay(inStart, inEnd);
        return true;
    }

    /// <summary>Hears of a clicked thing: it goes there and uses it.</summary>
    public void OnClick(SceneObject inObject)
    {
        if (
            _ControlMode is AvatarControlMode.MOUSE or AvatarControlMode.BOTH
            && inObject.Get<ObjectClickable>() is { } clickable
        )
            mErrand.GoToUse(clickable);
    }

    /// <summary>Hears things of the scene that turn it, from -1 to 1.</summary>
    public void OnRotate(float inDir)
    {
        ClearSpline();
        Straighten();
        pRotation = (pCurrentStateData?._RotSpeed ?? 0) * inDir * Clock.Delta;
        transform.Rotate(new Vector3(0, pRotation, 0));
    }

    internal Vector3 GetWayOnGround(Vector3 goal) => (goal - transform.Position) with { Y = 0 };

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

    private void Tilt(float sideways, float ahead)
    {
        if (_MainRoot == null || pCurrentStateData is not { } data)
            return;
        var tilt = pIsPlayer
            ? new Vector3(ahead * data._MaxForwardBackwardTilt, 0, -sideways * data._MaxSidewaysTilt)
            : default;
        _MainRoot.LocalEuler = tilt;
        if (Owner.FindChild("Wing") is { } wing)
            wing.Transform.LocalEuler = tilt;
    }

    private void Turn()
    {
        if (pDragged is { } dragged)
        {
            if (MathF.Abs(pRotation + dragged.GetAngle(transform)) >= _ObjectDragAngleLimit)
                return;
        }
        else if (IsFlyingOrGliding() || mSubState == AvatarSubState.UWSWIMMING)
        {
            return;
        }
        transform.Rotate(new Vector3(0, pRotation, 0));
    }

    private float GetWishedSpeed(float ahead)
    {
        if (pCurrentStateData is not { } data || IsFlyingOrGliding())
            return ahead;
        if (mSubState == AvatarSubState.SKATING)
            return mSkating.Push(ahead, (mVelocity with { Y = 0 }).Length(), data, Clock.Delta);
        return data.GetSpeed(ahead, pPlayerCarrying && mSubState is AvatarSubState.NORMAL or AvatarSubState.DIVESUIT);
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
