namespace ZVQMiniGames.SoundBox.Alphabet;

/// <summary>Which letters are asked in a round, each once, and among which ones: three at first, more by and by.</summary>
/// <param name="level">"m a t" or "a-z".</param>
public class LetterRound(string level, int questions)
{
    /// <summary>Children mix these up: they never stand side by side.</summary>
    private static readonly string[] LookAlikes = ["BD", "PQ", "MN", "MW", "IL", "UV"];

    private readonly char[] mLetters = level.Contains('-')
        ? [.. Enumerable.Range('A', 26).Select(letter => (char)letter)]
        : [.. level.ToUpperInvariant().Where(char.IsAsciiLetterUpper)];

    public char[] ChooseQuestions() => Shuffle(mLetters)[..Math.Min(questions, mLetters.Length)];

    public char[] ChooseTiles(char asked, int question)
    {
        var tiles = new List<char> { asked };
        foreach (var letter in Shuffle(mLetters))
            if (tiles.Count < CountTiles(question) && !tiles.Exists(tile => AreAlike(tile, letter))) tiles.Add(letter);
        return Shuffle(tiles);
    }

    private static int CountTiles(int question) => question < 2 ? 3 : question < 4 ? 4 : 6;

    private static bool AreAlike(char one, char other) => one == other || Array.Exists(LookAlikes, pair => pair.Contains(one) && pair.Contains(other));

    private static char[] Shuffle(IEnumerable<char> letters)
    {
        var shuffled = letters.ToArray();
        Utilities.Shuffle(shuffled);
        return shuffled;
    }
}
