namespace DEZidaz.Pet;

/// <summary>Keeps near its avatar: an unseen goal beside that, which the pet runs to, the faster the further away it is.</summary>
public partial class PetBase
{
    /// <summary>Where a search for a free place begins, above the avatar.</summary>
    private const float SearchHeight = 4;
    private const string FollowerName = "AvatarFollower";

    public bool _FollowAvatar = true;
    public bool _FollowFront;

    /// <summary>Degrees between two places that are tried round the avatar.</summary>
    public float _AvatarDistanceCheckInterval = 5;

    /// <summary>Kept, without effect: the last of <see cref="_PetFollowArray"/> counts.</summary>
    public float _TeleportToAvatarDistanceThreshold = 20;
    public float _MaxHeightDiffWithAvatar = 1.5f;

    /// <summary>Degrees from the avatar's heading.</summary>
    public float _StartOffsetFront;
    public float _StartOffsetRear = 100;
    public float _FollowFrontDistance = 2.5f;
    public float _FollowRearDistance = 1.5f;

    /// <summary>Seconds in which it changes its speed.</summary>
    public float _TweenTime = 1;
    public PetFollowArray[] _PetFollowArray;
    public float _UpdateAvatarTargetPositionDelayRate = .2f;

    /// <summary>Squared metres that the avatar must have gone before the place beside it moves, too.</summary>
    public float _AvatarTargetPositionDistanceOffset = .1f;

    /// <summary>Degrees that the next pet stands further round, where several follow.</summary>
    public static float pAvatarOffSetOffSetNow;

    [NotInScene]
    public Transform? mAvatarTarget;

    /// <summary>It shall come as soon as the avatar's camera is there.</summary>
    [NotInScene]
    public bool mMoveToAvatarPostponed;

    /// <summary>What it faces beside the avatar, in the avatar's own space.</summary>
    [NotInScene]
    public Vector3 mAvatarLookAt;

    [NotInScene]
    public float mAvatarOffsetSign = 1;

    [NotInScene]
    public float mAvatarOffsetOffset;

    [NotInScene]
    public bool mTweenTimeSet;

    [NotInScene]
    public float mTweenTime;

    /// <summary>The entry of <see cref="_PetFollowArray"/> in use; -1 for none.</summary>
    [NotInScene]
    public int mPathIndex = -1;

    [NotInScene]
    public Vector3 mAvatarPrevPos = new(-100);

    [NotInScene]
    public double mNextUpdateAvatarTargetPostionTime;

    private float mSpeedBefore;

    static PetBase() => Stage.Resetting += () => pAvatarOffSetOffSetNow = 0;

    [Living]
    public AvatarController? pAvatarController
    {
        get => field.OrNull();
        set;
    }

    public bool FollowingAvatar() => _FollowAvatar && mAvatar != null;

    public virtual void SetFollowAvatar(bool inOn)
    {
        _FollowAvatar = inOn;
        SetState(Character_State.idle);
    }

    /// <summary>The flags have no effect.</summary>
    public override void SetAvatar(Transform? inAvatar, bool inSpawnEffect, bool inTeleportPet)
    {
        base.SetAvatar(inAvatar, inSpawnEffect, inTeleportPet);
        if (inAvatar == null)
            return;
        if (mAvatarTarget == null)
            mAvatarTarget = new SceneObject(FollowerName).Transform;
        pAvatarController = inAvatar.Owner.GetBelow<AvatarController>();
        UpdateAvatarTargetPosition();
    }

    public virtual void UpdateAvatarTargetPosition()
    {
        if (!ChooseSide(mAvatarOffsetOffset, out var angle, out var distance))
            return;
        if (PlaceTarget(angle, distance, _AvatarDistanceCheckInterval, _MaxHeightDiffWithAvatar))
            return;
        mAvatarTarget!.TakePlaceOf(mAvatar!);
    }

    public void MoveToAvatar()
    {
        UpdateAvatarTargetPosition();
        mMoveToAvatarPostponed = AvAvatar.pAvatarCam == null && Camera.Main is null;
        if (mMoveToAvatarPostponed)
            return;
        if (mAvatarTarget == null)
        {
            mAvatarTarget = new SceneObject(FollowerName).Transform;
            UpdateAvatarTargetPosition();
        }
        transform.Position = mAvatarTarget.Position + Vector3.UnitY * (_CanFly && _Hover ? _HoverHeight : 0);
        FallToGround();
        if (mAvatar != null && mAvatar.DirectionToWorld(mAvatarLookAt) is var way && way.LengthSquared() > 0)
            transform.LookAt(transform.Position + way);
    }

    public void MoveToAvatar(bool inPostponed)
    {
        mMoveToAvatarPostponed = inPostponed;
        if (!inPostponed)
            MoveToAvatar();
    }

    /// <summary>The flag has no effect.</summary>
    public void TeleportToAvatar(bool inEffect)
    {
        if (mAvatarTarget != null)
            TeleportTo(mAvatarTarget.Position, mAvatarTarget.Rotation, false);
    }

    /// <summary>The flag has no effect.</summary>
    public void TeleportTo(Vector3 inPosition, Quaternion inRotation, bool inEffect)
    {
        SetPosition(inPosition);
        FallToGround();
        transform.Rotation = inRotation;
        SetState(Character_State.idle);
        ResetOrientationToHorizontal();
    }

