namespace ZVQMiniGames.Connect.Stars;

using System.Globalization;

/// <summary>What stars may be joined in another order, too: of two that show the same either may come first, and a sum can be turned round.</summary>
public static class StarOrder
{
    /// <param name="words">What the stars show, in the order of their page.</param>
    /// <param name="joined">So many of them are joined already.</param>
    /// <param name="next">The one that comes now.</param>
    /// <returns>Their places in the new order; null if that one can't be next.</returns>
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
        && (sign == "+" && a + b == sum || sign == "-" && a - b == sum || sign == "×" && a * b == sum);

    private static int? Read(string word) =>
        int.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : null;
}
