namespace DEZidaz.Pet;

/// <summary>
/// Follow position: an invisible target beside the avatar, which the pet runs to. The further away it is, the faster it
/// runs.
/// </summary>
internal sealed class Heel(PetBase pet)
{
    /// <summary>Height above the avatar from which free ground is searched for.</summary>
    private const float SearchHeight = 4;
    private const string GoalName = "AvatarFollower";

    private float mSpeedBefore;

    public Transform? Goal { get; private set; }

    /// <summary>Direction that the pet faces there, in the avatar's local space.</summary>
    public Vector3 Facing { get; private set; }

    /// <summary>Position of the avatar when the target was last updated.</summary>
    public Vector3 AvatarPlace { get; private set; } = new(-100);

    public double NextLook { get; private set; }

    /// <summary>Index of the current entry in the pet's table of follow speeds; -1 for none.</summary>
    public int Band { get; private set; } = -1;

    /// <summary>True while the speed is blending into that of another entry.</summary>
    public bool IsChanging { get; private set; }

    /// <summary>Seconds since that blend began.</summary>
    public float ChangeTime { get; private set; }

    public void Begin()
    {
        if (Goal == null)
            Goal = new SceneObject(GoalName).Transform;
    }

    public void End()
    {
        StageObject.Destroy(Goal == null ? null : Goal.Owner);
        Goal = null;
    }

    /// <summary>
    /// Gets the side of the avatar and the distance that the pet keeps; returns false if there is nothing to place.
    /// </summary>
    public bool ChooseSide(float moreDegrees, out float angle, out float distance)
    {
        angle = moreDegrees + (pet._FollowFront ? pet._StartOffsetFront : pet._StartOffsetRear);
        distance = pet._FollowFront ? pet._FollowFrontDistance : pet._FollowRearDistance;
        if (pet.mAvatar != null && Goal == null && pet.mAvatar.Owner.IsActive)
            return false;
        Facing = pet._FollowFront ? Vector3.Zero : Vector3.UnitZ;
        return pet.mAvatar != null && Goal != null;
    }

    /// <summary>Places the target on free ground beside the avatar; returns false if there is none.</summary>
    public bool Place(float angle, float distance, float angleStep, float maxHeightDiff)
    {
        var avatar = pet.mAvatar!;
        if (
            !Utilities.FindPosNextToObject(
                out var place,
                avatar.Owner,
                distance,
                SearchHeight,
                ref angle,
                angleStep,
                maxHeightDiff,
                0
            )
        )
            return false;
        Goal!.Position = place;
        var seen = (avatar.Position + avatar.DirectionToWorld(Facing)) with { Y = pet.transform.Position.Y };
        Goal.LookAt(seen with { Y = place.Y });
        return true;
    }

    /// <summary>Places the target in a direction from the avatar, in world space, until the avatar moves on.</summary>
    public void PlaceTowards(Vector3 way)
    {
        if (!ChooseSide(0, out _, out var distance))
            return;
        var ahead = pet.mAvatar!.Forward;
        var angle = (MathF.Atan2(way.X, way.Z) - MathF.Atan2(ahead.X, ahead.Z)) / Maths.DegreesToRadians;
        Place(angle, distance, pet._AvatarDistanceCheckInterval, pet._MaxHeightDiffWithAvatar);
        AvatarPlace = pet.mAvatar.Position;
    }

    /// <summary>Called every tick; updates the target at intervals if the avatar has moved.</summary>
    public void Refresh()
    {
        if (pet.mAvatar == null || Goal == null || Clock.Game <= NextLook)
            return;
        NextLook = Clock.Game + pet._UpdateAvatarTargetPositionDelayRate;
        if (Vector3.DistanceSquared(pet.mAvatar.Position, AvatarPlace) <= pet._AvatarTargetPositionDistanceOffset)
            return;
        pet.UpdateAvatarTargetPosition();
        AvatarPlace = pet.mAvatar.Position;
    }

    /// <summary>True if the pet is too far behind to catch up and should teleport.</summary>
    public bool IsLost(float distance, bool flies)
    {
        if (pet._PetFollowArray.Length == 0 || distance <= pet._PetFollowArray[^1].FarDistance)
            return false;
        if (pet.mAvatar!.Owner.Root.Get<AvatarController>() is not { } controller)
            return true;
        return (controller.OnGround() || controller.pSubState == AvatarSubState.SWIMMING)
            && !flies
            && pet._FollowAvatar;
    }

    public void ChooseSpeed(float distance)
    {
        if (pet.FindPathIndex(distance) is not (>= 0 and var band) || band == Band)
            return;
        ChangeTime = 0;
        IsChanging = true;
        Band = band;
        mSpeedBefore = pet.mMoveSpeed;
    }

    /// <summary>Called every tick; blends into the speed of the current entry.</summary>
    public void ChangeSpeed()
    {
        if (pet.mAvatar == null || !IsChanging || Band < 0)
            return;
        ChangeTime += Clock.Delta;
        var usual = pet.mAvatar.Owner.Root.Get<AvatarController>() is { } controller
            ? controller.pMaxForwardSpeed
            : pet._RunSpeed;
        var speed = pet._PetFollowArray[Band].Speed * usual;
        if (ChangeTime > pet._TweenTime)
        {
            ChangeTime = 0;
            IsChanging = false;
        }
        else
            speed = Maths.Lerp(mSpeedBefore, speed, ChangeTime / pet._TweenTime);
        pet.SetMoveSpeed(speed);
        if (pet.mState == Character_State.move && !pet.pIsFlying)
            pet.PlayMoveAnimation();
    }

    public void Arrive()
    {
        IsChanging = false;
        Band = -1;
    }
}
