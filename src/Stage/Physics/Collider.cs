namespace Zidaz;

/// <summary>A shape in space that rays and contacts meet.</summary>
public abstract class Collider : Component
{
    /// <summary>Tells who enters, stays and leaves instead of stopping bodies.</summary>
    public bool IsTrigger { get; set => Change(ref field, value); }

    /// <summary>Right whether the collider is on or off.</summary>
    public abstract Bounds WorldBox { get; }

    /// <summary>Its form in the world.</summary>
    internal abstract Form Form { get; }

    /// <summary>Where a ray meets its outside; a direction of length 1.</summary>
    internal abstract bool Meets(Ray ray, ref RayHit hit);

    private protected static void Change<T>(ref T field, T value)
    {
        field = value;
        ColliderSet.Change();
    }
}
