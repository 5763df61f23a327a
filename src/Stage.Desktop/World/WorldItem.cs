namespace Zidaz.Desktop;

/// <summary>A renderer in a camera's view, with its depth along the view axis.</summary>
internal readonly record struct WorldItem(Renderer Renderer, Standing Standing, Material Material, float Depth);
