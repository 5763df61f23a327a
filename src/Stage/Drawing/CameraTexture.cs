namespace Zidaz;

using SkiaSharp;

/// <summary>What a camera draws into. Its pixels are read back only when asked for.</summary>
public sealed class CameraTexture(int width, int height) : Texture(width, height)
{
    /// <summary>Where the painter keeps the picture.</summary>
    internal IDisposable? Store { get; set; }

    internal override SKImage Image => Picture.Painter.GetImage(this);

    /// <summary>Copies the picture as it is now into a plain texture.</summary>
    public Texture Read()
    {
        var copy = new Texture(Width, Height) { Name = Name };
        Picture.Painter.Read(this, copy.Pixels);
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
