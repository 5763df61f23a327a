namespace Zidaz;

using SkiaSharp;

/// <summary>What graphics draw with, in local units from the pivot, y up, in their colour.</summary>
public sealed class CanvasBrush
{
    private const int MostTints = 256;
    private static readonly Dictionary<uint, SKColorFilter> Tints = [];

    private readonly SKPaint mPaint = new() { IsAntialias = true };
    private readonly SKPaint mImagePaint = new();
    private readonly SKPath mPath = new();
    private SKMatrix mBase, mLocal;

    /// <summary>The graphic's colour times the tint of a selectable and the opacity of groups.</summary>
    public Color Color { get; set; }

    internal SKCanvas Skia { get; private set; } = null!;

    /// <summary>Pixels that a local unit takes.</summary>
    internal float PixelScale { get; private set; }

    public void Fill(Rect area, float radius = 0)
    {
        var paint = Plain();
        if (radius > 0) Skia.DrawRoundRect(Flip(area), radius, radius, paint);
        else Skia.DrawRect(Flip(area), paint);
    }

    public void FillCircle(Vector2 center, float radius) => Skia.DrawCircle(center.X, -center.Y, radius, Plain());

    /// <summary>A line with round ends and corners; closed, if it ends where it begins.</summary>
    public void DrawLine(ReadOnlySpan<Vector2> points, float width)
    {
        if (points.Length == 0) return;
        mPath.Rewind();
        mPath.MoveTo(points[0].X, -points[0].Y);
        foreach (var point in points[1..]) mPath.LineTo(point.X, -point.Y);
        if (points.Length == 1) mPath.LineTo(points[0].X, -points[0].Y);
        var paint = Plain();
        (paint.Style, paint.StrokeWidth, paint.StrokeCap, paint.StrokeJoin) = (SKPaintStyle.Stroke, width, SKStrokeCap.Round, SKStrokeJoin.Round);
        Skia.DrawPath(mPath, paint);
        paint.Style = SKPaintStyle.Fill;
    }

    /// <summary>Fills the shape between the points.</summary>
    public void FillShape(ReadOnlySpan<Vector2> points)
    {
        if (points.Length < 3) return;
        mPath.Rewind();
        mPath.MoveTo(points[0].X, -points[0].Y);
        foreach (var point in points[1..]) mPath.LineTo(point.X, -point.Y);
        mPath.Close();
        Skia.DrawPath(mPath, Plain());
    }

    /// <summary>A sprite, stretched over the area.</summary>
    public void Draw(Sprite sprite, Rect area)
    {
        if (area.Width <= 0 || area.Height <= 0) return;
        var wanted = Math.Max(area.Width / sprite.Part.Width, area.Height / sprite.Part.Height) * PixelScale;
        var image = sprite.Images.Get(wanted, out var scale);
        // What was painted for a size may end within its last pixels.
        var source = new SKRect(0, 0, sprite.Part.Width * scale, sprite.Part.Height * scale);
        Skia.DrawImage(image, source, Flip(area), Sampling(image.Width / (area.Width * PixelScale), sprite.Vector == null), ImagePaint());
    }

    /// <summary>A sprite whose border keeps its size.</summary>
    public void DrawSliced(Sprite sprite, Rect area)
    {
        if (area.Width <= 0 || area.Height <= 0) return;
        var border = sprite.Border;
        // Too small for its border, the whole sprite shrinks.
        var shrink = Math.Min(1, Math.Min(area.Width / Math.Max(border.X + border.Z, 1), area.Height / Math.Max(border.Y + border.W, 1)));
        var image = sprite.Images.Get(PixelScale * shrink, out var scale);
        var unit = shrink / scale;
        var left = Math.Clamp((int)MathF.Round(border.X * scale), 0, image.Width - 1);
        var top = Math.Clamp((int)MathF.Round(border.W * scale), 0, image.Height - 1);
        var right = Math.Clamp(image.Width - (int)MathF.Round(border.Z * scale), left + 1, image.Width);
        var bottom = Math.Clamp(image.Height - (int)MathF.Round(border.Y * scale), top + 1, image.Height);
        var target = Flip(area);
        target = new SKRect(target.Left / unit, target.Top / unit, target.Right / unit, target.Bottom / unit);
        Skia.Save();
        Skia.Scale(unit);
        Skia.DrawImageNinePatch(image, new SKRectI(left, top, right, bottom), target, SKFilterMode.Linear, ImagePaint());
        Skia.Restore();
    }

