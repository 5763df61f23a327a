namespace Zidaz.Services;

using System.Globalization;
using SkiaSharp;

/// <summary>Draws what lessons show and no file holds: written words, heaps to count, clocks, shapes, pages. All cards are drawn on 400 × 400 units.</summary>
internal sealed class CardPainter(Curriculum curriculum, Func<string, byte[]?> readFile)
{
    public const int Side = 400;

    public const float Scale = .8f;
    private const float MostGrowth = 1.8f;

    private readonly Ink mInk = new(curriculum);

    /// <summary>A PNG; null for a thing that nobody knows.</summary>
    public byte[]? Paint(string thing)
    {
        try
        {
            var (width, height) = SizeOf(thing);
            using var recorder = new SKPictureRecorder();
            if (Choose(recorder.BeginRecording(new SKRect(0, 0, width, height)), thing) is not { } draw)
                return null;
            draw();
            using var drawn = recorder.EndRecording();
            using var surface = SKSurface.Create(new SKImageInfo((int)(width * Scale), (int)(height * Scale)));
            surface.Canvas.Scale(Scale);
            if (
                Cards.Split(thing).Kind is "sum" or "left" or "groups" or "tally"
                || thing.Contains('*', StringComparison.Ordinal)
            )
                Fill(surface.Canvas, drawn);
            surface.Canvas.DrawPicture(drawn);
            using var image = surface.Snapshot();
            using var data = image.Encode(SKEncodedImageFormat.Png, 90);
            return data.ToArray();
        }
        catch (Exception e) when (e is FormatException or ArgumentException or IndexOutOfRangeException)
        {
            return null;
        }
    }

    /// <summary>Brings what was drawn into the middle, as large as the card allows: it has to be counted on small cards, too.</summary>
    private static void Fill(SKCanvas canvas, SKPicture drawn)
    {
        const int Step = 4;
        using var small = new SKBitmap(Side / Step, Side / Step);
        using (var copy = new SKCanvas(small))
        {
            copy.Scale(1f / Step);
            copy.DrawPicture(drawn);
        }
        var ink = Ink.FindBounds(small);
        var scale = Math.Min(MostGrowth, (float)Side / Step / Math.Max(ink.Width, ink.Height));
        canvas.Translate(Side / 2f, Side / 2f);
        canvas.Scale(scale);
        canvas.Translate(-ink.MidX * Step, -ink.MidY * Step);
    }

    private (int Width, int Height) SizeOf(string thing)
    {
        var (kind, value) = Cards.Split(thing);
        return kind switch
        {
            ScenePainter.Story or ScenePainter.Outline or ScenePainter.Puzzle => ScenePainter.Size,
            ScenePainter.Piece => PuzzlePiece.Find(curriculum, value).Room,
            "task" => (600, 160),
            _ => (Side, Side),
        };
    }

    /// <summary>Null for an unknown kind.</summary>
    private Action? Choose(SKCanvas canvas, string thing)
    {
        var (kind, value) = Cards.Split(thing);
        var counting = new CountingCards(canvas, mInk);
        var measuring = new MeasuringCards(canvas, mInk);
        var shapes = new ShapeCards(canvas, mInk, curriculum);
        var puzzles = new PuzzlePainter(canvas, mInk, curriculum);
        if (Vocabulary.IsWritten(thing))
            return () => mInk.Write(canvas, thing[1..], new SKRect(20, 60, 380, 340), Ink.Dark);
        if (thing.Split('*') is [var count, var word])
            return () => counting.Things(Ink.Number(count), ReadPicture(word));
        return kind switch
        {
            "dots" => () => counting.Dots(curriculum.Find("cards", "card", thing)?["shows"], Ink.Number(value)),
            "sum" => () => counting.Sum(value),
            "left" => () => counting.Left(value),
            "groups" => () => counting.Groups(value),
            "tens" => () => counting.Tens(Ink.Number(value)),
            "tally" => () => measuring.Tally(Ink.Number(value)),
            "bar" => () => measuring.Bar(Ink.Number(value)),
            "clock" => () => measuring.Clock(value),
            "ruler" => () => measuring.Ruler(Ink.Number(value)),
            "part" => () => shapes.Part(value),
            "shape" => () => shapes.Shape(value),
            "colour" => () => shapes.Blot(value),
            "trace" => () => shapes.Trace(value),
            "game" => () => DrawGame(canvas, curriculum.Game(value)),
            "sign" => () => new TaskSigns(canvas, mInk).Draw(value),
            "task" => () => DrawRow(canvas, curriculum.Find("tasks", "task", value)!["shows"].Split(' ')),
            ScenePainter.Puzzle => () => puzzles.Puzzle(value),
            ScenePainter.Piece => () => puzzles.Piece(value),
            ScenePainter.Story or ScenePainter.Outline => () =>
                new ScenePainter(canvas, mInk, curriculum, ReadPicture).Draw(kind, value),
            _ => null,
        };
    }

    /// <summary>A picture on a disc, whose colour tells what kind of game it is.</summary>
    private void DrawGame(SKCanvas canvas, TableRow game)
    {
        using var disc = Ink.Fill(
            mInk.Color(
                game["category"] switch
                {
                    "Look and find" => "blue",
                    "In order" => "orange",
                    "Draw and write" => "purple",
                    "Stories and stickers" => "pink",
                    "Sort and match" => "green",
                    _ => "yellow",
                }
            )
        );
        canvas.DrawCircle(200, 200, 195, disc);
        using var picture = ReadPicture(game["icon"]);
        canvas.DrawImage(picture, new SKRect(70, 70, 330, 330), new SKSamplingOptions(SKCubicResampler.Mitchell));
    }

    /// <summary>Things side by side; "star@60" says how large one is.</summary>
    private void DrawRow(SKCanvas canvas, string[] things)
    {
        const int Usual = 120;
        const int Gap = 14;
        var row = things
            .Select(thing => thing.Split('@'))
            .Select(parts =>
                (Thing: parts[0], Size: parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : Usual)
            )
            .ToArray();
        var x = 300 - (row.Sum(one => one.Size + Gap) - Gap) / 2f;
        foreach (var (thing, size) in row)
        {
            var place = SKRect.Create(x, 80 - size / 2f, size, size);
            x += size + Gap;
            if (Vocabulary.IsWritten(thing))
            {
                mInk.Write(canvas, thing[1..], place, Ink.Dark);
                continue;
            }
            canvas.Save();
            canvas.Translate(place.Left, place.Top);
            canvas.Scale(size / (float)Side);
            if (Choose(canvas, thing) is { } draw)
                draw();
            else
                canvas.DrawImage(
                    ReadPicture(thing),
                    new SKRect(0, 0, Side, Side),
                    new SKSamplingOptions(SKCubicResampler.Mitchell)
                );
            canvas.Restore();
        }
    }

    /// <summary>The picture of a word, or a file by its whole name.</summary>
    private SKImage ReadPicture(string word) =>
        SKImage.FromEncodedData(
            readFile(Path.HasExtension(word) ? word : word + ".png")
                ?? throw new FormatException($"no picture of {word}")
        );
}
