namespace Zidaz;

/// <summary>Base class of all colliders, in 3D and 2D. Raycasts and contacts take every change into account immediately.</summary>
public abstract class ColliderBase : Component
{
    /// <summary>True for a trigger: it reports objects that enter, stay and leave, but doesn't stop them.</summary>
    public bool IsTrigger
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Bounding box in world space. Also valid while the collider is disabled.</summary>
    public abstract Bounds WorldBox { get; }

    internal abstract CollisionWorld World { get; }

    /// <summary>If false, triggers, rigid bodies and walkers ignore this collider.</summary>
    internal virtual bool IsNoticed => true;

    /// <summary>Bounding box used in the collision tree.</summary>
    internal virtual Bounds ContactBox => WorldBox;

    /// <summary>Node in the tree for raycasts. Managed by <see cref="CollisionWorld"/>.</summary>
    internal ColliderProxy? Proxy { get; set; }

    /// <summary>True while the collider is queued for an update of its position.</summary>
    internal bool IsStale { get; set; }

    /// <summary>True if the collider has changed since contacts were last reported.</summary>
    internal bool HasMoved { get; set; }

    /// <summary>Version number of the shape. Rigid bodies rebuild their shapes when it changes.</summary>
    internal int ShapeVersion { get; private set; }

    /// <summary>Registers the collider. Called before all hooks, so that their raycasts can already hit it.</summary>
    internal void Register()
    {
        Transform.Moved += Invalidate;
        Invalidate();
    }

    internal void Invalidate() => World.Invalidate(this);

    /// <summary>Recalculates the cached data for raycasts after a movement.</summary>
    internal abstract void Place();

    /// <summary>Intersects the shape with a ray whose direction is normalized, and returns the distance.</summary>
    internal abstract bool IntersectsRay(Vector3 origin, Vector3 direction, out float distance, out Vector3 normal);

    /// <summary>Adds its convex parts that may touch a box.</summary>
    internal abstract void AddParts(Bounds near, List<ConvexPart> parts);

    protected override void OnEnable()
    {
        base.OnEnable();
        Invalidate();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Invalidate();
    }

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        ShapeVersion++;
        if (Owner is { IsLive: true })
            Invalidate();
    }
}
