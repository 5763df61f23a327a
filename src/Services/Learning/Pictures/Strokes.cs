namespace Zidaz.Services;

using System.Text.Json;
using SkiaSharp;

/// <summary>How letters, numbers and shapes are written: strokes as points on the 400 × 400 units of a card, y downwards.</summary>
internal sealed class Strokes(Curriculum curriculum)
{
    /// <summary>Between two points of a line that is drawn, and of one that is followed.</summary>
    public const float Fine = 8;
    public const float Coarse = 45;

    private const float Room = 320;

    /// <summary>Before the name of a large letter: files differ by more than its case.</summary>
    private const string Capital = "capital-";

    public static string Write(SKPoint[] points) =>
        JsonSerializer.Serialize(
            points.Select(point => new
            {
                x = MathF.Round(point.X * CardPainter.Scale, 1),
                y = MathF.Round(point.Y * CardPainter.Scale, 1),
                z = 0,
            })
        );

    public List<SKPoint[]> Of(string thing, float step)
    {
        if (curriculum.Find("shapes", "shape", thing) is { } shape)
            return [.. shape["path"].Split(';').Select(path => Walk(path, SKMatrix.Identity, step))];
        var paths = curriculum.StrokesOf(
            thing.StartsWith(Capital, StringComparison.Ordinal) ? thing[Capital.Length..].ToUpperInvariant() : thing
        );
        using var strokes = new SKPathBuilder();
        foreach (var path in paths)
        {
            using var part = SKPath.ParseSvgPathData(path);
            strokes.AddPath(part);
        }
        using var whole = strokes.Detach();
        // Upright, in the middle, as large as it fits.
        var bounds = whole.Bounds;
        var scale = Room / Math.Max(bounds.Width, bounds.Height);
        var place = SKMatrix
            .CreateTranslation(200 - bounds.MidX * scale, 200 + bounds.MidY * scale)
            .PreConcat(SKMatrix.CreateScale(scale, -scale));
        return paths.ConvertAll(path => Walk(path, place, step));
    }

    private static SKPoint[] Walk(string data, SKMatrix place, float step)
    {
        using var path = SKPath.ParseSvgPathData(data.Trim());
        path.Transform(place);
        using var measure = new SKPathMeasure(path);
        if (measure.Length < 1)
            return [path[0]];
        var count = Math.Max(2, (int)MathF.Round(measure.Length / step) + 1);
        return [.. Enumerable.Range(0, count).Select(i => measure.GetPosition(measure.Length * i / (count - 1)))];
    }
}
