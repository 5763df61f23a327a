namespace DEZidaz.Avatar;

/// <summary>Keys, sticks and buttons steer it directly; a finger sends it somewhere.</summary>
public partial class AvatarController
{
    /// <summary>Metres to a goal that gets an arrow.</summary>
    private const float FarGoal = 10;
    private const float AtGoal = .2f;
    private const float GoalProbe = 100;

    /// <summary>Metres above the ground, so that a goal is seen.</summary>
    private const float GoalHeight = .01f;

    private readonly DetourFinder mDetours = new();
    private readonly Skating mSkating = new();

    /// <summary>Where the finger sent it last; also leads it up and down a wall.</summary>
    private RayHit? mTapped;

    /// <summary>A second finger came down since the first.</summary>
    private bool mIsPinch;
    private SceneObject? mActivateObject;

    /// <summary>What it is on its way to use.</summary>
    public SceneObject? pActivateObject => mActivateObject;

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
            Climb(sideways, speed);
        if (mSubState != AvatarSubState.WALLCLIMB)
            VelocityUpdate(speed);
        Act(sideways, ahead);
    }

    public void MouseUpdate()
    {
        if (!pIsPlayer)
            ZVDebug.LogError("MouseUpdate should only be used on the current player!");
        mIsPinch = Inputs.Touches.Count > 1 || mIsPinch && Inputs.Touches is [{ Phase: not TouchPhase.Began }];
        if (ZVInput.GetButtonUp("MouseLeft") && !mIsPinch && pCamera is not { pIsPulled: true } && !AvAvatar.IsFlying())
            WalkToTap(ZVInput.mousePosition);
        if (mSpline is null)
            return;
        base.Update();
        if (!mEndReached)
            return;
        var path = mSpline;
        if (mActivateObject != null)
            mActivateObject.Send("OnActivate");
        if (ReferenceEquals(path, mSpline))
            ClearSpline();
    }

    /// <summary>Sends it to a point, round whatever stands in its way.</summary>
    public void MoveTo(Vector3 inTarget)
    {
        if (Get<AvatarNavMeshAgent>() is { } agent)
        {
            agent.pMessageObject = pEndSplineMessageObject;
            agent.pTargetPos = inTarget;
            agent.Enabled = true;
        }
        else
        {
            FindPath(transform.Position, inTarget);
            mSpline!.GetPosQuatByDist(LinearLength, out var goal, out _);
            var ground = Utilities.GetGroundHeight(goal + Vector3.UnitY * GoalProbe, 2 * GoalProbe);
            if (float.IsFinite(ground))
                goal.Y = ground + GoalHeight;
            if (mProperties != null)
                mProperties.ShowGoal(goal, GetWayOnGround(goal).Length() > FarGoal);
            mActivateObject = null;
        }
        AvAvatar.pState = AvatarState.IDLE;
    }

    /// <summary>Walks to a point and uses something there. Until then, and in that moment, the thing is its goal.</summary>
    public void MoveTo(Vector3 inTarget, SceneObject inActivate)
    {
        MoveTo(inTarget);
        mActivateObject = inActivate;
    }

    /// <summary>A straight way, unless something stands there.</summary>
    public bool FindPath(Vector3 inStart, Vector3 inEnd)
    {
        mTapped = null;
        SetSpline(mDetours.FindPath(mWalker, inStart, inEnd, _Height));
        Speed = pMaxForwardSpeed;
        // The finger that has sent it taps nothing else.
        ZVInput.ResetInputAxes();
        return true;
    }

    /// <summary>Hears of a clicked thing: it goes there and uses it.</summary>
    public void OnClick(SceneObject inObject)
    {
        if (
            _ControlMode is not (AvatarControlMode.MOUSE or AvatarControlMode.BOTH)
            || inObject.Get<ObjectClickable>() is not { } clickable
        )
            return;
        var thing = inObject.Transform;
        // Nearby things hear of the click themselves.
        if (clickable._Range == 0 || Vector3.Distance(transform.Position, thing.Position) <= clickable._Range)
            return;
        var goal = thing.Position + thing.DirectionToWorld(clickable._Offset);
        if (GetWayOnGround(goal).Length() < AtGoal)
        {
            inObject.Send("OnActivate");
            return;
        }
        FindPath(transform.Position, goal);
        pState = AvatarState.IDLE;
        mActivateObject = inObject;
    }

    /// <summary>Hears things of the scene that turn it, from -1 to 1.</summary>
    public void OnRotate(float inDir)
    {
        ClearSpline();
        Straighten();
        pRotation = (pCurrentStateData?._RotSpeed ?? 0) * inDir * Clock.Delta;
        transform.Rotate(new Vector3(0, pRotation, 0));
    }

    private Vector3 GetWayOnGround(Vector3 goal) => (goal - transform.Position) with { Y = 0 };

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

    private void Climb(float sideways, float speed)
    {
        var data = pCurrentStateData!;
        if (sideways != 0 || speed != 0)
        {
            mTapped = null;
        }
        else if (mTapped is { } goal)
        {
            var way = transform.DirectionToLocal(goal.Point - transform.Position - transform.Up * _Height);
            (sideways, speed) = ClimbingWall.Follow(way, _WallClimbParams._AttachOffset, data);
        }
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

    /// <summary>Taps on what stands nearer to the viewer than the avatar don't send it, unless it hangs above that.</summary>
    private void WalkToTap(Vector3 tap)
    {
        if (AvAvatar.pAvatarCam == null || AvAvatar.pAvatarCam.Get<Camera>() is not { } view)
            return;
        if (tap.X < 0 || tap.X > Screen.Width || tap.Y < 0 || tap.Y > Screen.Height)
            return;
        var isClimbing = mSubState == AvatarSubState.WALLCLIMB;
        if (Pointers.IsOverCanvas() || !isClimbing && tap.Y <= view.WorldToScreen(transform.Position).Y)
            return;
        // The zone before a wall is no place to go to.
        var layers = (LayerMask)(view.Layers & ~LayerMask.Of("Avatar", "Ignore Raycast", "IgnoreGroundRay"));
        if (!PhysicsWorld.Ray(view.ScreenRay(new Vector2(tap.X, tap.Y)), out var hit, mask: layers))
            return;
        if (hit.Collider.Get<ObjectClickable>() != null)
            return;
        if (!isClimbing)
            MoveTo(hit.Point);
        mTapped = hit;
    }
}
