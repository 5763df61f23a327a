namespace Zidaz;

using SkiaSharp;

/// <summary>What graphics draw with, in local units from the pivot, y up, in their colour.</summary>
public sealed partial class CanvasBrush
{
    private readonly SKPaint mPaint = new() { IsAntialias = true };
    private readonly SKPath mPath = new();
    private SKMatrix mBase, mLocal;
    private Vector2 mScale;

    /// <summary>The graphic's colour times the tint of a selectable and the opacity of groups.</summary>
    public Color Color { get; set; }

    internal SKCanvas Skia { get; private set; } = null!;

    /// <summary>The graphic stands where it stood in the last picture, or is new.</summary>
    internal bool Stands { get; set; }

    /// <summary>It looks the same, too: its pixels are worth keeping.</summary>
    internal bool Stays { get; set; }

    private bool IsStraight => mLocal.SkewX == 0 && mLocal.SkewY == 0;

    public void Fill(Rect area, float radius = 0)
    {
        var paint = Plain();
        if (radius > 0) Skia.DrawRoundRect(Flip(area), radius, radius, paint);
        else Skia.DrawRect(Flip(area), paint);
    }

    public void FillCircle(Vector2 center, float radius) => Skia.DrawCircle(center.X, -center.Y, radius, Plain());

    /// <summary>A line with round ends and corners.</summary>
    public void DrawLine(ReadOnlySpan<Vector2> points, float width)
    {
        if (points.Length == 0) return;
        SetPath(points);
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
        SetPath(points);
        mPath.Close();
        Skia.DrawPath(mPath, Plain());
    }

    internal void Draw(SKTextBlob text, Color color)
    {
        var paint = Plain();
        paint.Color = new SKColor(color.ToArgb());
        Skia.DrawText(text, 0, 0, paint);
    }

    /// <summary>Begins a picture: "place" leads from units of the screen, from its upper left corner, to pixels.</summary>
    internal void Begin(SKCanvas surface, SKMatrix place) => (Skia, mBase, mIsGpu) = (surface, place, surface.Context != null);

    /// <summary>Moves to a place on the screen; only x and y count.</summary>
    internal void MoveTo(in Matrix4x4 place)
    {
        var b = mBase;
        var (x, y) = (place.M41, Screen.Height - place.M42);
        SetPlace(new SKMatrix(
            b.ScaleX * place.M11 - b.SkewX * place.M12, -b.ScaleX * place.M21 + b.SkewX * place.M22, b.ScaleX * x + b.SkewX * y + b.TransX,
            b.SkewY * place.M11 - b.ScaleY * place.M12, -b.SkewY * place.M21 + b.ScaleY * place.M22, b.SkewY * x + b.ScaleY * y + b.TransY, 0, 0, 1));
    }

    internal void Push() => Skia.Save();

    internal void Pop()
    {
        Skia.Restore();
        Skia.SetMatrix(in mLocal);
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

    private static SKRect Flip(Rect area) => new(area.Left, -area.Top, area.Right, -area.Bottom);

    private void SetPlace(SKMatrix place)
    {
        mLocal = place;
        mScale = new Vector2(new Vector2(place.ScaleX, place.SkewY).Length(), new Vector2(place.SkewX, place.ScaleY).Length());
        Skia.SetMatrix(in mLocal);
    }

    private void SetPath(ReadOnlySpan<Vector2> points)
    {
        mPath.Rewind();
        mPath.MoveTo(points[0].X, -points[0].Y);
        foreach (var point in points[1..]) mPath.LineTo(point.X, -point.Y);
    }

    private SKPaint Plain()
    {
        mPaint.Color = new SKColor(Color.ToArgb());
        return mPaint;
    }
}
