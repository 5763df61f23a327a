namespace Zidaz;

/// <summary>Something that cameras draw.</summary>
public abstract class Renderer : Component
{
    /// <summary>Materials that others may use, too.</summary>
    public Material[] SharedMaterials { get; set; } = [];

    /// <summary>The renderer's own copies from the first reading on, named with " (Instance)" at the end.</summary>
    [NotInScene]
    public Material[] Materials
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    /// <summary>The first of <see cref="Materials"/>.</summary>
    [NotInScene]
    public Material? Material
    {
        get => Materials is [var first, ..] ? first : null;
        set => throw new NotImplementedException();
    }

    public bool CastsShadow { get; set; } = true;

    public bool ReceivesShadow { get; set; } = true;

    /// <summary>Among the blended things of a camera.</summary>
    public int SortingOrder { get; set; }

    public abstract Bounds WorldBox { get; }

    /// <summary>In the view of an active camera that draws its layer.</summary>
    public bool IsSeen { get; internal set; }
}
