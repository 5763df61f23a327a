namespace Zidaz;

using SkiaSharp;

/// <summary>Render texture: a texture that a camera draws into. Its pixels stay on the GPU until they are read.</summary>
public sealed class CameraTexture(int width, int height) : Texture(width, height)
{
    /// <summary>Render target in which the painter stores the image.</summary>
    internal IDisposable? Store { get; set; }

    internal override SKImage Image => FramePainter.Backend.GetImage(this);

    /// <summary>Copies the current image to a normal texture.</summary>
    public Texture Read()
    {
        var copy = new Texture(Width, Height) { Name = Name };
        FramePainter.Backend.Read(this, copy.Pixels);
        copy.Apply();
        return copy;
    }

    protected override void OnDestroy()
    {
        Store?.Dispose();
        Store = null;
        base.OnDestroy();
    }
}
