namespace DEZidaz.Avatar;

/// <summary>What a climber feels with its hands. A zone with the tag "WallClimb" lies before a wall of the layer "Wall".</summary>
public static class ClimbingWall
{
    public const string ZoneTag = "WallClimb";

    /// <summary>Metres to a goal at which a climber slows down.</summary>
    private const float Near = .2f;

    /// <summary>The wall that somebody looks at.</summary>
    public static bool IsAhead(Vector3 chest, Vector3 forward, out RayHit wall) =>
        PhysicsWorld.Ray(new Ray(chest, forward), out wall, mask: LayerMask.Of("Wall"));

    /// <summary>False past its top and its sides.</summary>
    /// <param name="wall">To hold on to; null where the hands find none.</param>
    public static bool IsInReach(Vector3 chest, Vector3 forward, float reach, out RayHit? wall)
    {
        var layers = (LayerMask)(Utilities.GetGroundRayCheckLayers() | LayerMask.Of("IgnoreGroundRay"));
        var isInZone = false;
        wall = null;
        foreach (var hit in PhysicsWorld.RayAll(new Ray(chest - forward * reach, forward), 2 * reach, layers))
        {
            if (hit.Collider.Owner.Tag == ZoneTag)
                isInZone = true;
            else if (!hit.Collider.IsTrigger)
                wall ??= hit;
        }
        // The ray may have begun inside the zone.
        return isInZone || PhysicsWorld.Overlap(chest, .01f).Exists(collider => collider.Owner.Tag == ZoneTag);
    }

    /// <summary>The way of the finger: to a point of the wall, up to what lies above it, or down to the ground.</summary>
    /// <param name="way">From the chest to the goal, as the climber sees it.</param>
    /// <param name="offset">Between climber and wall.</param>
    public static (float Sideways, float Speed) Follow(Vector3 way, float offset, AvatarStateData data)
    {
        if (MathF.Abs(way.Z) > offset + Near)
            return (0, way.Y > 0 ? data._MaxForwardSpeed : -data._MaxBackwardSpeed);
        return (Math.Clamp(way.X / Near, -1, 1), Math.Clamp(way.Y / Near, -1, 1) * data._MaxForwardSpeed);
    }
}