    /// <summary>The first entry that reaches further; -1 when none does.</summary>
    public int FindPathIndex(float inDistance) =>
        Array.FindIndex(_PetFollowArray, band => band.FarDistance > inDistance);

    public override bool DoMoveTo(Transform inObject, bool inEndAlign, bool inFly)
    {
        _MoveToDone = false;
        if (mAvatar != null)
        {
            var distance = Vector3.Distance(transform.Position, inObject.Position);
            if (IsLeftBehind(distance, inFly))
            {
                TeleportToAvatar(true);
                return true;
            }
            ChangeBand(distance);
        }
        return base.DoMoveTo(inObject, inEndAlign, inFly);
    }

    public override bool CheckTargetMovedAway()
    {
        if (base.CheckTargetMovedAway())
            return true;
        if (mMoveToTransform != null)
            ChangeBand(Vector3.Distance(transform.Position, mMoveToTransform.Position));
        return false;
    }

    public override void MoveToDone(Transform? inTarget)
    {
        mTweenTimeSet = false;
        mPathIndex = -1;
        _MoveToDone = true;
        base.MoveToDone(inTarget);
        StandStill();
        FallToGround();
        if (inTarget != null && inTarget == mAvatarTarget)
            SetState(Character_State.idle);
    }

    /// <summary>Its legs rest.</summary>
    internal void StandStill()
    {
        if (pAnimator is { } animator)
            animator.SetFloat(SpeedParameter, 0);
    }

    /// <summary>Which side of the avatar it keeps to; false while there is nothing to place.</summary>
    protected bool ChooseSide(float inMoreDegrees, out float outAngle, out float outDistance)
    {
        outAngle = inMoreDegrees + (_FollowFront ? _StartOffsetFront : _StartOffsetRear);
        outDistance = _FollowFront ? _FollowFrontDistance : _FollowRearDistance;
        if (mAvatar != null && mAvatarTarget == null && mAvatar.Owner.IsActive)
            return false;
        mAvatarLookAt = _FollowFront ? Vector3.Zero : Vector3.UnitZ;
        return mAvatar != null && mAvatarTarget != null;
    }

    /// <summary>Puts the goal on free ground beside the avatar, facing as the pet shall; false without any.</summary>
    protected bool PlaceTarget(float inAngle, float inDistance, float inAngleStep, float inMaxHeightDiff)
    {
        if (
            !Utilities.FindPosNextToObject(
                out var place,
                mAvatar!.Owner,
                inDistance,
                SearchHeight,
                ref inAngle,
                inAngleStep,
                inMaxHeightDiff,
                0
            )
        )
            return false;
        mAvatarTarget!.Position = place;
        var seen = (mAvatar.Position + mAvatar.DirectionToWorld(mAvatarLookAt)) with { Y = transform.Position.Y };
        mAvatarTarget.LookAt(seen with { Y = place.Y });
        return true;
    }

    private bool IsLeftBehind(float distance, bool fly)
    {
        if (_PetFollowArray.Length == 0 || distance <= _PetFollowArray[^1].FarDistance)
            return false;
        if (mAvatar!.Owner.Root.Get<AvatarController>() is not { } controller)
            return true;
        return (controller.OnGround() || controller.pSubState == AvatarSubState.SWIMMING) && !fly && _FollowAvatar;
    }

    private void ChangeBand(float distance)
    {
        if (FindPathIndex(distance) is not (>= 0 and var band) || band == mPathIndex)
            return;
        mTweenTime = 0;
        mTweenTimeSet = true;
        mPathIndex = band;
        mSpeedBefore = mMoveSpeed;
    }

    private void BlendFollowSpeed()
    {
        if (mAvatar == null || !mTweenTimeSet || mPathIndex < 0)
            return;
        mTweenTime += Clock.Delta;
        var speed =
            _PetFollowArray[mPathIndex].Speed
            * (mAvatar.Owner.Root.Get<AvatarController>() is { } controller ? controller.pMaxForwardSpeed : _RunSpeed);
        if (mTweenTime > _TweenTime)
        {
            mTweenTime = 0;
            mTweenTimeSet = false;
        }
        else
            speed = Maths.Lerp(mSpeedBefore, speed, mTweenTime / _TweenTime);
        SetMoveSpeed(speed);
        if (mState == Character_State.move && !pIsFlying)
            PlayMoveAnimation();
    }

    private void RefreshFollowSpot()
    {
        if (mMoveToAvatarPostponed && (AvAvatar.pAvatarCam != null || Camera.Main is not null))
            MoveToAvatar();
        if (mAvatar == null || mAvatarTarget == null || Clock.Game <= mNextUpdateAvatarTargetPostionTime)
            return;
        mNextUpdateAvatarTargetPostionTime = Clock.Game + _UpdateAvatarTargetPositionDelayRate;
        if (Vector3.DistanceSquared(mAvatar.Position, mAvatarPrevPos) <= _AvatarTargetPositionDistanceOffset)
            return;
        UpdateAvatarTargetPosition();
        mAvatarPrevPos = mAvatar.Position;
    }
}
