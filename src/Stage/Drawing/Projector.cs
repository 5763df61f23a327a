namespace Zidaz;

/// <summary>Blob shadow: projects a soft round spot onto the first collider below the object.</summary>
public sealed class Projector : Component
{
    /// <summary>Layers that the projection passes through.</summary>
    public LayerMask Ignored
    {
        get;
        set => Picture.Change(ref field, value);
    }

    /// <summary>Radius of the spot.</summary>
    public float Size
    {
        get;
        set => Picture.Change(ref field, value);
    } = .5f;

    /// <summary>Material whose colour defines the spot. Its alpha is the strength. Optional.</summary>
    public Material? Material
    {
        get;
        set => Picture.Change(ref field, value);
    }

    protected override void OnEnable() => Picture.Change();

    protected override void OnDisable() => Picture.Change();
}
