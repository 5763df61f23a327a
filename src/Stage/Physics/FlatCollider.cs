namespace Zidaz;

/// <summary>A shape of the flat world, which ignores z.</summary>
public abstract class FlatCollider : Component
{
    public bool IsTrigger { get; set; }

    public Vector2 Offset { get; set; }

    public abstract Bounds WorldBox { get; }
}
