namespace Zidaz;

/// <summary>Base class of everything that cameras render.</summary>
public abstract class Renderer : Component
{
    private Material[] mMaterials = [];

    /// <summary>The renderer's materials, which may be shared with other renderers.</summary>
    public Material[] SharedMaterials
    {
        get => mMaterials;
        set
        {
            mMaterials = value ?? [];
            FramePainter.Invalidate();
        }
    }

    /// <summary>The renderer's private copies of its materials, created on first access. Their names end with " (Instance)".</summary>
    [NotInScene]
    public Material[] Materials
    {
        get
        {
            if (Array.Exists(mMaterials, IsShared))
                mMaterials = Array.ConvertAll(mMaterials, material =>
                    IsShared(material) ? MakeOwn(material) : material
                );
            return mMaterials;
        }
        set => SharedMaterials = value;
    }

    /// <summary>The first of <see cref="Materials"/>, as a private copy.</summary>
    [NotInScene]
    public Material? Material
    {
        get => Materials is [var first, ..] ? first : null;
        set => SharedMaterials = value is null ? [] : [value, .. mMaterials.AsSpan(Math.Min(1, mMaterials.Length))];
    }

    public bool CastsShadow
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = true;

    public bool ReceivesShadow
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = true;

    /// <summary>Drawing order among the alpha blended objects of a camera.</summary>
    public int SortingOrder
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    public abstract Bounds WorldBox { get; }

    /// <summary>Cached data for drawing. Managed by the window.</summary>
    internal object? RenderCache { get; set; }

    /// <summary>Color of the first material. Setting it only affects this renderer.</summary>
    private protected Color FirstColor
    {
        get => mMaterials is [{ } first, ..] ? first.Color : Color.White;
        set
        {
            if (FirstColor != value && Material is { } own)
                own.Color = value;
        }
    }

    protected override void OnEnable() => FramePainter.Invalidate();

    protected override void OnDisable() => FramePainter.Invalidate();

    internal override void CopiedFrom(Component original)
    {
        base.CopiedFrom(original);
        mMaterials = Array.ConvertAll(mMaterials, material => material?.Holder is null ? material! : MakeOwn(material));
    }

    private bool IsShared(Material? material) => material != null && !ReferenceEquals(material.Holder, this);

    private Material MakeOwn(Material material)
    {
        const string Mark = " (Instance)";
        var name = material.Name.EndsWith(Mark) ? material.Name : material.Name + Mark;
        return new Material(material) { Name = name, Holder = this };
    }
}
