namespace Zidaz;

using SkiaSharp;

/// <summary>A part of a texture, or a vector picture that is sharp at any size, with a pivot.</summary>
public sealed class Sprite : Asset
{
    /// <summary>None behind a vector picture.</summary>
    public Texture? Texture { get; internal init; }

    /// <summary>In pixels of the texture, or units of the vector picture, from the lower left.</summary>
    public Rect Part { get; internal init; }

    /// <summary>As fractions of the rectangle.</summary>
    public Vector2 Pivot { get; internal init; } = new(.5f, .5f);

    /// <summary>Left, bottom, right, top: what stays unstretched in a sliced image.</summary>
    public Vector4 Border { get; internal init; }

    public float PixelsPerUnit { get; internal init; } = 100;

    public Vector2 Size => Part.Size;

    /// <summary>Drawn with y down, as vector files have it.</summary>
    internal SKPicture? Vector { get; init; }

    /// <summary>A vector picture's pixels.</summary>
    internal SpriteImages Images => field ??= new SpriteImages(this);

    /// <summary>What canvases keep of a vector picture.</summary>
    internal StillPictures Pictures { get; } = new();

    protected override void OnDestroy()
    {
        Images.Dispose();
        Pictures.Dispose();
    }

    public static Sprite Create(
        Texture texture,
        Rect part,
        Vector2 pivot,
        float pixelsPerUnit = 100,
        Vector4 border = default
    ) =>
        new()
        {
            Name = texture.Name,
            Texture = texture,
            Part = part,
            Pivot = pivot,
            PixelsPerUnit = pixelsPerUnit,
            Border = border,
        };
}
