namespace Zidaz;

using SkiaSharp;

/// <summary>Sprite: part of a texture, or a vector image that is sharp at any size, with a pivot.</summary>
public sealed class Sprite : Asset
{
    /// <summary>Source texture, or null for a vector image.</summary>
    public Texture? Texture { get; internal init; }

    /// <summary>Rectangle from the lower left corner, in pixels of the texture or units of the vector image.</summary>
    public Rect Part { get; internal init; }

    /// <summary>Pivot as fractions of the rectangle.</summary>
    public Vector2 Pivot { get; internal init; } = new(.5f, .5f);

    /// <summary>Nine-slice borders that aren't stretched: left, bottom, right, top.</summary>
    public Vector4 Border { get; internal init; }

    public float PixelsPerUnit { get; internal init; } = 100;

    public Vector2 Size => Part.Size;

    /// <summary>Vector image with y down, as in SVG files. Null for a texture.</summary>
    internal SKPicture? Vector { get; init; }

    /// <summary>Rasterised versions of a vector image.</summary>
    internal VectorImageCache Images => field ??= new VectorImageCache(this);

    /// <summary>Cached appearances of a vector image on canvases.</summary>
    internal ImageCache CanvasCache { get; } = new();

    protected override void OnDestroy()
    {
        Images.Dispose();
        CanvasCache.Dispose();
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
