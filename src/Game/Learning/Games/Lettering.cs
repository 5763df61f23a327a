namespace ZVQMiniGames;

/// <summary>
/// Font sizes: all words on a board get the size that its widest word needs, so that none looks less important than another.
/// </summary>
public static class Lettering
{
    /// <summary>Font size at which widths are compared.</summary>
    private const int Size = 100;

    /// <summary>Smallest character size of text in the world.</summary>
    private const float Smallest = .002f;

    /// <summary>Largest character size of text in the world.</summary>
    private const float Largest = .0085f;

    /// <summary>Step between two character sizes.</summary>
    private const float Step = .0002f;

    /// <summary>Sums with fewer characters always fit on one line.</summary>
    private const int LongSum = 5;

    /// <summary>Splits a long sum into two lines, so that it can be read.</summary>
    public static string[] Divide(string text)
    {
        var sign = text.Length < LongSum ? -1 : text.IndexOf('+', text.Length / 2);
        return sign < 0 ? [text] : [text[..sign], text[sign..]];
    }

    /// <summary>Sets the character size of text in the world, so that the widest word on its board would fit into a width.</summary>
    public static void Fit(TextMesh letters, string word, float width) =>
        letters.CharacterSize = TextMeshUtil.GetBestFitCharacterSize(
            letters,
            width,
            FindWidest(word),
            Smallest,
            Largest,
            Step
        );

    /// <summary>
    /// Returns the widest word on the same board, which determines the size of this one; the word itself if it is on no board of the round.
    /// </summary>
    /// <param name="isApart">True if questions and answers are on different kinds of cards.</param>
    /// <param name="isAlone">True if only one question is shown at a time.</param>
    public static string FindWidest(string word, bool isApart = false, bool isAlone = false) =>
        FindBoards(isApart, isAlone).FirstOrDefault(board => board.Contains(word))?.MaxBy(MeasureWidth) ?? word;

    /// <summary>Returns the widest word, for games that show other words than those of their questions.</summary>
    public static string FindWidest(IEnumerable<string> words) => words.MaxBy(MeasureWidth) ?? "";

    /// <summary>
    /// Returns the boards, i.e. groups of words that share a size. A question that is shown alone or has wrong answers has a board of its
    /// own, others share one. The words of a question count among its answers if it is half of a pair or a row of words; otherwise questions
    /// have a place of their own.
    /// </summary>
    private static IEnumerable<string[]> FindBoards(bool isApart, bool isAlone)
    {
        if (Stage.FindFirst<OrvaloContentManager>() is not { } content || !content.IsRoundValid())
            yield break;
        var questions = content.pQuestionResponse!.Rounds![content.pRoundIndex].Questions ?? [];
        if (
            questions.ElementAtOrDefault(content.pQuestionIndex) is { } asked
            && (isAlone || asked.Answers?.Exists(answer => !answer.IsCorrectAnswer) == true)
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
