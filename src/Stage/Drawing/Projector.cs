namespace Zidaz;

/// <summary>Lays a soft round spot on the first collider below it.</summary>
public sealed class Projector : Component
{
    /// <summary>Layers that it passes over.</summary>
    public LayerMask Ignored { get; set; }

    /// <summary>Half the width of the spot.</summary>
    public float Size { get; set; } = .5f;

    public Material? Material { get; set; }
}
