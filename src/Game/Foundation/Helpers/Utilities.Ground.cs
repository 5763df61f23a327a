namespace DEZidaz;

public static partial class Utilities
{
    private const string IgnoredLayersKey = "GroundCheckIgnoreLayers";

    /// <summary>Every layer but those that the game's configuration leaves out.</summary>
    public static LayerMask GetGroundRayCheckLayers() => ~(int)LayerMask.Of([.. GameConfig.GetKeyValues(IgnoredLayersKey) ?? []]);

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

    /// <summary>-1 for an unknown name.</summary>
    public static int GetQualityByName(string qualityName) => Array.IndexOf(Quality.Names, qualityName);
}
