namespace Zidaz.Services;

using static LessonParts;

/// <summary>Converts questions about charts into the records that games read. The first attribute holds the expected number.</summary>
internal static class ChartWriter
{
    public static Question Write(GeneratedQuestion generated, string id) =>
        new()
        {
            Id = id,
            Name = generated.Show,
            Description = generated.Show,
            Parts =
            [
                .. generated.Say.Select(voice => Sound(voice, Spoken)),
                .. generated.Show.Length > 0 ? [Picture(generated.Show)] : Array.Empty<Content.Asset>(),
            ],
            Attributes = [],
            Answers =
            [
                .. generated.Right.Select(thing => new Answer
                {
                    Id = $"{id}-1",
                    Name = thing,
                    Description = thing,
                    IsCorrectAnswer = true,
                    Parts = [Picture(thing)],
                    Attributes = generated.Value.Length > 0 ? [NewAttribute("Value", generated.Value)] : [],
                }),
            ],
        };
}
