namespace DEZidaz.ImageData;

/// <summary>Position of a sticker on a picture.</summary>
public class ImageDataDecalPosition
{
    public int X;
    public int Y;
}
