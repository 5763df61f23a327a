namespace Zidaz.Services;

using System.Globalization;
using SkiaSharp;

/// <summary>Draws whole pages on 800 × 600 units: those of stories, put together from the pictures of words, and outlines to paint.</summary>
internal sealed class ScenePainter(SKCanvas canvas, Ink ink, Curriculum curriculum, Func<string, SKImage> readPicture)
{
    /// <summary>Kinds of pages.</summary>
    public const string Story = "story", Outline = "outline", Puzzle = "puzzle", Sky = "sky", Stars = "stars";

    /// <summary>A part of a puzzle, with a size of its own.</summary>
    public const string Piece = "piece";

    public static readonly (int Width, int Height) Size = (800, 600);

    private const int Horizon = 330;

    /// <summary>The pictures of words have some air around them.</summary>
    private const float Margin = 1.25f;

    public void Draw(string kind, string name)
    {
        if (kind == Outline) DrawOutline(name);
        else DrawStory(curriculum.Find("scenes", "page", name) ?? throw new FormatException($"no page {name}"));
    }

    /// <summary>Black lines on white; what comes later in the table lies in front. A colour without a point is there from the start.</summary>
    private void DrawOutline(string name)
    {
        canvas.Clear(SKColors.White);
        using var paper = Ink.Fill(SKColors.White);
        using var pen = Ink.Pen(SKColors.Black, 9);
        foreach (var row in curriculum.Rows("outlines", "page", name))
        {
            using var path = SKPath.ParseSvgPathData(row["path"]);
            using var paint = row["colour"].Length > 0 && row["point"].Length == 0 ? Ink.Fill(ink.Color(row["colour"])) : null;
            canvas.DrawPath(path, paint ?? paper);
            canvas.DrawPath(path, pen);
        }
    }

    private void DrawStory(TableRow page)
    {
        var (place, time) = page["place"].Split(' ') is [var first, var second] ? (first, second) : throw new FormatException(page["place"]);
        DrawPlace(place, time);
        foreach (var thing in page["things"].Split(' '))
        {
            var parts = thing.Split('@', ',', '*');
            var (x, y, side) = (Read(parts[1]), Read(parts[2]), Read(parts[3]) * Margin);
            using var picture = readPicture(parts[0]);
            canvas.DrawImage(picture, new SKRect(x - side / 2, y - side / 2, x + side / 2, y + side / 2), new SKSamplingOptions(SKCubicResampler.Mitchell));
        }
        if (time == "rain") DrawRain();
    }

    private void DrawPlace(string place, string time)
    {
        var (high, low) = time switch
        {
            "evening" => ("#6E5AA8", "#FFB27A"),
            "night" => ("#17224D", "#3D5795"),
            "rain" => ("#7C93AB", "#B9C8D6"),
            "deep" => ("#1E78B8", "#63C3E0"),
            _ => ("#5FB4EE", "#DDF3FF"),
        };
        using var sky = new SKPaint { Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, Horizon), [SKColor.Parse(high), SKColor.Parse(low)], SKShaderTileMode.Clamp) };
        canvas.DrawRect(0, 0, Size.Width, Size.Height, sky);
        var (far, near) = place switch
        {
            "sea" => ("#2F8FC4", "#57B6DE"),
            "beach" => ("#3FA3D0", "#F3DDA0"),
            "reef" => ("#3C9DC4", "#EBD49A"),
            "space" => ("#1C2558", "#2B3A78"),
            "pond" => ("#62AE55", "#4FA5CF"),
            "road" => ("#7CC063", "#D8C49A"),
            "room" => ("#E9C9A0", "#B98255"),
            _ => ("#5FAE55", "#7DC765"),
        };
        Hill(far, Horizon, 26);
        Hill(near, place == "sea" ? 430 : 400, place == "room" ? 0 : 44);
        if (time is not ("evening" or "night")) return;
        using var shade = Ink.Fill(SKColor.Parse(time == "night" ? "#101B4D" : "#6E3A78").WithAlpha((byte)(time == "night" ? 120 : 50)));
        canvas.DrawRect(0, 0, Size.Width, Size.Height, shade);
    }

    private void Hill(string color, float top, float height)
    {
        using var fill = Ink.Fill(SKColor.Parse(color));
        using var path = new SKPath();
        path.MoveTo(0, top);
        path.CubicTo(250, top - height, 520, top + height, Size.Width, top - height / 2);
        path.LineTo(Size.Width, Size.Height);
        path.LineTo(0, Size.Height);
        path.Close();
        canvas.DrawPath(path, fill);
    }

    private void DrawRain()
    {
        using var pen = Ink.Pen(SKColors.White.WithAlpha(150), 4);
        for (var i = 0; i < 70; i++)
        {
            var (x, y) = (i * 137 % Size.Width, i * 89 % Size.Height);
            canvas.DrawLine(x, y, x - 8, y + 26, pen);
        }
    }

    private static float Read(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
