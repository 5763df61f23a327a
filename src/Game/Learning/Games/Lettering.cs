namespace ZVQMiniGames;

/// <summary>All words on a board are written in the size that its widest one needs, so that none looks less important than another.</summary>
public static class Lettering
{
    /// <summary>The size of letters at which widths are compared.</summary>
    private const int Size = 100;

    /// <summary>Sizes for letters that stand in the world, and the step from one to the next.</summary>
    private const float Smallest = .002f;
    private const float Largest = .0085f;
    private const float Step = .0002f;

    /// <summary>Writes as large as its board's widest word can stand in a place of the world.</summary>
    public static void Fit(TextMesh letters, string word, float width) =>
        letters.CharacterSize = TextMeshUtil.GetBestFitCharacterSize(
            letters,
            width,
            FindWidest(word),
            Smallest,
            Largest,
            Step
        );

    /// <summary>The word that sets the size of this one; itself if it lies on no board of the round.</summary>
    /// <param name="isApart">Questions and answers lie on different kinds of cards.</param>
    public static string FindWidest(string word, bool isApart = false) =>
        FindBoards(isApart).FirstOrDefault(board => board.Contains(word))?.MaxBy(MeasureWidth) ?? word;

    /// <summary>For a game that writes other words than its questions show.</summary>
    public static string FindWidest(IEnumerable<string> words) => words.MaxBy(MeasureWidth) ?? "";

    /// <summary>
    /// A question with wrong answers has a board of its own, others share one. A question is a card among its answers if it is a row of
    /// words or half of a pair; else there is a place for questions.
    /// </summary>
    private static IEnumerable<string[]> FindBoards(bool isApart)
    {
        if (Stage.FindFirst<OrvaloContentManager>() is not { } content || !content.IsRoundValid())
            yield break;
        var questions = content.pQuestionResponse!.Rounds![content.pRoundIndex].Questions ?? [];
        if (
            questions.ElementAtOrDefault(content.pQuestionIndex) is { } asked
            && asked.Answers?.Exists(answer => !answer.IsCorrectAnswer) == true
        )
            yield return FindWords([asked]);
        yield return FindWords(questions);
        yield return [.. questions.SelectMany(WordsOf)];

        string[] FindWords(List<Question> laid) =>
            [
                .. laid.SelectMany(question => question.Answers ?? []).SelectMany(WordsOf),
                .. isApart ? [] : laid.Where(IsCard).SelectMany(WordsOf),
            ];
    }

    private static bool IsCard(Question question) =>
        question.Answers is { Count: 1 } || WordsOf(question).Skip(1).Any();

    private static IEnumerable<string> WordsOf(Base content) =>
        (content.Parts ?? [])
            .Where(part => part.AssetType == nameof(AssetType.Text))
            .Select(part => part.Description ?? "");

    private static float MeasureWidth(string word)
    {
        var width = 0f;
        foreach (var character in word)
            if (Font.Default.GetAdvance(character, Size, FontStyle.Bold, out var advance))
                width += advance;
        return width;
    }
}
