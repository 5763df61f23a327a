namespace Zidaz;

/// <summary>Spelling suggestions for error messages.</summary>
internal static class Spelling
{
    /// <summary>Returns "did you mean ..." with the most similar known name (by edit distance), or an empty string.</summary>
    public static string Hint(string name, IEnumerable<string> known) =>
        Nearest(name, known) is { } nearest ? $"; did you mean {nearest}?" : "";

    private static string? Nearest(string name, IEnumerable<string> known)
    {
        string? best = null;
        var fewest = Math.Max(2, name.Length / 3) + 1;
        foreach (var candidate in known)
        {
            var changes = Bare(candidate) == Bare(name) ? 0 : Changes(name, candidate);
            if (changes < fewest)
            {
                best = candidate;
                fewest = changes;
            }
        }
        return best;
    }

    private static string Bare(string name) => name.TrimStart('_').ToLowerInvariant();

    private static int Changes(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (var i = 1; i <= a.Length; i++)
        {
            var diagonal = row[0];
            row[0] = i;
            for (var j = 1; j <= b.Length; j++)
            {
                var replaced = diagonal + (a[i - 1] == b[j - 1] ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(replaced, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[^1];
    }
}
