namespace Zidaz.Services;

using System.Globalization;
using SkiaSharp;

/// <summary>Renders the pictures of lessons that don't exist as files, such as words and clocks, on 400 × 400 units.</summary>
internal sealed class CardPainter(Curriculum curriculum, Func<string, byte[]?> readFile)
{
    public const int Side = 400;

    public const float Scale = .8f;
    private const float MaxGrowth = 1.8f;

    /// <summary>Width of the card of a question with a sign.</summary>
    private const int WideSide = 760;

    private readonly Ink mInk = new(curriculum);

    /// <summary>Returns a PNG, or null for an unknown thing.</summary>
    public byte[]? Paint(string thing)
    {
        try
        {
            var (width, height) = SizeOf(thing);
            using var recorder = new SKPictureRecorder();
            if (FindDrawing(recorder.BeginRecording(new SKRect(0, 0, width, height)), thing) is not { } draw)
                return null;
            draw();
            using var drawn = recorder.EndRecording();
            using var surface = SKSurface.Create(new SKImageInfo((int)(width * Scale), (int)(height * Scale)));
            surface.Canvas.Scale(Scale);
            if (CardName.Split(thing).Kind is "sum" or "frame" or "left" or "groups" or "tally" || IsCounted(thing))
                CentreAndEnlarge(surface.Canvas, drawn);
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

    /// <summary>True for several of a kind, such as "3*duck".</summary>
    private static bool IsCounted(string thing) => char.IsAsciiDigit(thing[0]) && thing.Contains('*');

    /// <summary>Centers a drawing and enlarges it as far as the card allows, so that things can be counted on small cards, too.</summary>
    private static void CentreAndEnlarge(SKCanvas canvas, SKPicture drawn)
    {
        const int Step = 4;
        using var small = new SKBitmap(Side / Step, Side / Step);
        using (var copy = new SKCanvas(small))
        {
            copy.Scale(1f / Step);
            copy.DrawPicture(drawn);
        }
        var ink = Ink.FindBounds(small);
        var scale = Math.Min(MaxGrowth, (float)Side / Step / Math.Max(ink.Width, ink.Height));
        canvas.Translate(Side / 2f, Side / 2f);
        canvas.Scale(scale);
        canvas.Translate(-ink.MidX * Step, -ink.MidY * Step);
    }

    private (int Width, int Height) SizeOf(string thing)
    {
        var (kind, value) = CardName.Split(thing);
        return kind switch
        {
            ScenePainter.Story or ScenePainter.Outline or ScenePainter.Puzzle => ScenePainter.Size,
            ScenePainter.Piece => PuzzlePiece.Find(curriculum, value).ImageSize,
            "task" when !value.Contains(' ') => (600, 160),
            "task" => (WideSide, Side),
            "like" when value.Contains('=') => (WideSide, Side),
            "long" => (SizeCards.LongSide, Side),
            _ => (Side, Side),
        };
    }

    /// <summary>Returns an action that draws the thing, or null if its type is unknown.</summary>
    private Action? FindDrawing(SKCanvas canvas, string thing)
    {
        var (kind, value) = CardName.Split(thing);
        var counting = new CountingCards(canvas, mInk);
        var measuring = new MeasuringCards(canvas, mInk);
        var sizes = new SizeCards(canvas, ReadPicture);
        var shapes = new ShapeCards(canvas, mInk, curriculum);
        var puzzles = new PuzzlePainter(canvas, mInk, curriculum);
        if (Vocabulary.IsWritten(thing))
            return () => mInk.Write(canvas, Vocabulary.TextOf(thing), new SKRect(20, 60, 380, 340), Ink.Dark);
        if (IsCounted(thing) && thing.Split('*') is [var count, var word])
            return () => counting.Things(Ink.ParseNumber(count), ReadPicture(word));
        return kind switch
        {
            "dots" => () => counting.Dots(curriculum.Find("cards", "card", thing)?["shows"], Ink.ParseNumber(value)),
            "sum" => () => counting.Sum(value),
            "left" => () => counting.Left(value),
            "groups" => () => counting.Groups(value),
            "frame" => () => counting.Frame(value),
            "tens" when value.Contains('+') => () => counting.TensSum(value),
            "tens" => () => counting.Tens(Ink.ParseNumber(value)),
            "tally" => () => measuring.Tally(Ink.ParseNumber(value)),
            "bar" => () => measuring.Bar(Ink.ParseNumber(value)),
            "bars" => () => measuring.Bars(value),
            "clock" => () => measuring.Clock(value),
            "ruler" => () => measuring.Ruler(Ink.ParseNumber(value)),
            "tall" => () => sizes.Tall(value),
            "long" => () => sizes.Long(value),
            "part" => () => shapes.Part(value),
            "uneven" => () => shapes.Uneven(value),
            "shape" => () => shapes.Shape(value),
            "colour" => () => shapes.Blot(value),
            "trace" => () => shapes.Trace(value),
            "game" => () => DrawGame(canvas, curriculum.Game(value)),
            "sign" => () => new TaskSigns(canvas, mInk).Draw(value),
            "task" => () => DrawTask(canvas, value.Split(' ', 2)),
            "like" => () => DrawLike(canvas, [.. value.Split(' '), "sign:gap"], SizeOf(thing).Width / 2f),
            ScenePainter.Puzzle => () => puzzles.Puzzle(value),
            ScenePainter.Piece => () => puzzles.Piece(value),
            ScenePainter.Story or ScenePainter.Outline => () =>
                new ScenePainter(canvas, mInk, curriculum, ReadPicture).Draw(kind, value),
            _ => null,
        };
    }

    /// <summary>Draws a game's icon on a disc, in the color of its category.</summary>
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

    /// <summary>Draws the signs of a task, next to what the question is about, if anything, or below it if that is a word.</summary>
    private void DrawTask(SKCanvas canvas, string[] taskAndThing)
    {
        const int LongestLetter = 2;
        if (taskAndThing is [_, var thing])
        {
            var isWord = Vocabulary.IsWritten(thing) && Vocabulary.TextOf(thing).Length > LongestLetter;
            DrawThing(canvas, thing, isWord ? new SKRect(0, 0, WideSide, 235) : new SKRect(0, 0, Side, Side));
            canvas.Translate(isWord ? 80 : 280, isWord ? 237 : 120);
        }
        DrawRow(canvas, curriculum.Find("tasks", "task", taskAndThing[0])!["shows"].Split(' '));
    }

    /// <summary>Draws things that belong together, two in a row.</summary>
    private void DrawLike(SKCanvas canvas, string[] things, float width)
    {
        const float Height = Side / 2f;
        foreach (var (i, thing) in things.Index())
        {
            var isAlone = i % 2 == 0 && i == things.Length - 1;
            var room = SKRect.Create((isAlone ? .5f : i % 2) * width, i / 2 * Height, width, Height);
            // Words of the same height.
            room.Inflate(-10, Vocabulary.IsWritten(thing) ? -45 : -10);
            DrawThing(canvas, thing, room);
        }
    }

    private void DrawThing(SKCanvas canvas, string thing, SKRect room)
    {
        if (Vocabulary.IsWritten(thing))
        {
            mInk.Write(canvas, Vocabulary.TextOf(thing), room, Ink.Dark, largest: 320);
            return;
        }
        using var picture = Paint(thing) is { } card ? SKImage.FromEncodedData(card) : ReadPicture(thing);
        var side = Math.Min(room.Width, room.Height);
        canvas.DrawImage(
            picture,
            SKRect.Create(room.MidX - side / 2, room.MidY - side / 2, side, side),
            new SKSamplingOptions(SKCubicResampler.Mitchell)
        );
    }

    /// <summary>Draws things side by side. "star@60" sets the size of one. A single thing in several sizes stands on the ground.</summary>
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
        var ground = row.DistinctBy(one => one.Thing).Count() == 1 ? 80 + row.Max(one => one.Size) / 2f : (float?)null;
        foreach (var (thing, size) in row)
        {
            var place = SKRect.Create(x, ground - size ?? 80 - size / 2f, size, size);
            x += size + Gap;
            if (Vocabulary.IsWritten(thing))
            {
                mInk.Write(canvas, thing[1..], place, Ink.Dark);
                continue;
            }
            canvas.Save();
            canvas.Translate(place.Left, place.Top);
            canvas.Scale(size / (float)Side);
            if (FindDrawing(canvas, thing) is { } draw)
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

    /// <summary>Loads the picture of a word, or a file by its full name.</summary>
    private SKImage ReadPicture(string word) =>
        SKImage.FromEncodedData(
            readFile(Path.HasExtension(word) ? word : word + ".png")
                ?? throw new FormatException($"no picture of {word}")
        );
}
