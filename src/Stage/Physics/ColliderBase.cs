namespace Zidaz;

/// <summary>What the colliders of both worlds have in common. Rays and contacts follow every change at once.</summary>
public abstract class ColliderBase : Component
{
    /// <summary>Tells who enters, stays and leaves instead of stopping bodies.</summary>
    public bool IsTrigger
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Right whether the collider is on or off.</summary>
    public abstract Bounds WorldBox { get; }

    internal abstract ColliderWorld World { get; }

    /// <summary>Whether triggers, bodies and walkers know of it.</summary>
    internal virtual bool IsNoticed => true;

    /// <summary>The box in which its world looks for it.</summary>
    internal virtual Bounds ContactBox => WorldBox;

    /// <summary>Its place in the tree that rays walk through; kept by <see cref="ColliderWorld"/>.</summary>
    internal ColliderProxy? Proxy { get; set; }

    /// <summary>Waits to be placed anew.</summary>
    internal bool IsStale { get; set; }

    /// <summary>Something changed since contacts were last told.</summary>
    internal bool HasMoved { get; set; }

    /// <summary>Counts changes of the shape itself, for bodies.</summary>
    internal int ShapeVersion { get; private set; }

    /// <summary>Begins before all hooks, so that those find it with their rays.</summary>
    internal void Join()
    {
        Transform.Moved += Touch;
        Touch();
    }

    internal void Touch() => World.Touch(this);

    /// <summary>Works out what rays need, after a move.</summary>
    internal abstract void Place();

    /// <summary>The distance at which a ray of length 1 meets it.</summary>
    internal abstract bool Meets(Vector3 origin, Vector3 direction, out float distance, out Vector3 normal);

    /// <summary>Adds its convex parts that may touch a box.</summary>
    internal abstract void AddParts(Bounds near, List<ConvexPart> parts);

    protected override void OnEnable()
    {
        base.OnEnable();
        Touch();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Touch();
    }

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        ShapeVersion++;
        if (Owner is { IsLive: true })
            Touch();
    }
}
