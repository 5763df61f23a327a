namespace DEZidaz.Pet;

/// <summary>
/// Movement of pets: following the avatar, teleporting when too far behind, walking around obstacles, and swimming.
/// </summary>
public partial class PetBase
{
    private const string WaterName = "Water";

    /// <summary>Tag of ground whose slope pets ignore.</summary>
    private const string UnevenTag = "NoOrient";

    /// <summary>In meters.</summary>
    private const float Tolerance = .001f;

    /// <summary>In square meters.</summary>
    private const float Unmoved = 1e-8f;

    /// <summary>Duration in seconds of a requested change of height.</summary>
    private const float HeightTime = .5f;

    private readonly Footpath mPath = new();
    private Vector3? mPlaceAfterStep;

    public bool FollowingAvatar() => _FollowAvatar && mAvatar != null;

    public virtual void SetFollowAvatar(bool inOn)
    {
        _FollowAvatar = inOn;
        SetState(Character_State.idle);
    }

    /// <summary>inSpawnEffect and inTeleportPet have no effect.</summary>
    public override void SetAvatar(Transform? inAvatar, bool inSpawnEffect, bool inTeleportPet)
    {
        base.SetAvatar(inAvatar, inSpawnEffect, inTeleportPet);
        if (inAvatar == null)
            return;
        pHeel.Begin();
        pAvatarController = inAvatar.Owner.GetBelow<AvatarController>();
        UpdateAvatarTargetPosition();
    }

    public virtual void UpdateAvatarTargetPosition()
    {
        if (
            pHeel.ChooseSide(mAvatarOffsetOffset, out var angle, out var distance)
            && !pHeel.Place(angle, distance, _AvatarDistanceCheckInterval, _MaxHeightDiffWithAvatar)
        )
            mAvatarTarget!.TakePlaceOf(mAvatar!);
    }

    public override void StandBeside(Vector3 inWay) => pHeel.PlaceTowards(inWay);

    public void MoveToAvatar()
    {
        UpdateAvatarTargetPosition();
        mMoveToAvatarPostponed = AvAvatar.pAvatarCam == null && Camera.Main is null;
        if (mMoveToAvatarPostponed)
            return;
        if (mAvatarTarget == null)
        {
            pHeel.Begin();
            UpdateAvatarTargetPosition();
        }
        transform.Position = mAvatarTarget!.Position + Vector3.UnitY * (_CanFly && _Hover ? _HoverHeight : 0);
        FallToGround();
        if (mAvatar != null && mAvatar.DirectionToWorld(pHeel.Facing) is var way && way.LengthSquared() > 0)
            transform.LookAt(transform.Position + way);
    }

    public void MoveToAvatar(bool inPostponed)
    {
        mMoveToAvatarPostponed = inPostponed;
        if (!inPostponed)
            MoveToAvatar();
    }

    /// <summary>inEffect has no effect.</summary>
    public void TeleportToAvatar(bool inEffect)
    {
        if (mAvatarTarget != null)
            TeleportTo(mAvatarTarget.Position, mAvatarTarget.Rotation, false);
    }

    /// <summary>inEffect has no effect.</summary>
    public void TeleportTo(Vector3 inPosition, Quaternion inRotation, bool inEffect)
    {
        SetPosition(inPosition);
        FallToGround();
        transform.Rotation = inRotation;
        SetState(Character_State.idle);
        ResetOrientationToHorizontal();
    }

    /// <summary>Index of the first speed entry that covers the distance; -1 if it is beyond the last.</summary>
    public int FindPathIndex(float inDistance) =>
        Array.FindIndex(_PetFollowArray, band => band.FarDistance > inDistance);

    public override bool DoMoveTo(Transform inObject, bool inEndAlign, bool inFly)
    {
        _MoveToDone = false;
        if (mAvatar != null)
        {
            var distance = Vector3.Distance(transform.Position, inObject.Position);
            if (pHeel.IsLost(distance, inFly))
            {
                TeleportToAvatar(true);
                return true;
            }
            pHeel.ChooseSpeed(distance);
        }
        return base.DoMoveTo(inObject, inEndAlign, inFly);
    }

    public override bool CheckTargetMovedAway()
    {
        if (base.CheckTargetMovedAway())
            return true;
        if (mMoveToTransform != null)
            pHeel.ChooseSpeed(Vector3.Distance(transform.Position, mMoveToTransform.Position));
        return false;
    }

    public override void MoveToDone(Transform? inTarget)
    {
        pHeel.Arrive();
        _MoveToDone = true;
        base.MoveToDone(inTarget);
        StandStill();
        FallToGround();
        if (inTarget != null && inTarget == mAvatarTarget)
            SetState(Character_State.idle);
    }

    /// <summary>Stops the walking animation.</summary>
    internal void StandStill()
    {
        if (pAnimator is { } animator)
            animator.SetFloat(SpeedParameter, 0);
    }

