namespace Zidaz;

/// <summary>Ray for raycasts. The direction needn't be normalized.</summary>
public record struct Ray(Vector3 Origin, Vector3 Direction)
{
    /// <summary>Returns the point at a distance from the origin, in world units.</summary>
    public readonly Vector3 At(float distance) => Origin + Vector3.Normalize(Direction) * distance;
}
