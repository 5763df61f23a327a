namespace Zidaz;

/// <summary>Set of layers as a bit mask, used to filter raycasts, collisions and what a camera draws.</summary>
public record struct LayerMask(int Bits)
{
    public static readonly LayerMask Everything = new(-1);
    public static readonly LayerMask Nothing = new(0);

    /// <summary>Default mask for raycasts: every layer except "Ignore Raycast".</summary>
    public static readonly LayerMask Rays = new(~(1 << Layers.IgnoreRaycast));

    /// <summary>Builds a mask from layer names. Unknown names are ignored.</summary>
    public static LayerMask Of(params ReadOnlySpan<string> names)
    {
        var bits = 0;
        foreach (var name in names)
            if (Layers.Number(name) is >= 0 and var layer)
                bits |= 1 << layer;
        return new LayerMask(bits);
    }

    public readonly bool Has(int layer) => (Bits >> layer & 1) != 0;

    public static implicit operator int(LayerMask mask) => mask.Bits;

    public static implicit operator LayerMask(int bits) => new(bits);
}
