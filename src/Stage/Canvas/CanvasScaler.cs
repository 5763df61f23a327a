namespace Zidaz;

/// <summary>Marks root canvases. Its resolution is kept, without effect: the screen always has 1280×720 units.</summary>
public sealed class CanvasScaler : Component
{
    public Vector2 ReferenceResolution { get; set; } = new(Screen.Width, Screen.Height);
}