    /// <summary>A sprite in its own size, again and again from the lower left.</summary>
    public void DrawTiled(Sprite sprite, Rect area)
    {
        var image = sprite.Images.Get(PixelScale, out var scale);
        var place = SKMatrix.CreateScaleTranslation(1 / scale, 1 / scale, area.Left, -area.Bottom);
        using var shader = image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Linear), place);
        var paint = ImagePaint();
        paint.Shader = shader;
        Skia.DrawRect(Flip(area), paint);
        paint.Shader = null;
    }

    /// <summary>A part of a texture, in fractions from its lower left.</summary>
    public void Draw(Texture texture, Rect part, Rect area)
    {
        if (area.Width <= 0 || area.Height <= 0) return;
        var image = texture.Image;
        var source = new SKRect(part.Left * image.Width, (1 - part.Top) * image.Height, part.Right * image.Width, (1 - part.Bottom) * image.Height);
        Skia.DrawImage(image, source, Flip(area), Sampling(source.Width / (area.Width * PixelScale), texture is not CameraTexture), ImagePaint());
    }

    internal void Draw(SKTextBlob text, float x, float y, Color color)
    {
        var paint = Plain();
        paint.Color = new SKColor(color.ToArgb());
        Skia.DrawText(text, x, y, paint);
    }

    /// <summary>Begins a picture: "place" leads from units of the screen, from its upper left corner, to pixels.</summary>
    internal void Begin(SKCanvas surface, SKMatrix place) => (Skia, mBase) = (surface, place);

    /// <summary>Moves to a place on the screen; only x and y count.</summary>
    internal void MoveTo(in Matrix4x4 place)
    {
        var b = mBase;
        var (x, y) = (place.M41, Screen.Height - place.M42);
        mLocal = new SKMatrix(
            b.ScaleX * place.M11 - b.SkewX * place.M12, -b.ScaleX * place.M21 + b.SkewX * place.M22, b.ScaleX * x + b.SkewX * y + b.TransX,
            b.SkewY * place.M11 - b.ScaleY * place.M12, -b.SkewY * place.M21 + b.ScaleY * place.M22, b.SkewY * x + b.ScaleY * y + b.TransY, 0, 0, 1);
        PixelScale = MathF.Sqrt(Math.Max(Square(mLocal.ScaleX) + Square(mLocal.SkewY), Square(mLocal.SkewX) + Square(mLocal.ScaleY)));
        Skia.SetMatrix(in mLocal);

        static float Square(float value) => value * value;
    }

    internal void Push() => Skia.Save();

    internal void Pop()
    {
        Skia.Restore();
        Skia.SetMatrix(in mLocal);
    }

    internal void Clip(Rect area, float radius = 0)
    {
        var straight = mLocal.SkewX == 0 && mLocal.SkewY == 0;
        if (radius <= 0)
        {
            Skia.ClipRect(Flip(area), SKClipOperation.Intersect, !straight);
            return;
        }
        using var shape = new SKRoundRect(Flip(area), radius);
        Skia.ClipRoundRect(shape, SKClipOperation.Intersect, antialias: true);
    }

    /// <summary>Leaves a piece of a round cake that begins at the top.</summary>
    internal void ClipPie(Rect area, float amount, bool clockwise)
    {
        var (center, reach) = (area.Center, area.Size.Length());
        mPath.Rewind();
        mPath.MoveTo(center.X, -center.Y);
        mPath.ArcTo(new SKRect(center.X - reach, -center.Y - reach, center.X + reach, -center.Y + reach), -90, amount * (clockwise ? 360 : -360), forceMoveTo: false);
        mPath.Close();
        Skia.ClipPath(mPath, SKClipOperation.Intersect, antialias: true);
    }

    internal static SKRect Flip(Rect area) => new(area.Left, -area.Top, area.Right, -area.Bottom);

    private SKPaint Plain()
    {
        mPaint.Color = new SKColor(Color.ToArgb());
        return mPaint;
    }

    private SKPaint ImagePaint()
    {
        var tint = Color.ToArgb();
        mImagePaint.Color = new SKColor(tint | 0xFFFFFF);
        mImagePaint.ColorFilter = (tint & 0xFFFFFF) == 0xFFFFFF ? null : TintOf(tint | 0xFF000000);
        return mImagePaint;
    }

    private static SKColorFilter TintOf(uint color)
    {
        if (Tints.TryGetValue(color, out var filter)) return filter;
        if (Tints.Count == MostTints)
        {
            foreach (var old in Tints.Values) old.Dispose();
            Tints.Clear();
        }
        return Tints[color] = SKColorFilter.CreateBlendMode(new SKColor(color), SKBlendMode.Modulate);
    }

    // Smaller copies help only where pixels would be skipped; pictures that change would need them anew each time.
    private static SKSamplingOptions Sampling(float pixelsForOne, bool still) =>
        new(SKFilterMode.Linear, still && pixelsForOne > 1.5f ? SKMipmapMode.Linear : SKMipmapMode.None);
}
