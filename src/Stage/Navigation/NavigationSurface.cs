namespace Zidaz;

/// <summary>
/// Navigation mesh: the walkable ground inside a box, calculated from the colliders and free of obstacles. Surfaces are
/// only connected by links. Built before the first query; call <see cref="Build"/> after moving walls or furniture.
/// </summary>
public sealed class NavigationSurface : Component
{
    /// <summary>Layers that count as ground. Excludes floating, carried and moving objects.</summary>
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

    /// <summary>Center of the box in local space.</summary>
    public Vector3 Center
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Size of the box. The ground is found by raycasts from its top, which must be below the ceiling.</summary>
    public Vector3 Size
    {
        get;
        set => Change(ref field, value);
    } = new(10, 2, 10);

    /// <summary>Minimum distance between the center of an agent and a wall.</summary>
    public float Clearance
    {
        get;
        set => Change(ref field, value);
    } = .2f;

    /// <summary>Resolution of the grid in meters.</summary>
    public float Grain
    {
        get;
        set => Change(ref field, value);
    } = .25f;

    /// <summary>Area type, which agents can exclude with their mask; see <see cref="Navigation.Area"/>.</summary>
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

    /// <summary>Rebuilds the navigation mesh before the next query.</summary>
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
