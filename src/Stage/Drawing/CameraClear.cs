namespace Zidaz;

/// <summary>What a camera clears before it draws: the image with the sky or a color, only the depth buffer, or nothing.</summary>
public enum CameraClear
{
    Sky,
    Color,
    Depth,
    Nothing,
}
