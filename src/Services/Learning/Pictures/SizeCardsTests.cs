namespace Zidaz.Tests;

using SkiaSharp;
using Zidaz.Services;

/// <summary>Compares the things on the cards of the lessons about size, as a child does that can only look.</summary>
public class SizeCardsTests
{
    /// <summary>Times by which a thing has to be bigger than the next one.</summary>
    private const float Clearly = 1.35f;

    private static readonly HomeServerOptions Options = BareServer.OptionsFor("");

    private readonly Curriculum mCurriculum = new(Curriculum.FolderOf(Options));
    private readonly LessonMedia mMedia = new(Options);

    [TestCase("order-small")]
    [TestCase("order-short")]
    public void EachThingInARowIsClearlyBigger(string order)
    {
        var rows =
            from topic in mCurriculum.Rows("topics", "order", order)
            from row in mCurriculum.Rows("sequences", "skill", topic["skill"])
            where !row["items"].StartsWith('=') && !row["items"].StartsWith("part:", StringComparison.Ordinal)
            select row["items"].Split(' ');
        var faults =
            from row in rows
            from pair in row.Zip(row.Skip(1))
            where Measure(pair.Second) < Measure(pair.First) * Clearly
            select pair;
        Assert.That(rows, Is.Not.Empty);
        Assert.That(faults, Is.Empty);
    }

    [TestCase("P.WD.3", "big", "small")]
    [TestCase("K.MS.1", "long", "short")]
    public void WhatIsAskedForIsSeen(string skill, string big, string small)
    {
        float[] Measured(string group) =>
            [
                .. mCurriculum
                    .Rows("groups", "skill", skill)
                    .First(row => row["group"] == group)["members"]
                    .Split(' ')
                    .Select(Measure),
            ];
        Assert.That(Measured(big).Min(), Is.GreaterThan(2 * Measured(small).Max()));
    }

    /// <summary>Returns the height or length of the thing on a card, in pixels.</summary>
    private float Measure(string card)
    {
        using var picture = SKBitmap.Decode(mMedia.Find(LessonMedia.PictureOf(card)).Result);
        using var thing = new SKBitmap();
        var isLong = card.StartsWith("long:", StringComparison.Ordinal);
        picture.ExtractSubset(thing, SKRectI.Create(picture.Width, (int)(CardPainter.Scale * (isLong ? 329 : 383))));
        var bounds = Ink.FindBounds(thing);
        Assert.That(
            bounds.Left > 0 && bounds.Top > 0 && bounds.Right < picture.Width,
            card + " is on the card as a whole"
        );
        return isLong ? bounds.Width : bounds.Height;
    }
}
