namespace Zidaz;

public enum CanvasMode
{
    Overlay,
    Camera,
    World,
}
