namespace Zidaz.Services;

/// <summary>Draws by chance.</summary>
internal sealed class Deck(Random random)
{
    /// <summary>So many different ones. If they may repeat, fewer are enough to draw from.</summary>
    public List<T> Take<T>(IEnumerable<T> pool, int count, bool mayRepeat = false)
    {
        var all = pool.Distinct().ToArray();
        if (all.Length < (mayRepeat ? Math.Min(count, 1) : count))
            throw new NotEnoughException($"{all.Length} instead of {count}");
        random.Shuffle(all);
        return [.. Enumerable.Range(0, count).Select(i => all[i % all.Length])];
    }

    /// <summary>The same for rows that may be alike.</summary>
    public List<T> TakeRows<T>(IReadOnlyList<T> rows, int count, bool mayRepeat = false) =>
        Take(Enumerable.Range(0, rows.Count), count, mayRepeat).ConvertAll(index => rows[index]);

    /// <summary>For several boards in a row: on each are different ones, and all come once before one comes again.</summary>
    public List<T> TakeBoards<T>(IReadOnlyList<T> rows, int count, int boards) =>
        rows.Count >= count
            ? TakeRows(rows, count * boards, mayRepeat: true)
            : throw new NotEnoughException($"{rows.Count} instead of {count}");
}
