namespace Zidaz;

/// <summary>Rays, sweeps and overlaps in space. They see every change made before the call.</summary>
public static class PhysicsWorld
{
    /// <summary>Metres a second, squared.</summary>
    public static Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    /// <summary>0 lets bodies, agents and contacts rest.</summary>
    public static float FixedStep { get; set; } = 1f / Clock.Rate;

    /// <summary>The nearest hit. Without a mask every layer but "Ignore Raycast" counts; triggers are met, too.</summary>
    public static bool Ray(Ray ray, out RayHit hit, float distance = float.PositiveInfinity, LayerMask? mask = null) => throw new NotImplementedException();

    /// <summary>All hits, nearest first.</summary>
    public static List<RayHit> RayAll(Ray ray, float distance = float.PositiveInfinity, LayerMask? mask = null) => throw new NotImplementedException();

    public static bool SphereSweep(Ray ray, float radius, out RayHit hit, float distance = float.PositiveInfinity, LayerMask? mask = null) => throw new NotImplementedException();

    /// <summary>Everything that touches a sphere, in the order of creation.</summary>
    public static List<Collider> Overlap(Vector3 center, float radius, LayerMask? mask = null) => throw new NotImplementedException();
}
