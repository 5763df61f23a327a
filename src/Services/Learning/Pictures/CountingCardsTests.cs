namespace Zidaz.Tests;

using System.Text.RegularExpressions;
using SkiaSharp;
using Zidaz.Services;

/// <summary>Counts what the lessons' cards show, as a child does.</summary>
public class CountingCardsTests
{
    private const int Rim = 20;

    private static readonly HomeServerOptions Options = BareServer.OptionsFor("");

    private readonly Curriculum mCurriculum = new(Curriculum.FolderOf(Options));
    private readonly LessonMedia mMedia = new(Options);

    [Test]
    public void EachCardShowsItsNumber()
    {
        var cards = mCurriculum
            .Table("groups")
            .SelectMany(row => $"{row["show"]} {row["members"]}".Split(' '))
            .Concat(mCurriculum.Table("sequences").SelectMany(row => row["items"].Split(' ')))
            .Select(card => card.Trim('(', ')'))
            // Three ducks are drawn like three apples.
            .DistinctBy(card => card.Split('*') is [var count, _] ? count : card);
        var faults =
            from card in cards
            from spots in SpotsOf(card)
            let seen = Count(card, spots.Color)
            where seen != spots.Count
            select $"{card} shows {seen} {spots.Color} instead of {spots.Count}";
        Assert.That(faults, Is.Empty);
    }

    [TestCase("tens:82+9")]
    [TestCase("tens:28+67")]
    public void NoRodIsCutOff(string card)
    {
        var picture = SKBitmap.Decode(mMedia.Find(LessonMedia.PictureOf(card)).Result);
        var drawn = Ink.FindBounds(picture);
        Assert.That(Math.Min(drawn.Left, picture.Width - drawn.Right), Is.GreaterThan(0));
    }

    /// <summary>If the rods were shorter on some cards, forty could look like more than eighty.</summary>
    [Test]
    public void ATenIsAsLongOnEveryCard() =>
        Assert.That(
            new[] { "tens:10", "tens:40", "tens:80", "tens:100", "tens:27+35" }
                .Select(card => SKBitmap.Decode(mMedia.Find(LessonMedia.PictureOf(card)).Result))
                .Select(picture => Ink.FindBounds(picture).Height)
                .Distinct()
                .Count(),
            Is.EqualTo(1)
        );

    /// <summary>What should be seen there, of a color or of any; nothing where nobody counts.</summary>
    private IEnumerable<(SKColor? Color, int Count)> SpotsOf(string card)
    {
        var numbers = Regex.Matches(card, @"\d+").Select(number => int.Parse(number.Value)).ToArray();
        return card.Split(':', '*') switch
        {
            ["dots", _] => [(null, numbers[0])],
            ["sum" or "frame", _] => [(Ink.Blue, numbers[0]), (Ink.Red, numbers[1])],
            ["left", _] => [(null, numbers[0]), (Ink.Red, numbers[1])],
            // More rings touch each other.
            ["groups", _] when numbers[0] < 5 => [(Ink.Dark, numbers[0]), (Ink.Blue, numbers[0] * numbers[1])],
            ["groups", _] => [(Ink.Blue, numbers[0] * numbers[1])],
            // Each ten consists of ten ones.
            ["tens", _] => [.. numbers.Zip([Ink.Yellow, Ink.Blue], (number, color) => ((SKColor?)color, number))],
            ["tally", _] => [(null, numbers[0] / 5 + numbers[0] % 5)],
            // A picture may be in pieces.
            [_, var thing] when card.Contains('*') => [(null, numbers[0] * Count("1*" + thing, null))],
            _ => [],
        };
    }

    /// <summary>Spots that don't touch each other.</summary>
    private int Count(string card, SKColor? color)
    {
        using var picture = SKBitmap.Decode(mMedia.Find(LessonMedia.PictureOf(card)).Result);
        return Count(picture, color);
    }

    private static int Count(SKBitmap picture, SKColor? color)
    {
        var pixels = picture.Pixels;
        var isInk = Array.ConvertAll(pixels, pixel =>
            pixel.Alpha > 128 && (color == null || IsLike(pixel, color.Value))
        );
        var count = 0;
        var open = new Stack<int>();
        for (var start = 0; start < pixels.Length; start++)
        {
            Reach(start);
            var size = 0;
            for (; open.TryPop(out var place); size++)
            {
                if (place % picture.Width > 0)
                    Reach(place - 1);
                if (place % picture.Width < picture.Width - 1)
                    Reach(place + 1);
                Reach(place - picture.Width);
                Reach(place + picture.Width);
            }
            // The rim where two colors meet is none.
            if (size > Rim)
                count++;
        }
        return count;

        void Reach(int place)
        {
            if (place < 0 || place >= isInk.Length || !isInk[place])
                return;
            isInk[place] = false;
            open.Push(place);
        }
    }

    private static bool IsLike(SKColor one, SKColor other) =>
        Math.Abs(one.Red - other.Red) + Math.Abs(one.Green - other.Green) + Math.Abs(one.Blue - other.Blue) < 60;
}
