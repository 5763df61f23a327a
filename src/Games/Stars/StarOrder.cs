namespace ZVQMiniGames.Connect.Stars;

using System.Globalization;

/// <summary>
/// Finds other valid orders of the stars: those with the same word are interchangeable, and an equation may be rearranged.
/// </summary>
public static class StarOrder
{
    /// <param name="words">Words on the stars, in their current order.</param>
    /// <param name="joined">Number of stars that are joined already.</param>
    /// <param name="next">Index of the star to be joined now.</param>
    /// <returns>Indices of the stars in the new order; null if that star can't be next.</returns>
    public static int[]? Find(IReadOnlyList<string> words, int joined, int next)
    {
        int[] order = [.. Enumerable.Range(0, words.Count)];
        order[joined] = next;
        order[next] = joined;
        if (words[joined] == words[next])
            return order;
        return words.Contains("=") ? Complete(words, [.. order[..joined], next]) : null;
    }

    private static int[]? Complete(IReadOnlyList<string> words, int[] begun)
    {
        if (begun.Length == words.Count)
            return IsTrue([.. begun.Select(star => words[star])]) ? begun : null;
        return Enumerable
            .Range(0, words.Count)
            .Except(begun)
            .Select(next => Complete(words, [.. begun, next]))
            .FirstOrDefault(order => order != null);
    }

    private static bool IsTrue(string[] words) =>
        words switch
        {
            [var one, var sign, var other, "=", var result] => IsTrue(one, sign, other, result),
            [var result, "=", var one, var sign, var other] => IsTrue(one, sign, other, result),
            _ => false,
        };

    private static bool IsTrue(string one, string sign, string other, string result) =>
        Read(one) is { } a
        && Read(other) is { } b
        && Read(result) is { } sum
        && (sign == "+" && a + b == sum || sign == "−" && a - b == sum || sign == "×" && a * b == sum);

    private static int? Read(string word) =>
        int.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : null;
}
