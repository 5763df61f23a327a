namespace Zidaz;

/// <summary>Rays and points in the flat world. A ray does hit what it starts in.</summary>
public static class FlatWorld
{
    public static Vector2 Gravity { get; set; } = new(0, -9.81f);

    /// <summary>The nearest hit; a zero direction asks what lies at the point, of several the one with the smallest z.</summary>
    public static bool Ray(Vector2 origin, Vector2 direction, out FlatHit hit, float distance = float.PositiveInfinity, LayerMask? mask = null) => throw new NotImplementedException();

    public static FlatCollider? At(Vector2 point, LayerMask? mask = null) => throw new NotImplementedException();

    /// <summary>All flat colliders on a camera's ray, nearest first.</summary>
    public static List<FlatCollider> OnRay(Ray ray, LayerMask? mask = null) => throw new NotImplementedException();
}
