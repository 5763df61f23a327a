namespace Zidaz;

/// <summary>A set of layers, one bit for each.</summary>
public record struct LayerMask(int Bits)
{
    public static readonly LayerMask Everything = new(-1);
    public static readonly LayerMask Nothing = new(0);

    /// <summary>What rays meet when no mask is given: every layer but "Ignore Raycast".</summary>
    public static readonly LayerMask Rays = new(~(1 << Layers.IgnoreRaycast));

    /// <summary>Unknown names are left out.</summary>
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
