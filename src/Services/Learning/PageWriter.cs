namespace Zidaz.Services;

using System.Text.Json;
using static LessonParts;

/// <summary>Writes questions about whole pages: pictures in pieces, shapes to put in place, outlines to colour, stars to join.</summary>
internal sealed class PageWriter(Curriculum curriculum, Vocabulary vocabulary, LessonMedia media, Random random)
{
    private readonly List<string> mSkies = [];

    public Question Write(TableRow game, DealtQuestion dealt, string id) =>
        new()
        {
            Id = id,
            Name = dealt.Show,
            Description = dealt.Show,
            Parts = curriculum.Deal(game["game"])["make"] switch
            {
                "jigsaw" => [Picture($"{ScenePainter.Story}:{dealt.Show}")],
                "shapes" => [Picture($"{ScenePainter.Puzzle}:{dealt.Show}")],
                "outline" => [Picture($"{ScenePainter.Outline}:{dealt.Show}")],
                _ => [],
            },
            Attributes = IsOfShapes(game)
                ?
                [
                    Note(
                        "Answer Positions",
                        JsonSerializer.Serialize(curriculum.Rows("puzzles", "page", dealt.Show).Select(CornerOf))
                    ),
                ]
                : [],
            Answers = IsOfShapes(game)
                ?
                [
                    .. curriculum
                        .Rows("puzzles", "page", dealt.Show)
                        .Select((piece, index) => WritePiece(piece, $"{id}-{index + 1}")),
                ]
                : [],
        };

    private bool IsOfShapes(TableRow game) => curriculum.Deal(game["game"])["make"] == "shapes";

    /// <summary>The stars of a picture, one for each answer, in sets that are joined one after another. No picture comes twice in a game.</summary>
    public IEnumerable<Content.Attribute> WriteStars(int count)
    {
        var page = StarPage
            .Read(curriculum)
            .Where(page => page.Holds(count))
            .OrderBy(page => mSkies.IndexOf(page.Word))
            .ThenBy(_ => random.Next())
            .First();
        mSkies.Add(page.Word);
        var picture = LessonMedia.PictureOf("stars-" + page.Word);
        return
        [
            Note("sets", string.Join(",", StarPage.Divide(count))),
            Note(
                "Answer Positions",
                JsonSerializer.Serialize(page.Place(count).Select(place => new { x = place.X, y = place.Y }))
            ),
            Note("Incomplete Image", picture),
            Note("Completed Image", picture),
        ];
    }

    /// <summary>The upper left one of a piece, in pixels of the drawn page.</summary>
    private static object CornerOf(TableRow row)
    {
        var piece = PuzzlePiece.Read(row);
        return new
        {
            x = (piece.Middle.X - piece.Room.Width / 2f) * CardPainter.Scale,
            y = (piece.Middle.Y - piece.Room.Height / 2f) * CardPainter.Scale,
        };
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
            Parts =
            [
                Picture($"{ScenePainter.Piece}:{piece["page"]}.{piece["piece"]}"),
                .. vocabulary.VoiceOf(shape) is { } voice && media.HasSound(voice)
                    ? [Sound(voice, Spoken)]
                    : Array.Empty<Content.Asset>(),
            ],
        };
    }
}
