namespace Zidaz;

/// <summary>Lays a soft round spot on the first collider below it.</summary>
public sealed class Projector : Component
{
    /// <summary>Layers that it passes over.</summary>
    public LayerMask Ignored
    {
        get;
        set => Picture.Change(ref field, value);
    }

    /// <summary>Half the width of the spot.</summary>
    public float Size
    {
        get;
        set => Picture.Change(ref field, value);
    } = .5f;

    /// <summary>Its colour's alpha is the strength of the spot; a plain one without.</summary>
    public Material? Material
    {
        get;
        set => Picture.Change(ref field, value);
    }

    protected override void OnEnable() => Picture.Change();

    protected override void OnDisable() => Picture.Change();
}
