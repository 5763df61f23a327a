namespace Zidaz;

/// <summary>A shape of the flat world, which ignores z.</summary>
public abstract class FlatCollider : Component
{
    public bool IsTrigger { get; set => Change(ref field, value); }

    public Vector2 Offset { get; set => Change(ref field, value); }

    public abstract Bounds WorldBox { get; }

    /// <summary>Its corners in the world, or the middle alone for a circle.</summary>
    internal abstract Vector2[] Corners { get; }

    /// <summary>Of a circle, in the world; else 0.</summary>
    internal virtual float RoundSize => 0;

    internal Form Form => new(Array.ConvertAll(Corners, corner => new Vector3(corner, 0)), RoundSize);

    private protected static void Change<T>(ref T field, T value)
    {
        field = value;
        ColliderSet.Change();
    }
}
