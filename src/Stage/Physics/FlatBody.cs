namespace Zidaz;

/// <summary>Lets an object of the flat world fall and be pushed.</summary>
public sealed class FlatBody : Component
{
    public bool IsKinematic { get; set; }

    /// <summary>How strongly it falls; 1 as on earth.</summary>
    public float GravityScale { get; set; } = 1;

    public float Mass { get; set; } = 1;

    [NotInScene]
    public Vector2 Velocity { get; set; }
}
