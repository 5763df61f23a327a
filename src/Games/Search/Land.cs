namespace ZVQMiniGames.SearchMode;

/// <summary>A land to search, and the things that are part of its picture.</summary>
/// <param name="things">Words for these things, and attributes that a question may ask for, as in "ball shape:sphere".</param>
public sealed class Land(string template, string things)
{
    private static readonly Func<PictureWord, object>[] Traits =
    [
        word => word.Category,
        word => word.Rhyme,
        word => word.Letter,
    ];

    private readonly PictureWord[] mThings = [.. PictureWord.All.Where(word => things.Split(' ').Contains(word.Name))];
    private readonly string[] mSigns = [.. things.Split(' ').Where(thing => thing.Contains(':'))];

    public string pTemplate { get; } = template;

    /// <summary>
    /// Counts the things that a child could mistake for a right answer: they are asked for, or share the category, rhyme or first letter
    /// that all right answers have in common.
    /// </summary>
    public int CountDecoys(Question question)
    {
        var right = (question.Answers ?? [])
            .Where(answer => answer.IsCorrectAnswer)
            .Select(answer => answer.Name)
            .Append(question.Name)
            .ToArray();
        var words = PictureWord.All.Where(word => right.Contains(word.Name)).ToArray();
        return mSigns.Count(sign => sign == question.Name)
            + mThings.Count(thing =>
                words.Contains(thing)
                || words.Length > 1
                    && Array.Exists(Traits, trait =>
                        trait(thing) is not "" && Array.TrueForAll(words, word => trait(word).Equals(trait(thing)))
                    )
            );
    }
}
