namespace DEZidaz;

/// <summary>Vector of a part: a version, or red, green and blue from 0 to 1.</summary>
public class AvatarDataPartOffset
{
    public float X;
    public float Y;
    public float Z;
}
