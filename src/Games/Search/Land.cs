namespace ZVQMiniGames.SearchMode;

/// <summary>A land to search, with the things that stand there anyway.</summary>
/// <param name="things">Their words, and the signs that could ask for one of them: "ball shape:sphere".</param>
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

    /// <summary>How many of them a child would take for something that it is to find: they are asked for, or have in common with all right answers what makes these right.</summary>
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
