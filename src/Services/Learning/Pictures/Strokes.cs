namespace Zidaz.Services;

using System.Text.Json;
using SkiaSharp;

/// <summary>Converts letters, digits and shapes into strokes: points on the 400 × 400 units of a card, with y pointing down.</summary>
internal sealed class Strokes(Curriculum curriculum)
{
    /// <summary>Distance between the points of a line that is drawn.</summary>
    public const float DrawingStep = 8;

    /// <summary>Distance between the points of a line that the child traces.</summary>
    public const float TracingStep = 45;

    private const float Room = 320;

    /// <summary>Prefix for a capital letter, since file names must differ by more than case.</summary>
    private const string CapitalPrefix = "capital-";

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
            return [.. shape["path"].Split(';').Select(path => SamplePoints(path, SKMatrix.Identity, step))];
        var paths = curriculum.StrokesOf(
            thing.StartsWith(CapitalPrefix, StringComparison.Ordinal)
                ? thing[CapitalPrefix.Length..].ToUpperInvariant()
                : thing
        );
        using var strokes = new SKPathBuilder();
        foreach (var path in paths)
        {
            using var part = SKPath.ParseSvgPathData(path);
            strokes.AddPath(part);
        }
        using var whole = strokes.Detach();
        // Flips the y axis, then centers the strokes, as large as they fit.
        var bounds = whole.Bounds;
        var scale = Room / Math.Max(bounds.Width, bounds.Height);
        var place = SKMatrix
            .CreateTranslation(200 - bounds.MidX * scale, 200 + bounds.MidY * scale)
            .PreConcat(SKMatrix.CreateScale(scale, -scale));
        return paths.ConvertAll(path => SamplePoints(path, place, step));
    }

    private static SKPoint[] SamplePoints(string data, SKMatrix place, float step)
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