    /// <summary>Height of the ground below the pet; 0 if there is none.</summary>
    public override float GetGroundHeight() =>
        Utilities.GetGroundHeight(transform.Position + Vector3.UnitY * GroundCheckStartHeight, GroundCheckDist)
            is var height
        && float.IsFinite(height)
            ? height
            : 0;

    public void MoveToHeight(float inHeight)
    {
        mMoveToTimer = inHeight == 0 ? 0 : HeightTime;
        if (inHeight == 0)
            return;
        mMoveToHeight = inHeight;
        mMoveFromHeight = transform.Position.Y;
    }

    public void ResetOrientationToHorizontal()
    {
        if (transform.Forward with { Y = 0 } is var ahead && ahead.LengthSquared() > 0)
            transform.LookAt(transform.Position + ahead);
    }

    /// <summary>Next height on the way to a target height; inSpeed has no effect.</summary>
    public float TweenY(float inTarget, float inSpeed) =>
        Haste.Climb(mPrevHeight, inTarget, Clock.Delta * _HeightTweenSpeed);

    public override void SetPosOnSpline(float p)
    {
        mPrevHeight = transform.Position.Y;
        base.SetPosOnSpline(p);
        transform.Position = transform.Position with { Y = mPrevHeight };
        FallToGround();
    }

    public virtual void FallToGround()
    {
        var isUp = pIsFlying && mState == Character_State.move;
        var top = transform.Position.Y + GroundCheckStartHeight;
        if (isUp && mMoveToTransform != null && mMoveToTransform.Position.Y > top + GroundCheckStartHeight)
            top = mMoveToTransform.Position.Y + GroundCheckStartHeight;
        var from = transform.Position with { Y = top };
        var ground =
            mState == Character_State.move && !isUp
                ? Foothold.Step(this, from, out var height, out var normal)
                : Utilities.GetSolidGround(from, GroundCheckDist, out height, out normal);
        mCurrentGroundNormal = ground == null || ground.Owner.Tag == UnevenTag ? Vector3.UnitY : normal;
        if (ground != null && isUp)
            Stand(ground, TweenY(height + mCurHeightOff, 0));
        else if (ground != null && _CanFly && _Hover)
            Stand(ground, height + _HoverHeight);
        else if (FindWater(from, ground == null ? float.NegativeInfinity : height) is { } water)
            Stand(water, water.Transform.Position.Y);
        else if (ground != null)
            Stand(ground, height);
        else if (mMoveToTransform != null)
            SetHeight(TweenY(mMoveToTransform.Position.Y + mCurHeightOff, 0));
        else
            SetHeight(transform.Position.Y - GroundCheckDist);
    }

    /// <summary>Updates the swimming state from the ground or water that the pet is on.</summary>
    public override void CheckSwim(Collider inCollider)
    {
        var isWater = inCollider.Owner.Layer == Layers.Number(WaterName);
        if (isWater == (pWaterObject != null))
            return;
        if (isWater && transform.Position.Y > inCollider.Transform.Position.Y + Tolerance)
            return;
        mWaterObject = isWater ? inCollider.Owner : null;
        if (mState == Character_State.idle)
            PlayIdleAnimation();
        else if (mState == Character_State.move)
            PlayMoveAnimation();
        ApplySwim(isWater);
    }

    public virtual void ApplySwim(bool inApply) => _IdleAnimName = inApply ? _AnimNameSwim : _AnimNameIdle;

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.Owner.Layer != Layers.Number(WaterName) || IsDeep(other))
            CheckSwim(other);
    }

    protected override void OnTriggerStay(Collider other) => OnTriggerEnter(other);

    protected override void StepTowards(Vector3 inGoal, float inSpeed)
    {
        // Something else is moving the pet already, such as its AI or a leash.
        if (
            mPlaceAfterStep is { } last
            && Vector3.DistanceSquared(last with { Y = 0 }, transform.Position with { Y = 0 }) > Unmoved
        )
        {
            mPlaceAfterStep = transform.Position;
            mPath.Forget();
            return;
        }
        mPrevHeight = transform.Position.Y;
        base.StepTowards(pIsFlying ? inGoal : mPath.FindNext(Owner, _BodyRadius, _BodyHeight, inGoal), inSpeed);
        FallToGround();
        mPlaceAfterStep = transform.Position;
    }

    private void Stand(Collider on, float height)
    {
        SetHeight(height);
        CheckSwim(on);
    }

    private void SetHeight(float height) => transform.Position = transform.Position with { Y = height };

    private Collider? FindWater(Vector3 from, float ground) =>
        PhysicsWorld.Ray(new Ray(from, -Vector3.UnitY), out var hit, GroundCheckDist, LayerMask.Of(WaterName))
        && hit.Collider.Transform.Position.Y - ground > _WadingDepth
            ? hit.Collider
            : null;

    private bool IsDeep(Collider water) => water.Transform.Position.Y - GetGroundHeight() > _WadingDepth;
}
