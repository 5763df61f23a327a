namespace ZVQMiniGames.SoundBox.Alphabet;

using System.Globalization;

/// <summary>
/// Picks the letters of one round: which letter each question asks for, and the tiles among which the child looks for it.
/// </summary>
/// <param name="level">Letters to practice: a list such as "m a t", or "a-z" for all.</param>
/// <param name="tiles">Number of tiles for each question, such as "3 3 4"; the last number repeats.</param>
public class LetterRound(string level, int questions, string tiles)
{
    /// <summary>Pairs that children confuse by look or by sound. They don't appear together unless all letters do.</summary>
    private static readonly string[] Alikes = "BD PQ MN MW IL UV BP BV DT PT CZ FS GJ".Split(' ');

    private readonly char[] mLetters = level.Contains('-')
        ? [.. Enumerable.Range('A', 26).Select(letter => (char)letter)]
        : [.. level.ToUpperInvariant().Where(char.IsAsciiLetterUpper)];

    public char[] ChooseQuestions() => Utilities.Deal(mLetters)[..Math.Min(questions, mLetters.Length)];

    /// <summary>The asked letter and its distractors in random order. If all letters are shown, they keep their original order.</summary>
    public char[] ChooseTiles(char asked, int question)
    {
        var counts = tiles.Split(' ');
        var count = int.Parse(counts[Math.Min(question, counts.Length - 1)], CultureInfo.InvariantCulture);
        if (count >= mLetters.Length)
            return mLetters;
        var chosen = new List<char> { asked };
        foreach (var letter in Utilities.Deal(mLetters))
            if (chosen.Count < count && !chosen.Exists(tile => AreAlike(tile, letter)))
                chosen.Add(letter);
        return Utilities.Deal(chosen);
    }

    private static bool AreAlike(char one, char other) =>
        one == other || Array.Exists(Alikes, pair => pair.Contains(one) && pair.Contains(other));
}
