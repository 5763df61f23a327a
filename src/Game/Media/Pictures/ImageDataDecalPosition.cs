namespace DEZidaz.ImageData;

public class ImageDataDecalPosition
{
    public int X;
    public int Y;
}
