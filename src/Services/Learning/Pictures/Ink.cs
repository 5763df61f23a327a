namespace Zidaz.Services;

using System.Globalization;
using SkiaSharp;

/// <summary>Colors, pens and text for drawing cards.</summary>
internal sealed class Ink(Curriculum curriculum)
{
    public static readonly SKColor Dark = SKColor.Parse("#2B2B33");
    public static readonly SKColor Red = SKColor.Parse("#E5352B");
    public static readonly SKColor Blue = SKColor.Parse("#2F7DE1");
    public static readonly SKColor Yellow = SKColor.Parse("#FFCC1F");
    public static readonly SKColor Grey = SKColor.Parse("#C9D1DA");

    private const int MaxNumber = 100;

    private readonly SKTypeface mTypeface = SKTypeface.FromStream(
        typeof(Stage).Assembly.GetManifestResourceStream("ZidazSchool-Bold.ttf")
            ?? throw new InvalidOperationException("the typeface is missing")
    );

    /// <summary>Parses a number. Refuses those too large for a card.</summary>
    public static int ParseNumber(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number <= MaxNumber
            ? number
            : throw new FormatException($"{text} isn't a number for a card");

    public static SKPaint Fill(SKColor color) => new() { Color = color, IsAntialias = true };

    public static SKPaint Pen(SKColor color, float width) =>
        new()
        {
            Color = color,
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };

    /// <summary>Returns the bounds of all pixels that aren't fully transparent.</summary>
    public static SKRectI FindBounds(SKBitmap picture)
    {
        var bounds = SKRectI.Empty;
        foreach (var (i, pixel) in picture.Pixels.Index())
            if (pixel.Alpha > 0 && SKRectI.Create(i % picture.Width, i / picture.Width, 1, 1) is var place)
                bounds = bounds.IsEmpty ? place : SKRectI.Union(bounds, place);
        return bounds;
    }

    /// <summary>Looks up a color by name.</summary>
    public SKColor Color(string name) =>
        SKColor.Parse(
            curriculum.Find("colours", "colour", name)?["hex"] ?? throw new FormatException($"no colour {name}")
        );

    /// <summary>Draws text in the center of a rectangle, as large as it fits.</summary>
    public void Write(SKCanvas canvas, string text, SKRect room, SKColor color, float largest = 220)
    {
        using var font = new SKFont(mTypeface, Math.Min(room.Height, largest)) { Edging = SKFontEdging.Antialias };
        font.Size *= Math.Min(1, room.Width / Math.Max(font.MeasureText(text), 1));
        var metrics = font.Metrics;
        using var paint = Fill(color);
        canvas.DrawText(
            text,
            room.MidX,
            room.MidY - (metrics.Ascent + metrics.Descent) / 2,
            SKTextAlign.Center,
            font,
            paint
        );
    }
}
