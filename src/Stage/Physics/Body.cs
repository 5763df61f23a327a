namespace Zidaz;

/// <summary>Lets an object fall and be pushed.</summary>
public sealed class Body : Component
{
    /// <summary>Moved by code alone.</summary>
    public bool IsKinematic { get; set; }

    public bool UsesGravity { get; set; } = true;

    public float Mass { get; set; } = 1;

    [NotInScene]
    public Vector3 Velocity { get; set; }
}
