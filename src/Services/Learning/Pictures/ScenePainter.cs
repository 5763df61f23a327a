namespace Zidaz.Services;

using System.Globalization;
using SkiaSharp;

/// <summary>Draws pages of 800 × 600 units: story pages, composed from the pictures of words, and outlines to color.</summary>
internal sealed class ScenePainter(SKCanvas canvas, Ink ink, Curriculum curriculum, Func<string, SKImage> readPicture)
{
    /// <summary>Card type of a story page.</summary>
    public const string Story = "story";

    /// <summary>Card type of an outline to color.</summary>
    public const string Outline = "outline";

    /// <summary>Card type of a shape puzzle.</summary>
    public const string Puzzle = "puzzle";

    /// <summary>Card type of a piece of a puzzle, which has a size of its own.</summary>
    public const string Piece = "piece";

    public static readonly (int Width, int Height) Size = (800, 600);

    /// <summary>The horizon. Things that reach below it stand on the ground or float on water, and cast a shadow.</summary>
    private const float Ground = 350;

    /// <summary>Enlarges the pictures of words, which have an empty border.</summary>
    private const float Margin = 1.25f;

    public void Draw(string kind, string name)
    {
        if (kind == Outline)
            DrawOutline(name);
        else
            DrawStory(curriculum.Find("scenes", "page", name) ?? throw new FormatException($"no page {name}"));
    }

    /// <summary>Draws black outlines on white, in the table's order. A region with a color but no point is already colored.</summary>
    private void DrawOutline(string name)
    {
        canvas.Clear(SKColors.White);
        using var paper = Ink.Fill(SKColors.White);
        using var pen = Ink.Pen(SKColors.Black, 9);
        foreach (var row in curriculum.Rows("outlines", "page", name))
        {
            using var path = SKPath.ParseSvgPathData(row["path"]);
            using var paint =
                row["colour"].Length > 0 && row["point"].Length == 0 ? Ink.Fill(ink.Color(row["colour"])) : null;
            canvas.DrawPath(path, paint ?? paper);
            canvas.DrawPath(path, pen);
        }
    }

    private void DrawStory(TableRow page)
    {
        var (place, time) = page["place"].Split(' ') is [var first, var second]
            ? (first, second)
            : throw new FormatException(page["place"]);
        DrawPlace(place, time);
        var things = page["things"].Split(' ').Select(ReadThing).ToList();
        foreach (var (_, picture, box) in things)
            DrawShadow(picture, box);
        // Out of doors at night, only the moon and the stars are bright.
        var isDark = time == "night" && place is not ("room" or "space");
        using var shade = SKColorFilter.CreateBlendMode(SKColor.Parse("#8C96D0"), SKBlendMode.Modulate);
        using var dark = new SKPaint { ColorFilter = shade };
        foreach (var (name, picture, box) in things)
        {
            var paint = isDark && name is not ("moon" or "star") ? dark : null;
            canvas.DrawImage(picture, box, new SKSamplingOptions(SKCubicResampler.Mitchell), paint);
            picture.Dispose();
        }
        if (time == "rain")
            DrawRain();
    }

    private (string Name, SKImage Picture, SKRect Box) ReadThing(string thing)
    {
        var parts = thing.Split('@', ',', '*');
        var x = Read(parts[1]);
        var y = Read(parts[2]);
        var side = Read(parts[3]) * Margin;
        return (parts[0], readPicture(parts[0]), SKRect.Create(x - side / 2, y - side / 2, side, side));
    }

    /// <summary>Draws the background, a widescreen picture in daylight. A colored gradient shows other times of day.</summary>
    private void DrawPlace(string place, string time)
    {
        using var picture = readPicture($"place-{place}.jpg");
        var side = (picture.Width - picture.Height * Size.Width / (float)Size.Height) / 2;
        canvas.DrawImage(
            picture,
            new SKRect(side, 0, picture.Width - side, picture.Height),
            new SKRect(0, 0, Size.Width, Size.Height),
            new SKSamplingOptions(SKCubicResampler.Mitchell)
        );
        string[] glass = (place, time) switch
        {
            ("space", _) => [],
            (_, "evening") => ["#A07CD8", "#FFBE92", "#E0A8C4"],
            (_, "night") => ["#2C3878", "#6074C0", "#5566B0"],
            (_, "rain") => ["#8799AC", "#B9C4CE", "#AEBEC6"],
            (_, "deep") => ["#FFFFFF", "#C4ECF8", "#8CCBE6"],
            _ => [],
        };
        if (glass.Length > 0)
        {
            using var light = SKShader.CreateLinearGradient(
                new SKPoint(0, 0),
                new SKPoint(0, Size.Height),
                [.. glass.Select(SKColor.Parse)],
                [0, .45f, 1],
                SKShaderTileMode.Clamp
            );
            using var paint = new SKPaint { Shader = light, BlendMode = SKBlendMode.Multiply };
            canvas.DrawRect(0, 0, Size.Width, Size.Height, paint);
        }
        if (time == "evening")
            DrawAfterglow();
        if (time == "night" && place != "room")
            DrawStars();
    }

    /// <summary>Draws a shadow below the lowest part of a thing, as wide as that part.</summary>
    private void DrawShadow(SKImage picture, SKRect box)
    {
        using var bitmap = SKBitmap.FromImage(picture);
        bool IsSolid(int x, int y) => bitmap.GetPixel(x, y).Alpha > 128;
        var columns = Enumerable.Range(0, bitmap.Width);
        var foot = bitmap.Height - 1;
        while (foot > 0 && !columns.Any(x => IsSolid(x, foot)))
            foot--;
        var stands = columns
            .Where(x =>
                Enumerable.Range(Math.Max(0, foot - bitmap.Height / 10), bitmap.Height / 10).Any(y => IsSolid(x, y))
            )
            .ToList();
        var bottom = box.Top + box.Height * foot / bitmap.Height;
        if (stands.Count == 0 || bottom < Ground)
            return;
        var left = box.Left + box.Width * stands[0] / bitmap.Width;
        var right = box.Left + box.Width * stands[^1] / bitmap.Width;
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5);
        using var shade = new SKPaint
        {
            Color = SKColor.Parse("#26305C").WithAlpha(70),
            IsAntialias = true,
            MaskFilter = soft,
        };
        canvas.DrawOval((left + right) / 2 + 6, bottom - 3, (right - left) / 2 + 10, 7 + (right - left) / 14, shade);
    }

    private void DrawAfterglow()
    {
        var glow = SKColor.Parse("#FF8A4C");
        using var light = SKShader.CreateLinearGradient(
            new SKPoint(0, 90),
            new SKPoint(0, 380),
            [glow.WithAlpha(0), glow.WithAlpha(130), glow.WithAlpha(0)],
            [0, .6f, 1],
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { Shader = light, BlendMode = SKBlendMode.Screen };
        canvas.DrawRect(0, 90, Size.Width, 290, paint);
    }

    private void DrawStars()
    {
        using var light = Ink.Fill(SKColors.White.WithAlpha(210));
        for (var i = 0; i < 34; i++)
            canvas.DrawCircle(i * 149 % Size.Width, 14 + i * 67 % 200, 1.4f + i % 3 * .8f, light);
    }

    private void DrawRain()
    {
        using var pen = Ink.Pen(SKColors.White.WithAlpha(150), 4);
        for (var i = 0; i < 70; i++)
        {
            var x = i * 137 % Size.Width;
            var y = i * 89 % Size.Height;
            canvas.DrawLine(x, y, x - 8, y + 26, pen);
        }
    }

    private static float Read(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
