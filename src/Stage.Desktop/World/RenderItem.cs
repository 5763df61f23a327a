namespace Zidaz.Desktop;

/// <summary>Entry of the render queue: one material of a renderer, as seen by a camera.</summary>
/// <param name="Part">Index of the material.</param>
/// <param name="Depth">Distance along the view axis: of the far end for opaque objects, and of the center for others.</param>
internal readonly record struct RenderItem(
    Renderer Renderer,
    RendererCache Cache,
    Material Material,
    int Part,
    float Depth
);
