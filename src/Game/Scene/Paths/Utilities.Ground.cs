namespace DEZidaz;

/// <summary>Ground checks: raycasts that find the ground below a point or near an object.</summary>
public static partial class Utilities
{
    private const string IgnoredLayersKey = "GroundCheckIgnoreLayers";
    private const float Abyss = -10000;

    // Layers to ignore; -1 (all) until the configuration names them.
    private static int mRCL = -1;

    /// <summary>
    /// Returns the layers that count as ground: all but those that the game's configuration excludes, or none while that is missing.
    /// </summary>
    public static LayerMask GetGroundRayCheckLayers()
    {
        if (mRCL == -1 && GameConfig.GetKeyValues(IgnoredLayersKey) is { } names)
            mRCL = LayerMask.Of([.. names]);
        return ~mRCL;
    }

    /// <summary>Returns the height of the ground below a point, or negative infinity if there is none.</summary>
    public static float GetGroundHeight(Vector3 start, float dist)
    {
        GetGroundHeight(start, dist, out var height);
        return height;
    }

    public static Collider? GetGroundHeight(Vector3 start, float dist, out float groundHeight) =>
        GetGroundHeight(start, dist, out groundHeight, out _);

    public static Collider? GetGroundHeight(Vector3 start, float dist, out float groundHeight, out Vector3 normal)
    {
        groundHeight = float.NegativeInfinity;
        normal = default;
        if (!PhysicsWorld.Ray(new Ray(start, -Vector3.UnitY), out var hit, dist, GetGroundRayCheckLayers()))
            return null;
        groundHeight = hit.Point.Y;
        normal = hit.Normal;
        return hit.Collider;
    }

    /// <summary>Finds the ground that carries somebody: like <see cref="GetGroundHeight(Vector3, float)"/>, but without triggers.</summary>
    public static Collider? GetSolidGround(Vector3 start, float dist, out float groundHeight, out Vector3 normal)
    {
        var ground = GetGroundHeight(start, dist, out groundHeight, out normal);
        if (ground == null || !ground.IsTrigger)
            return ground;
        var solid = PhysicsWorld
            .RayAll(new Ray(start, -Vector3.UnitY), dist, GetGroundRayCheckLayers())
            .Find(hit => !hit.Collider.IsTrigger);
        (groundHeight, normal) = (solid.Collider == null ? float.NegativeInfinity : solid.Point.Y, solid.Normal);
        return solid.Collider;
    }

    public static bool FindPosNextToObject(out Vector3 position, SceneObject target, float distance)
    {
        var startAngle = 0f;
        return FindPosNextToObject(out position, target, distance, 100, ref startAngle, 45, 10, 0);
    }

    /// <summary>
    /// Finds ground at a distance from an object: in front of it or, where the ground is too high, further round in steps of an angle.
    /// </summary>
    public static bool FindPosNextToObject(
        out Vector3 position,
        SceneObject target,
        float distance,
        float height,
        ref float startAngle,
        float angleStep,
        float maxHeightDiff,
        float targetOffset
    )
    {
        position = Vector3.Zero;
        var from = target.Transform.Position;
        // A step of 0 would loop for ever.
        for (var turned = 0f; turned < 360; turned += Math.Max(angleStep, 1))
        {
            var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, (startAngle + turned) * Maths.DegreesToRadians);
            var way = Vector3.Transform(target.Transform.Forward, turn);
            var above = from + way * distance + new Vector3(0, targetOffset + height, 0);
            var isGround = PhysicsWorld.Ray(
                new Ray(above, -Vector3.UnitY),
                out var hit,
                mask: GetGroundRayCheckLayers()
            );
            var climb = isGround ? hit.Point.Y - from.Y : float.NegativeInfinity;
            if (climb > maxHeightDiff)
                continue;
            startAngle += turned;
            var isFree = isGround && hit.Point.Y > Abyss && climb >= -maxHeightDiff;
            position = isFree ? hit.Point : new Vector3(0, Abyss, 0);
            return isFree;
        }
        return false;
    }
}
