namespace Zidaz;

using SkiaSharp;

/// <summary>What graphics draw with: a Skia canvas in local units, and the tint of what stands above.</summary>
public sealed class CanvasBrush
{
    internal SKCanvas Skia { get; set; } = null!;

    /// <summary>The graphic's colour times the tint of a selectable and the opacity of groups.</summary>
    public Color Color { get; internal set; }
}
