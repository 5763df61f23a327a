namespace Zidaz;

/// <summary>Marks root canvases. Its settings are kept, without effect: the screen always has 1280×720 units.</summary>
public sealed class CanvasScaler : Component
{
    public Vector2 ReferenceResolution { get; set; } = new(Screen.Width, Screen.Height);
    public float MatchWidthOrHeight { get; set; }
    public float ScaleFactor { get; set; } = 1;
}
