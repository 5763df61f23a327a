namespace Zidaz.Services;

using SkiaSharp;

/// <summary>Draws cards with shapes, solids and colors, and outlines to trace.</summary>
internal sealed class ShapeCards(SKCanvas canvas, Ink ink, Curriculum curriculum)
{
    private const float TraceWidth = 46;

    // The heart is traced in two strokes. Without the move between them, they make one closed outline.
    public static SKPath PathOf(Curriculum curriculum, string name) =>
        SKPath.ParseSvgPathData(
            (curriculum.Find("shapes", "shape", name) ?? throw new FormatException($"no shape {name}"))["path"]
                .Replace("; M200,120", "")
        );

    /// <summary>
    /// Draws a shape such as "circle.red". Without a color, flat shapes are white and solids blue. "triangle.red.60.50" is turned by 60
    /// degrees, and half as high as usual.
    /// </summary>
    public void Shape(string value)
    {
        var parts = value.Split('.');
        var color = parts.Length > 1 ? ink.Color(parts[1]) : SKColors.White;
        if (curriculum.Find("shapes", "shape", parts[0])?["kind"] == "solid")
        {
            Solid(parts[0], parts.Length > 1 ? color : Ink.Blue);
            return;
        }
        using var path = PathOf(curriculum, parts[0]);
        if (parts.Length > 2)
        {
            path.Transform(SKMatrix.CreateScale(1, parts.Length > 3 ? Ink.ParseNumber(parts[3]) / 100f : 1));
            path.Transform(SKMatrix.CreateRotationDegrees(Ink.ParseNumber(parts[2])));
            Fit(path);
        }
        using var fill = Ink.Fill(color);
        using var pen = Ink.Pen(Ink.Dark, 12);
        canvas.DrawPath(path, fill);
        canvas.DrawPath(path, pen);
    }

    /// <summary>
    /// Draws a fraction such as "3/4.circle": four equal parts, three of them colored. "1/4.circle.2" colors the third part instead of the
    /// first.
    /// </summary>
    public void Part(string value)
    {
        var parts = value.Split('.');
        var (count, all) = parts[0].Split('/') is [var top, var bottom]
            ? (Ink.ParseNumber(top), Ink.ParseNumber(bottom))
            : throw new FormatException(value);
        var first = parts.Length > 2 ? Ink.ParseNumber(parts[2]) : 0;
        Cut(parts[1], [.. Enumerable.Range(0, all + 1).Select(i => (float)i / all)], i =>
            (i - first + all) % all < count
        );
    }

    /// <summary>Draws a shape in parts of different sizes, such as "2.circle", with one part colored.</summary>
    public void Uneven(string value)
    {
        var (count, name) = value.Split('.') is [var first, var second]
            ? (Ink.ParseNumber(first), second)
            : throw new FormatException(value);
        // The last part is colored: more than half, and less than three fourths.
        Cut(name, [.. Enumerable.Range(0, count).Select(i => .36f * i * (i + 1) / (count * (count - 1))), 1], i =>
            i == count - 1
        );
    }

    /// <summary>Draws a shape cut into parts: a circle from its center, others from top to bottom.</summary>
    /// <param name="cuts">Where the parts begin and end, from 0 to 1.</param>
    private void Cut(string name, float[] cuts, Predicate<int> isColored)
    {
        using var path = PathOf(curriculum, name);
        using var colour = Ink.Fill(Ink.Red);
        using var paper = Ink.Fill(SKColors.White);
        using var pen = Ink.Pen(Ink.Dark, 10);
        var bounds = path.Bounds;
        canvas.DrawPath(path, paper);
        canvas.Save();
        canvas.ClipPath(path, SKClipOperation.Intersect, true);
        foreach (var (i, (start, end)) in cuts.Zip(cuts.Skip(1)).Index())
        {
            using var edge = new SKPathBuilder();
            if (name == "circle")
            {
                edge.MoveTo(bounds.MidX, bounds.MidY);
                edge.ArcTo(bounds, -90 + 360 * start, 360 * (end - start), false);
                edge.Close();
            }
            else
            {
                edge.AddRect(
                    new SKRect(
                        bounds.Left + bounds.Width * start,
                        bounds.Top,
                        bounds.Left + bounds.Width * end,
                        bounds.Bottom
                    )
                );
            }
            using var piece = edge.Detach();
            if (isColored(i))
                canvas.DrawPath(piece, colour);
            canvas.DrawPath(piece, pen);
        }
        canvas.Restore();
        canvas.DrawPath(path, pen);
    }

