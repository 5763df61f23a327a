namespace Zidaz;

using SkiaSharp;

/// <summary>Draws the renderers below a canvas element, at their place in the order of the widgets.</summary>
internal interface ICanvasModels
{
    /// <summary>Counts the times that they were drawn anew.</summary>
    int Version { get; }

    /// <summary>Called once for each canvas with models, before any of it is painted.</summary>
    void Prepare(Canvas canvas, IReadOnlyList<Renderer> renderers);

    /// <summary>Paints one of the prepared renderers, and gives the pixels that it takes; clips and opacity are set on the surface.</summary>
    SKRectI Paint(SKCanvas surface, Renderer renderer);

    /// <summary>Paints what stands nearer to a flat world's camera than the canvas that was just painted, but no nearer than a later one.</summary>
    void PaintNearer(SKCanvas surface, IReadOnlyList<Canvas> canvases, int painted);
}
