namespace Zidaz.Services;

using System.Globalization;
using System.Text.Json;
using SkiaSharp;
using static LessonParts;

/// <summary>Writes questions about whole pages: pictures in pieces, shapes to put in place, outlines to colour, stars to join.</summary>
internal sealed class PageWriter(Curriculum curriculum, Vocabulary vocabulary, LessonMedia media, Random random)
{
    private const int MostStarsInSet = 5;

    public Question Write(TableRow game, DealtQuestion dealt, string id) => new()
    {
        Id = id,
        Name = dealt.Show,
        Description = dealt.Show,
        Parts = game["game"] switch
        {
            "Jigsaw" => [Picture($"{ScenePainter.Story}:{dealt.Show}")],
            "Shapes" => [Picture($"{ScenePainter.Puzzle}:{dealt.Show}")],
            "Colour" => [Picture($"{ScenePainter.Outline}:{dealt.Show}")],
            _ => [],
        },
        Attributes = game["game"] == "Shapes" ? [Note("Answer Positions", JsonSerializer.Serialize(curriculum.Rows("puzzles", "page", dealt.Show).Select(CornerOf)))] : [],
        Answers = game["game"] == "Shapes" ? [.. curriculum.Rows("puzzles", "page", dealt.Show).Select((piece, index) => WritePiece(piece, $"{id}-{index + 1}"))] : [],
    };

    /// <summary>The stars of a picture, one for each answer, in sets that are joined one after another.</summary>
    public IEnumerable<Content.Attribute> WriteStars(string grade, int count)
    {
        var pages = curriculum.Pages("Stars", grade).Where(page => PlacesOf(page).Length == count).ToArray();
        var page = pages[random.Next(pages.Length)];
        return
        [
            Note("sets", string.Join(",", DivideStars(count))),
            Note("Answer Positions", JsonSerializer.Serialize(PlacesOf(page).Select(place => new { x = place.X, y = place.Y }))),
            Note("Incomplete Image", LessonMedia.PictureOf($"{ScenePainter.Sky}:{page["page"]}")),
            Note("Completed Image", LessonMedia.PictureOf($"{ScenePainter.Stars}:{page["page"]}")),
        ];
    }

    /// <summary>On a page of 800 × 600.</summary>
    public static SKPoint[] PlacesOf(TableRow page) => [.. page["parts"].Split(' ', ',').Select(number => float.Parse(number, CultureInfo.InvariantCulture)).Chunk(2).Select(place => new SKPoint(place[0], place[1]))];

    /// <summary>About equal; a star alone can't be joined.</summary>
    private static IEnumerable<int> DivideStars(int count)
    {
        var sets = (count + MostStarsInSet - 1) / MostStarsInSet;
        return Enumerable.Range(0, sets).Select(set => (count + set) / sets);
    }

    /// <summary>The upper left one of a piece, in pixels of the drawn page.</summary>
    private static object CornerOf(TableRow row)
    {
        var piece = PuzzlePiece.Read(row);
        return new { x = (piece.Middle.X - piece.Room.Width / 2f) * CardPainter.Scale, y = (piece.Middle.Y - piece.Room.Height / 2f) * CardPainter.Scale };
    }

    private Answer WritePiece(TableRow piece, string id)
    {
        var shape = $"shape:{piece["shape"]}";
        return new Answer
        {
            Id = id,
            Name = piece["shape"],
            Description = piece["shape"],
            IsCorrectAnswer = true,
            Parts = [Picture($"{ScenePainter.Piece}:{piece["page"]}.{piece["piece"]}"), .. vocabulary.VoiceOf(shape) is { } voice && media.HasSound(voice) ? [Sound(voice, Spoken)] : Array.Empty<Content.Asset>()],
        };
    }
}
