namespace DEZidaz.Avatar;

/// <summary>Climbing. A zone with the tag "WallClimb" lies before a wall of the layer "Wall".</summary>
public partial class AvatarController
{
    private const string WallClimbTag = "WallClimb";

    public AvatarWallClimbParams _WallClimbParams = new();

    private Vector3 mLedge;

    /// <summary>An avatar that walks into the wall takes hold of it.</summary>
    private void TakeHoldOfWall()
    {
        if (transform.DirectionToLocal(mVelocity).Z <= pRestThreshold)
            return;
        var ray = new Ray(transform.Position + transform.Up * _Height, transform.Forward);
        if (!PhysicsWorld.Ray(ray, out var wall, mask: LayerMask.Of("Wall")))
            return;
        if (mSpline is null)
            mTapped = null;
        else if (mTapped is { } goal && !ReferenceEquals(goal.Collider.Owner, wall.Collider.Owner))
            return;
        if (180 - Maths.Angle(transform.Forward, wall.Normal) > _WallClimbParams._AttachAngle)
            return;
        transform.Position = wall.Point + wall.Normal * _WallClimbParams._AttachOffset - transform.Up * _Height;
        transform.Forward = -wall.Normal;
        ClearSpline();
        mVelocity = default;
        pSubState = AvatarSubState.WALLCLIMB;
    }

    /// <summary>The way of the finger: to a point of the wall, up to what lies above it, or down to the ground.</summary>
    private (float Sideways, float Speed) ClimbTo(RayHit goal, AvatarStateData data)
    {
        var way = transform.DirectionToLocal(goal.Point - transform.Position - transform.Up * _Height);
        if (MathF.Abs(way.Z) > _WallClimbParams._AttachOffset + AtGoal)
            return (0, way.Y > 0 ? data._MaxForwardSpeed : -data._MaxBackwardSpeed);
        return (Math.Clamp(way.X / AtGoal, -1, 1), Math.Clamp(way.Y / AtGoal, -1, 1) * data._MaxForwardSpeed);
    }

    private void StepOffWall()
    {
        pSubState = AvatarSubState.NORMAL;
        WalkOnFromWall();
    }

    /// <summary>The finger may have pointed further than the wall.</summary>
    private void WalkOnFromWall()
    {
        var goal = mTapped;
        mTapped = null;
        if (goal is not { } place || place.Normal.Y <= SteepestLean)
            return;
        MoveTo(place.Point);
        mTapped = goal;
    }

    /// <summary>Stays at the wall; at its top it pulls itself up, at its side it falls off.</summary>
    private void ClimbOn()
    {
        var forward = Flat(transform.Forward);
        var reach = _WallClimbParams._RaycastDistance;
        var layers = (LayerMask)(Utilities.GetGroundRayCheckLayers() | LayerMask.Of("IgnoreGroundRay"));
        var isInZone = false;
        RayHit? wall = null;
        foreach (
            var hit in PhysicsWorld.RayAll(
                new Ray(transform.Position + transform.Up * _Height - forward * reach, forward),
                2 * reach,
                layers
            )
        )
        {
            if (hit.Collider.Owner.Tag == WallClimbTag)
                isInZone = true;
            else if (!hit.Collider.IsTrigger)
                wall ??= hit;
        }
        // The ray may have begun inside the zone.
        isInZone |= PhysicsWorld
            .Overlap(transform.Position + transform.Up * _Height, .01f)
            .Exists(collider => collider.Owner.Tag == WallClimbTag);
        if (!isInZone)
        {
            if (mVelocity.Y > pRestThreshold && FindLedge())
                PullUp();
            else
                pSubState = AvatarSubState.NORMAL;
        }
        else if (wall is { } found)
        {
            transform.Forward = -found.Normal;
            transform.Position =
                found.Point + transform.DirectionToWorld(new Vector3(0, -_Height, -_WallClimbParams._AttachOffset));
        }
    }

    private bool FindLedge()
    {
        var above =
            transform.Position
            + transform.Up * mWalker.Height
            + transform.Forward * _WallClimbParams._PullUpForwardDistance;
        var isGround = PhysicsWorld.Ray(
            new Ray(above, -Vector3.UnitY),
            out var ground,
            mWalker.Height,
            Utilities.GetGroundRayCheckLayers()
        );
        mLedge = ground.Point;
        return isGround;
    }

    private void PullUp()
    {
        mVelocity = default;
        transform.LocalEuler = new Vector3(0, transform.LocalEuler.Y, 0);
        if (pIsPlayer)
            AvAvatar.pInputEnabled = false;
        pCurrentAnim = mCurrentStateData?._StateAnims._Idle ?? "";
        AvAvatar.PlayAnim(Owner, _WallClimbParams._PullUpAnim, WrapMode.Clamp);
        pState = AvatarState.PAUSED;
        var clip = Owner.GetBelow<ClipPlayer>() is { } player ? player.Find(_WallClimbParams._PullUpAnim) : null;
        CallLater(nameof(StandOnLedge), clip == null ? 0 : clip.Length);
    }

    private void StandOnLedge()
    {
        transform.Position = mLedge;
        pSubState = AvatarSubState.NORMAL;
        pState = AvatarState.IDLE;
        if (pIsPlayer)
            AvAvatar.pInputEnabled = true;
        if (Owner.GetBelow<ClipPlayer>() is { } player)
            player.Stop();
        WalkOnFromWall();
    }
}