    /// <summary>Moves a shape to the middle of the card, and shrinks it if it is too large.</summary>
    private static void Fit(SKPath path)
    {
        const float Room = 330;
        var bounds = path.Bounds;
        var scale = Math.Min(1, Room / Math.Max(bounds.Width, bounds.Height));
        path.Transform(SKMatrix.CreateTranslation(-bounds.MidX, -bounds.MidY));
        path.Transform(SKMatrix.CreateScale(scale, scale));
        path.Transform(SKMatrix.CreateTranslation(CardPainter.Side / 2f, CardPainter.Side / 2f));
    }

    public void Blot(string name)
    {
        using var path = SKPath.ParseSvgPathData(
            "M200,40 C270,30 290,90 330,110 C390,140 370,210 350,240 C330,290 350,350 280,350 C230,350 220,380 170,365 C110,350 120,300 70,280 C20,250 50,190 55,150 C60,90 120,110 140,70 C155,50 170,42 200,40 Z"
        );
        using var fill = Ink.Fill(ink.Color(name));
        canvas.DrawPath(path, fill);
    }

    /// <summary>Draws a wide line that a finger can follow.</summary>
    public void Trace(string name)
    {
        using var pen = Ink.Pen(SKColors.White, TraceWidth);
        using var edge = Ink.Pen(Ink.Grey, TraceWidth + 12);
        using var strokes = new SKPathBuilder();
        foreach (var points in new Strokes(curriculum).Of(name, Strokes.DrawingStep))
            strokes.AddPoly(points.Length == 1 ? [points[0], points[0]] : points, false);
        using var line = strokes.Detach();
        canvas.DrawPath(line, edge);
        canvas.DrawPath(line, pen);
    }

    private void Solid(string name, SKColor color)
    {
        color.ToHsl(out var hue, out var saturation, out var light);
        var bright = SKColor.FromHsl(hue, saturation, Math.Min(light + 18, 92));
        var dark = SKColor.FromHsl(hue, saturation, Math.Max(light - 16, 8));
        using var pen = Ink.Pen(Ink.Dark, 8);
        // The visible faces, each with its path and shade.
        (string Path, SKColor Color)[] faces = name switch
        {
            "cube" =>
            [
                ("M70,140 L250,140 L250,340 L70,340 Z", color),
                ("M70,140 L150,70 L330,70 L250,140 Z", bright),
                ("M250,140 L330,70 L330,270 L250,340 Z", dark),
            ],
            "cylinder" =>
            [
                ("M90,100 L90,300 A110,45 0 0 0 310,300 L310,100 Z", color),
                ("M90,100 A110,45 0 1 0 310,100 A110,45 0 1 0 90,100 Z", bright),
            ],
            "cone" => [("M200,40 L80,300 A120,48 0 0 0 320,300 Z", color)],
            "pyramid" => [("M200,50 L60,300 L230,350 Z", color), ("M200,50 L230,350 L340,270 Z", dark)],
            _ => [("M200,40 A160,160 0 1 0 200,360 A160,160 0 1 0 200,40 Z", color)],
        };
        foreach (var face in faces)
        {
            using var path = SKPath.ParseSvgPathData(face.Path);
            using var fill = Ink.Fill(face.Color);
            if (faces.Length == 1)
                fill.Shader = SKShader.CreateRadialGradient(
                    new SKPoint(150, 130),
                    260,
                    [bright, color, dark],
                    SKShaderTileMode.Clamp
                );
            canvas.DrawPath(path, fill);
            canvas.DrawPath(path, pen);
        }
    }
}
