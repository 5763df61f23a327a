namespace Zidaz;

/// <summary>
/// A picture of rectangles, texts and images, drawn above the worlds of all cameras. Overlay canvases measure in screen units from
/// the lower left; camera canvases fill their camera's picture with the same 1280×720 units.
/// </summary>
[Needs(typeof(RectTransform))]
public sealed class Canvas : Component
{
    /// <summary>A nested canvas answers and sets its root's mode.</summary>
    public CanvasMode Mode { get; set; }

    /// <summary>None for overlay canvases.</summary>
    public Camera? Camera { get; set; }

    /// <summary>Among all canvases; for a nested one only with its own order.</summary>
    public int Order { get; set; }

    /// <summary>Takes a nested canvas out of its place in the tree and its masks, into the common order.</summary>
    public bool HasOwnOrder { get; set; }

    /// <summary>Kept, without effect.</summary>
    public string SortingLayer { get; set; } = "Default";

    /// <summary>Kept, without effect.</summary>
    public float ScaleFactor { get; set; } = 1;

    /// <summary>Kept, without effect.</summary>
    public bool PixelPerfect { get; set; }

    public Canvas RootCanvas => Owner.Parent?.GetAbove<Canvas>()?.RootCanvas ?? this;
}
