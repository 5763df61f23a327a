namespace Zidaz;

/// <summary>
/// Ground on which agents find their ways: what of a box, seen from above, is free of obstacles, at the height of the
/// colliders. Surfaces are joined by links only. It is built before the first question; call <see cref="Build"/> after moving
/// walls or furniture.
/// </summary>
public sealed class NavigationSurface : Component
{
    /// <summary>What floats, is carried or moves by itself is no ground.</summary>
    private static readonly LayerMask Solid = ~LayerMask
        .Of(
            "TransparentFX",
            "Ignore Raycast",
            "IgnoreGroundRay",
            "Water",
            "UI",
            "Avatar",
            "MMOAvatar",
            "Collectibles",
            "DraggedObject",
            "Marker",
            "2DNGUI",
            "3DNGUI"
        )
        .Bits;

    private SurfaceGrid? mGrid;

    /// <summary>The middle of the box, from the object.</summary>
    public Vector3 Center
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Rays start at its top: keep that below the ceiling.</summary>
    public Vector3 Size
    {
        get;
        set => Change(ref field, value);
    } = new(10, 2, 10);

    /// <summary>Air between the middle of an agent and a wall.</summary>
    public float Clearance
    {
        get;
        set => Change(ref field, value);
    } = .2f;

    /// <summary>How finely it is looked at, in metres.</summary>
    public float Grain
    {
        get;
        set => Change(ref field, value);
    } = .25f;

    /// <summary>What agents can leave out by their mask; see <see cref="Navigation.Area"/>.</summary>
    public string Area
    {
        get;
        set => Change(ref field, value);
    } = Navigation.Walkable;

    public LayerMask Layers
    {
        get;
        set => Change(ref field, value);
    } = Solid;

    internal SurfaceGrid Grid => mGrid ??= new SurfaceGrid(this);

    /// <summary>Looks at its colliders anew, before the next question.</summary>
    public void Build()
    {
        mGrid = null;
        NavigationGraph.Change();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Build();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Build();
    }

    private void Change<T>(ref T field, T value)
    {
        field = value;
        if (Owner is { IsLive: true })
            Build();
    }
}
