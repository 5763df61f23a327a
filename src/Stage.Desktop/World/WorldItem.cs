namespace Zidaz.Desktop;

/// <summary>What one material of a renderer covers, in a camera's view.</summary>
/// <param name="Part">The number of the material.</param>
/// <param name="Depth">Along the view axis: where solid things end, the middle of others.</param>
internal readonly record struct WorldItem(
    Renderer Renderer,
    Standing Standing,
    Material Material,
    int Part,
    float Depth
);
