namespace ZVQMiniGames.SoundBox.Alphabet;

using System.Globalization;

/// <summary>Which letters are asked in a round, each once, and among which ones: few at first, more by and by.</summary>
/// <param name="level">"m a t" or "a-z".</param>
/// <param name="tiles">How many each question shows: "3 3 4". The last number goes on.</param>
public class LetterRound(string level, int questions, string tiles)
{
    /// <summary>Children mix these up, by eye or by ear: they never stand side by side.</summary>
    private static readonly string[] Alikes = "BD PQ MN MW IL UV BP BV DT PT CZ FS GJ".Split(' ');

    private readonly char[] mLetters = level.Contains('-')
        ? [.. Enumerable.Range('A', 26).Select(letter => (char)letter)]
        : [.. level.ToUpperInvariant().Where(char.IsAsciiLetterUpper)];

    public char[] ChooseQuestions() => Shuffle(mLetters)[..Math.Min(questions, mLetters.Length)];

    /// <summary>Shuffled, unless they are all there is.</summary>
    public char[] ChooseTiles(char asked, int question)
    {
        var counts = tiles.Split(' ');
        var count = int.Parse(counts[Math.Min(question, counts.Length - 1)], CultureInfo.InvariantCulture);
        if (count >= mLetters.Length)
            return mLetters;
        var chosen = new List<char> { asked };
        foreach (var letter in Shuffle(mLetters))
            if (chosen.Count < count && !chosen.Exists(tile => AreAlike(tile, letter)))
                chosen.Add(letter);
        return Shuffle(chosen);
    }

    private static bool AreAlike(char one, char other) =>
        one == other || Array.Exists(Alikes, pair => pair.Contains(one) && pair.Contains(other));

    private static char[] Shuffle(IEnumerable<char> letters)
    {
        var shuffled = letters.ToArray();
        Utilities.Shuffle(shuffled);
        return shuffled;
    }
}
