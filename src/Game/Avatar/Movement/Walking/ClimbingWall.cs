namespace DEZidaz.Avatar;

/// <summary>
/// Raycasts with which a climber finds the wall. A trigger zone with the tag "WallClimb" lies in front of each wall, which is on the layer
/// "Wall".
/// </summary>
public static class ClimbingWall
{
    public const string ZoneTag = "WallClimb";

    /// <summary>Distance in meters from the goal at which a climber slows down.</summary>
    private const float Near = .2f;

    /// <summary>Finds the wall in front of an avatar.</summary>
    public static bool IsAhead(Vector3 chest, Vector3 forward, out RayHit wall) =>
        PhysicsWorld.Ray(new Ray(chest, forward), out wall, mask: LayerMask.Of("Wall"));

    /// <summary>Returns false beyond the top and the sides of the wall.</summary>
    /// <param name="wall">Surface to hold on to; null if there is none within reach.</param>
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
        // The ray may have started inside the zone, which it doesn't hit then.
        return isInZone || PhysicsWorld.Overlap(chest, .01f).Exists(collider => collider.Owner.Tag == ZoneTag);
    }

    /// <summary>
    /// Steers a climber to where the finger has tapped: to a point of the wall, up to something above it, or down to the ground.
    /// </summary>
    /// <param name="way">From the chest to the goal, in the climber's local space.</param>
    /// <param name="offset">Distance between climber and wall.</param>
    public static (float Sideways, float Speed) Follow(Vector3 way, float offset, AvatarStateData data)
    {
        if (MathF.Abs(way.Z) > offset + Near)
            return (0, way.Y > 0 ? data._MaxForwardSpeed : -data._MaxBackwardSpeed);
        return (Math.Clamp(way.X / Near, -1, 1), Math.Clamp(way.Y / Near, -1, 1) * data._MaxForwardSpeed);
    }
}
