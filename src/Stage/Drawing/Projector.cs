namespace Zidaz;

/// <summary>Blob shadow: projects a soft round spot onto the first collider below the object.</summary>
public sealed class Projector : Component
{
    /// <summary>Layers that the projection passes through.</summary>
    public LayerMask Ignored
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    /// <summary>Radius of the spot.</summary>
    public float Size
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = .5f;

    /// <summary>Material whose color defines the spot. Its alpha is the strength. Optional.</summary>
    public Material? Material
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    protected override void OnEnable() => FramePainter.Invalidate();

    protected override void OnDisable() => FramePainter.Invalidate();
}
