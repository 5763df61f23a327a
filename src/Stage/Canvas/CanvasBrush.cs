namespace Zidaz;

using SkiaSharp;

/// <summary>Drawing context for the graphics of a canvas, on top of Skia. Coordinates are local units from the pivot, with y up.</summary>
public sealed class CanvasBrush
{
    private readonly SKPaint mPaint = new() { IsAntialias = true };
    private readonly SKPathBuilder mPath = new();
    private readonly ImagePainter mImages;
    private SKMatrix mBase;
    private SKMatrix mMatrix;

    internal CanvasBrush() => mImages = new ImagePainter(this);

    /// <summary>Drawing color: that of the graphic, multiplied by the tint of its control and the opacity of its groups.</summary>
    public Color Color { get; set; }

    internal SKCanvas Skia { get; set; } = null!;

    /// <summary>Transformation from local units (y down) to pixels.</summary>
    internal SKMatrix Matrix
    {
        get => mMatrix;
        set
        {
            mMatrix = value;
            Scale = new Vector2(
                new Vector2(value.ScaleX, value.SkewY).Length(),
                new Vector2(value.SkewX, value.ScaleY).Length()
            );
            Skia.SetMatrix(in mMatrix);
        }
    }

    /// <summary>Pixels per local unit, horizontally and vertically.</summary>
    internal Vector2 Scale { get; private set; }

    /// <summary>True if nothing is rotated or skewed.</summary>
    internal bool IsStraight => mMatrix.SkewX == 0 && mMatrix.SkewY == 0;

    /// <summary>True if the graphic hasn't moved since the last frame, or is new.</summary>
    internal bool IsAtRest { get; set; }

    /// <summary>True if it also looks the same as in the last frame, so that its pixels are worth caching.</summary>
    internal bool IsUnchanged { get; set; }

    /// <summary>Set while drawing if the next frame may look different although no value has changed.</summary>
    internal bool IsTransient { get; set; }

    public void Fill(Rect area, float radius = 0)
    {
        var paint = Plain();
        if (radius > 0)
            Skia.DrawRoundRect(Flip(area), radius, radius, paint);
        else
            Skia.DrawRect(Flip(area), paint);
    }

    /// <summary>Draws a sprite stretched to fill the area.</summary>
    public void Draw(Sprite sprite, Rect area) =>
        mImages.Draw(sprite, sprite.Texture, sprite.Part, area, ImageKind.Plain);

    /// <summary>Draws a nine-slice sprite: its borders keep their size, and the center is stretched.</summary>
    public void DrawSliced(Sprite sprite, Rect area) =>
        mImages.Draw(sprite, sprite.Texture, sprite.Part, area, ImageKind.Sliced);

    /// <summary>Draws a sprite repeatedly in its original size, starting from the lower left corner.</summary>
    public void DrawTiled(Sprite sprite, Rect area) => mImages.DrawTiled(sprite, area);

    /// <summary>Draws part of a texture, given in fractions from its lower left corner.</summary>
    public void Draw(Texture texture, Rect part, Rect area)
    {
        var size = new Vector2(texture.Width, texture.Height);
        mImages.Draw(null, texture, Rect.FromCorners(part.Min * size, part.Max * size), area, ImageKind.Plain);
    }

    internal void Draw(SKTextBlob text, Color color)
    {
        var paint = Plain();
        paint.Color = new SKColor(color.ToArgb());
        Skia.DrawText(text, 0, 0, paint);
    }

    /// <summary>Starts a frame. The matrix converts screen units (from the upper left corner) to pixels.</summary>
    internal void Begin(SKCanvas surface, SKMatrix place)
    {
        Skia = surface;
        mBase = place;
    }

    /// <summary>Sets the transformation of the next graphic. Only x and y are used.</summary>
    internal void MoveTo(in Matrix4x4 place)
    {
        var b = mBase;
        var x = place.M41;
        var y = Screen.Height - place.M42;
        Matrix = new SKMatrix(
            b.ScaleX * place.M11 - b.SkewX * place.M12,
            -b.ScaleX * place.M21 + b.SkewX * place.M22,
            b.ScaleX * x + b.SkewX * y + b.TransX,
            b.SkewY * place.M11 - b.ScaleY * place.M12,
            -b.SkewY * place.M21 + b.ScaleY * place.M22,
            b.SkewY * x + b.ScaleY * y + b.TransY,
            0,
            0,
            1
        );
    }

    internal void Push() => Skia.Save();

    internal void Pop()
    {
        Skia.Restore();
        Skia.SetMatrix(in mMatrix);
    }

    internal void Clip(Rect area, float radius = 0)
    {
        if (radius <= 0)
        {
            Skia.ClipRect(Flip(area), SKClipOperation.Intersect, !IsStraight);
            return;
        }
        using var shape = new SKRoundRect(Flip(area), radius);
        Skia.ClipRoundRect(shape, SKClipOperation.Intersect, antialias: true);
    }

    /// <summary>Clips to a sector of a circle that starts at the top, for radial progress.</summary>
    internal void ClipPie(Rect area, float amount, bool clockwise)
    {
        var center = area.Center;
        var reach = area.Size.Length();
        mPath.MoveTo(center.X, -center.Y);
        mPath.ArcTo(
            new SKRect(center.X - reach, -center.Y - reach, center.X + reach, -center.Y + reach),
            -90,
            amount * (clockwise ? 360 : -360),
            forceMoveTo: false
        );
        mPath.Close();
        using var path = mPath.Detach();
        Skia.ClipPath(path, SKClipOperation.Intersect, antialias: true);
    }

    internal static SKRect Flip(Rect area) => new(area.Left, -area.Top, area.Right, -area.Bottom);

    private SKPaint Plain()
    {
        mPaint.Color = new SKColor(Color.ToArgb());
        return mPaint;
    }
}
