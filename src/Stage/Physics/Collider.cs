namespace Zidaz;

/// <summary>A shape in space that rays and contacts meet.</summary>
public abstract class Collider : Component
{
    /// <summary>Tells who enters, stays and leaves instead of stopping bodies.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>Right whether the collider is on or off.</summary>
    public abstract Bounds WorldBox { get; }
}
