namespace Zidaz;

using SkiaSharp;

/// <summary>Renders models, sprites, lines and particles on a canvas, in the drawing order of the widgets.</summary>
internal interface ICanvasModelPainter
{
    /// <summary>Rises each time the models are rendered again.</summary>
    int Version { get; }

    /// <summary>Prepares the models of a canvas. Called once per frame, before the canvas is painted.</summary>
    /// <param name="figures">In drawing order. Models without a widget between them form one figure.</param>
    void Prepare(Canvas canvas, IReadOnlyList<IReadOnlyList<Renderer>> figures);

    /// <summary>Paints one of the prepared models and returns the pixels that it covers. Clipping and opacity are already set.</summary>
    SKRectI Paint(SKCanvas surface, Renderer renderer);

    /// <summary>Paints what is nearer to an orthographic camera than the canvas just painted, but not nearer than a later one.</summary>
    void PaintNearer(SKCanvas surface, IReadOnlyList<Canvas> canvases, int painted);
}
