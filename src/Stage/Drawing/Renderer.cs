namespace Zidaz;

/// <summary>Something that cameras draw.</summary>
public abstract class Renderer : Component
{
    private Material[] mMaterials = [];

    /// <summary>Materials that others may use, too.</summary>
    public Material[] SharedMaterials
    {
        get => mMaterials;
        set
        {
            mMaterials = value ?? [];
            Picture.Change();
        }
    }

    /// <summary>The renderer's own copies from the first reading on, named with " (Instance)" at the end.</summary>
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

    /// <summary>The first of <see cref="Materials"/>.</summary>
    [NotInScene]
    public Material? Material
    {
        get => Materials is [var first, ..] ? first : null;
        set => SharedMaterials = value is null ? [] : [value, .. mMaterials.AsSpan(Math.Min(1, mMaterials.Length))];
    }

    public bool CastsShadow
    {
        get;
        set => Picture.Change(ref field, value);
    } = true;

    public bool ReceivesShadow
    {
        get;
        set => Picture.Change(ref field, value);
    } = true;

    /// <summary>Among the blended things of a camera.</summary>
    public int SortingOrder
    {
        get;
        set => Picture.Change(ref field, value);
    }

    public abstract Bounds WorldBox { get; }

    /// <summary>What the window keeps for drawing it.</summary>
    internal object? Drawn { get; set; }

    /// <summary>The colour of the first material, which changes only this renderer.</summary>
    private protected Color FirstColor
    {
        get => mMaterials is [{ } first, ..] ? first.Color : Color.White;
        set
        {
            if (FirstColor != value && Material is { } own)
                own.Color = value;
        }
    }

    protected override void OnEnable() => Picture.Change();

    protected override void OnDisable() => Picture.Change();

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
