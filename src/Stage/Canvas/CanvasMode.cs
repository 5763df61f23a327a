namespace Zidaz;

/// <summary>Render mode of a canvas: Overlay is drawn on top of the screen, Camera and World in front of its camera.</summary>
public enum CanvasMode
{
    Overlay,
    Camera,
    World,
}
