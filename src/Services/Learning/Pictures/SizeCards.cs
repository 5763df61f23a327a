namespace Zidaz.Services;

using SkiaSharp;

/// <summary>
/// Draws things to scale, so that they can be compared from card to card: "tall:horse.80" stands on the ground, 80 percent of the
/// tallest; "long:sled.80" lies on it, 80 percent of the longest.
/// </summary>
internal sealed class SizeCards(SKCanvas canvas, Func<string, SKImage> readPicture)
{
    /// <summary>Cards for things that lie are twice as wide as high.</summary>
    public const int LongSide = 2 * CardPainter.Side;

    private const float Margin = 20;

    /// <summary>Draws a thing that stands in the middle of the ground, which is short enough for round cards.</summary>
    public void Tall(string value)
    {
        const float Ground = 384;
        const float GroundMargin = 75;
        DrawGround(GroundMargin, CardPainter.Side - GroundMargin, Ground);
        Draw(value, isLying: false, ink => CardPainter.Side / 2f - ink.MidX, Ground);
    }

    /// <summary>Draws a thing that lies on the ground, from its left end.</summary>
    public void Long(string value)
    {
        const float Ground = 330;
        DrawGround(Margin, LongSide - Margin, Ground);
        Draw(value, isLying: true, ink => Margin - ink.Left, Ground);
    }

    private void DrawGround(float left, float right, float top)
    {
        const float Thickness = 12;
        using var line = Ink.Pen(Ink.Grey, Thickness);
        canvas.DrawLine(left, top + Thickness / 2, right, top + Thickness / 2, line);
    }

    /// <param name="findLeft">Returns where the picture starts, from the bounds of what is drawn on it.</param>
    private void Draw(string value, bool isLying, Func<SKRect, float> findLeft, float ground)
    {
        var (name, percent) = value.Split('.') is [var word, var size]
            ? (word, Ink.ParseNumber(size))
            : throw new FormatException(value);
        using var picture = readPicture(name);
        using var pixels = SKBitmap.FromImage(picture);
        SKPoint[] ink =
        [
            .. pixels
                .Pixels.Index()
                .Where(pixel => pixel.Item.Alpha > 128)
                .Select(pixel => new SKPoint(pixel.Index % pixels.Width, pixel.Index / pixels.Width)),
        ];
        var turn = isLying ? -FindSlope(ink) : 0;
        var turned = SKMatrix.CreateRotationDegrees(turn).MapPoints(ink);
        var bounds = new SKRect(
            turned.Min(point => point.X),
            turned.Min(point => point.Y),
            turned.Max(point => point.X),
            turned.Max(point => point.Y)
        );
        var scale =
            percent
            / 100f
            * (isLying ? (LongSide - 2 * Margin) / bounds.Width : (CardPainter.Side - 2 * Margin) / bounds.Height);
        canvas.Save();
        canvas.Translate(findLeft(SKMatrix.CreateScale(scale, scale).MapRect(bounds)), ground - bounds.Bottom * scale);
        canvas.Scale(scale);
        canvas.RotateDegrees(turn);
        canvas.DrawImage(picture, 0, 0, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        canvas.Restore();
    }

    /// <summary>Returns the slope of a drawing's longest axis, in degrees.</summary>
    private static float FindSlope(SKPoint[] ink)
    {
        var (x, y) = (ink.Average(point => point.X), ink.Average(point => point.Y));
        var across = ink.Average(point => (point.X - x) * (point.X - x) - (point.Y - y) * (point.Y - y));
        var slant = 2 * ink.Average(point => (point.X - x) * (point.Y - y));
        return MathF.Atan2(slant, across) / 2 * 180 / MathF.PI;
    }
}
