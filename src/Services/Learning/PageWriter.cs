namespace Zidaz.Services;

using System.Text.Json;
using static LessonParts;

/// <summary>Converts full-page questions into the records that games read: jigsaws, shape puzzles, outlines and stars.</summary>
internal sealed class PageWriter(Curriculum curriculum, Vocabulary vocabulary, LessonMedia media, Random random)
{
    private readonly List<string> mSkies = [];

    public Question Write(TableRow game, GeneratedQuestion generated, string id) =>
        new()
        {
            Id = id,
            Name = generated.Show,
            Description = generated.Show,
            Parts = curriculum.QuestionRules(game["game"])["make"] switch
            {
                "jigsaw" => [Picture($"{ScenePainter.Story}:{generated.Show}")],
                "shapes" => [Picture($"{ScenePainter.Puzzle}:{generated.Show}")],
                "outline" => [Picture($"{ScenePainter.Outline}:{generated.Show}")],
                _ => [],
            },
            Attributes = IsOfShapes(game)
                ?
                [
                    NewAttribute(
                        "Answer Positions",
                        JsonSerializer.Serialize(curriculum.Rows("puzzles", "page", generated.Show).Select(CornerOf))
                    ),
                ]
                : [],
            Answers = IsOfShapes(game)
                ?
                [
                    .. curriculum
                        .Rows("puzzles", "page", generated.Show)
                        .Select((piece, index) => WritePiece(piece, $"{id}-{index + 1}")),
                ]
                : [],
        };

    private bool IsOfShapes(TableRow game) => curriculum.QuestionRules(game["game"])["make"] == "shapes";

    /// <summary>Returns the positions of the stars in a picture, one for each answer. Unused pictures are chosen first.</summary>
    public IEnumerable<Content.Attribute> WriteStars(int count)
    {
        var page = StarPage
            .Read(curriculum)
            .Where(page => page.HasRoomFor(count))
            .OrderBy(page => mSkies.IndexOf(page.Word))
            .ThenBy(_ => random.Next())
            .First();
        mSkies.Add(page.Word);
        var picture = LessonMedia.PictureOf("stars-" + page.Word);
        return
        [
            NewAttribute("sets", string.Join(",", StarPage.SplitIntoSets(count))),
            NewAttribute(
                "Answer Positions",
                JsonSerializer.Serialize(page.PlaceStars(count).Select(place => new { x = place.X, y = place.Y }))
            ),
            NewAttribute("Incomplete Image", picture),
            NewAttribute("Completed Image", picture),
        ];
    }

    /// <summary>Returns the top left corner of a piece, in pixels of the page.</summary>
    private static object CornerOf(TableRow row)
    {
        var piece = PuzzlePiece.Read(row);
        return new
        {
            x = (piece.Centre.X - piece.ImageSize.Width / 2f) * CardPainter.Scale,
            y = (piece.Centre.Y - piece.ImageSize.Height / 2f) * CardPainter.Scale,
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
