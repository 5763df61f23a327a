namespace ZVQMiniGames;

/// <summary>All words on a board are written in the size that its widest one needs, so that none looks less important than another.</summary>
public static class Lettering
{
    /// <summary>In which widths are compared.</summary>
    private const int Size = 100;

    /// <summary>The word of the round that sets the size of this one; itself if no card of the round shows it.</summary>
    public static string FindWidest(string word) =>
        FindBoards().FirstOrDefault(board => board.Contains(word))?.MaxBy(MeasureWidth) ?? word;

    /// <summary>Answers lie on one board, and with them the questions that are rows or halves of pairs. Other questions have a place of their own.</summary>
    private static IEnumerable<string[]> FindBoards()
    {
        if (Stage.FindFirst<OrvaloContentManager>() is not { } content || !content.IsRoundValid())
            yield break;
        var questions = content.pQuestionResponse!.Rounds![content.pRoundIndex].Questions ?? [];
        var cards = questions.Where(question => question.Answers is { Count: 1 } || FindWords(question).Skip(1).Any());
        yield return
        [
            .. questions.SelectMany(question => question.Answers ?? []).Concat<Base>(cards).SelectMany(FindWords),
        ];
        yield return [.. questions.SelectMany(FindWords)];
    }

    private static IEnumerable<string> FindWords(Base content) =>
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
