namespace Zidaz;

/// <summary>Marker component of root canvases. The reference resolution is stored but has no effect: the screen always has 1280×720 units.</summary>
public sealed class CanvasScaler : Component
{
    public Vector2 ReferenceResolution { get; set; } = new(Screen.Width, Screen.Height);
}
