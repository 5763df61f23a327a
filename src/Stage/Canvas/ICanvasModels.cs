namespace Zidaz;

using SkiaSharp;

/// <summary>Draws the renderers below a canvas element, at their place in the order of the widgets.</summary>
internal interface ICanvasModels
{
    /// <summary>Called once for each canvas with models, before any of it is painted.</summary>
    void Prepare(Canvas canvas, IReadOnlyList<Renderer> renderers);

    /// <summary>Paints one of the prepared renderers; clips and opacity are set on the surface.</summary>
    void Paint(SKCanvas surface, Renderer renderer);
}
