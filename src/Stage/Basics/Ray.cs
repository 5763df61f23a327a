namespace Zidaz;

/// <summary>A half line; the direction has any length.</summary>
public record struct Ray(Vector3 Origin, Vector3 Direction)
{
    /// <summary>The point at a distance from the origin.</summary>
    public readonly Vector3 At(float distance) => Origin + Vector3.Normalize(Direction) * distance;
}
