namespace Zidaz.Services;

using static LessonParts;

/// <summary>Writes questions about charts. A game reads what is wanted from the first answer's first attribute: how many, or which row.</summary>
internal static class ChartWriter
{
    public static Question Write(DealtQuestion dealt, string id) =>
        new()
        {
            Id = id,
            Name = dealt.Show,
            Description = dealt.Show,
            Parts =
            [
                .. dealt.Say.Select(voice => Sound(voice, Spoken)),
                .. dealt.Show.Length > 0 ? [Picture(dealt.Show)] : Array.Empty<Content.Asset>(),
            ],
            Attributes = [],
            Answers =
            [
                .. dealt.Right.Select(thing => new Answer
                {
                    Id = $"{id}-1",
                    Name = thing,
                    Description = thing,
                    IsCorrectAnswer = true,
                    Parts = [Picture(thing)],
                    Attributes = dealt.Value.Length > 0 ? [Note("Value", dealt.Value)] : [],
                }),
            ],
        };
}
