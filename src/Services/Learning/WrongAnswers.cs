namespace Zidaz.Services;

/// <summary>
/// Chooses the wrong answers that are easiest to mistake for the right one, so that children have to read, count or listen to the end:
/// "nest" and "not" for "net", or 23, 34 and 42 for 24. Preschoolers get any of them, which are easier to tell apart.
/// </summary>
internal sealed class WrongAnswers(Vocabulary vocabulary, RandomPicker picker, string grade)
{
    /// <summary>Distance between things of different kinds, such as a picture and a number. The odd one out would give itself away.</summary>
    private const int Unlike = 100;

    /// <summary>Draws wrong answers from a pool: for each of the given things in turn, the nearest one that is left.</summary>
    /// <param name="traps">Answers to a mistake that many make. Those that are like the right one come first.</param>
    public List<string> Draw(
        IReadOnlyList<string> things,
        IEnumerable<string> pool,
        int count,
        bool mayRepeat = false,
        IEnumerable<string>? traps = null
    )
    {
        var wrong = (traps ?? []).Where(trap => Distance(trap, things[^1]) < Unlike).Take(count).ToList();
        var left = pool.Except(wrong).ToList();
        if (grade == "P" || left.Count <= count - wrong.Count)
            return [.. wrong, .. picker.Draw(left, count - wrong.Count, mayRepeat)];
        // Shuffled, as many are equally near.
        left = picker.Draw(left, left.Count);
        if (wrong.Count < count && FindAsLong(things[^1], left) is { } asLong)
        {
            wrong.Add(asLong);
            left.Remove(asLong);
        }
        while (wrong.Count < count)
        {
            wrong.Add(left.MinBy(thing => Distance(thing, things[wrong.Count % things.Count]))!);
            left.Remove(wrong[^1]);
        }
        return wrong;
    }

    /// <summary>
    /// Returns the numbers that could fill a gap in an equation at first sight: near the right one, larger than the parts if it's their sum,
    /// and only tens among tens.
    /// </summary>
    public IEnumerable<string> NumbersFor(string[] equation, int gap)
    {
        var right = vocabulary.NumberOf(equation[gap]) ?? 0;
        int[] others = [.. equation.Where((_, place) => place != gap).Select(vocabulary.NumberOf).OfType<int>()];
        var largest = others.Max();
        var step = Array.TrueForAll(others, number => number % 10 == 0) ? 10 : 1;
        return Enumerable
            .Range(-10, 21)
            .Select(steps => right + steps * step)
            .Where(number => number is > 0 and <= 100 && (right > largest ? number > largest : number < largest))
            .Select(number => $"={number}");
    }

    /// <summary>Returns what comes out if a child adds the numbers of a multiplication instead; nothing for other equations.</summary>
    public IEnumerable<string> SumInstead(string[] equation, int gap)
    {
        if (!equation.Contains("=×"))
            return [];
        int[] numbers = [.. equation.Where((_, place) => place != gap).Select(vocabulary.NumberOf).OfType<int>()];
        return [$"={(gap == equation.Length - 1 ? numbers.Sum() : numbers.Max() - numbers.Min())}"];
    }

    /// <summary>
    /// Returns a written word with as many syllables as the given one, and as many letters, if possible: a long word would give itself away
    /// among short ones. Null if that has only one syllable.
    /// </summary>
    private string? FindAsLong(string word, List<string> pool) =>
        vocabulary.SyllablesOf(word) is > 1 and var count
            ? pool.Where(other => vocabulary.SyllablesOf(other) == count)
                .OrderBy(other => Math.Max(word.Length - other.Length, 0))
                .ThenBy(other => Distance(word, other))
                .FirstOrDefault()
            : null;

    /// <summary>Tells how easily two things can be told apart: 1 for the most similar ones.</summary>
    private int Distance(string one, string other)
    {
        var (kind, text) = Split(one);
        var (otherKind, otherText) = Split(other);
        if (kind != otherKind)
            return Unlike;
        // As in "on" and "no", or 24 and 42.
        if (text.SequenceEqual(otherText.Reverse()))
            return 1;
        return (vocabulary.NumberOf(one), vocabulary.NumberOf(other)) switch
        {
            ({ } number, { } otherNumber) => CountSteps(number, otherNumber),
            // Pictures are found by ear. Those that begin alike make a child listen to the rest.
            _ when kind.Length == 0 => text[0] == otherText[0] ? 1 : 2,
            _ => CountLetters(text, otherText),
        };
    }

    private static (string Kind, string Text) Split(string thing) =>
        Vocabulary.IsWritten(thing) ? ("=", thing[1..])
        // One of two unequal parts is easily mistaken for a half.
        : CardName.Split(thing) is ("uneven", var parts) ? ("part", "1/" + parts)
        : CardName.Split(thing);

    /// <summary>Counts the steps between two numbers, on a number line or on a hundred chart, where 24 is next to 14 and 34.</summary>
    private static int CountSteps(int one, int other)
    {
        var onLine = Math.Abs(one - other);
        return one < 10 || other < 10
            ? onLine
            : Math.Min(onLine, Math.Abs(one / 10 - other / 10) + Math.Abs(one % 10 - other % 10));
    }

    /// <summary>Counts the letters between the common beginning and the common end of two words. Another first letter counts twice.</summary>
    private static int CountLetters(string one, string other)
    {
        var start = one.Zip(other).TakeWhile(pair => pair.First == pair.Second).Count();
        var end = one[start..]
            .Reverse()
            .Zip(other[start..].Reverse())
            .TakeWhile(pair => pair.First == pair.Second)
            .Count();
        return Math.Max(one.Length, other.Length) - start - end + (start == 0 ? 1 : 0);
    }
}
