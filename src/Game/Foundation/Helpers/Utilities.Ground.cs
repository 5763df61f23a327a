namespace DEZidaz;

/// <summary>What lies below a point.</summary>
public static partial class Utilities
{
    private const string IgnoredLayersKey = "GroundCheckIgnoreLayers";

    // The layers to ignore; -1 until the configuration names them.
    private static int mRCL = -1;

    /// <summary>Every layer but those that the game's configuration leaves out; none as long as it says nothing.</summary>
    public static LayerMask GetGroundRayCheckLayers()
    {
        if (mRCL == -1 && GameConfig.GetKeyValues(IgnoredLayersKey) is { } names) mRCL = LayerMask.Of([.. names]);
        return ~mRCL;
    }

    /// <summary>The height below a point; minus infinity without ground.</summary>
    public static float GetGroundHeight(Vector3 start, float dist)
    {
        GetGroundHeight(start, dist, out var height);
        return height;
    }

    public static Collider? GetGroundHeight(Vector3 start, float dist, out float groundHeight) => GetGroundHeight(start, dist, out groundHeight, out _);

    public static Collider? GetGroundHeight(Vector3 start, float dist, out float groundHeight, out Vector3 normal)
    {
        (groundHeight, normal) = (float.NegativeInfinity, default);
        if (!PhysicsWorld.Ray(new Ray(start, -Vector3.UnitY), out var hit, dist, GetGroundRayCheckLayers())) return null;
        (groundHeight, normal) = (hit.Point.Y, hit.Normal);
        return hit.Collider;
    }
}
