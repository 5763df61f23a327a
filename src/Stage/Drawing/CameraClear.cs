namespace Zidaz;

public enum CameraClear
{
    Sky,
    Color,
    Depth,
    Nothing,
}
