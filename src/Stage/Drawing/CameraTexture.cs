namespace Zidaz;

/// <summary>What a camera draws into. Its pixels are read back only when asked for.</summary>
public sealed class CameraTexture(int width, int height) : Texture(width, height)
{
    /// <summary>Copies the picture as it is now into a plain texture.</summary>
    public Texture Read() => throw new NotImplementedException();
}
