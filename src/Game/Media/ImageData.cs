namespace DEZidaz;

/// <summary>Pictures that the child has made: none are kept yet.</summary>
public class ImageData
{
    public static void Reset() { }
}
