namespace Zidaz.Services;

/// <summary>Draws by chance.</summary>
internal sealed class Deck(Random random)
{
    private readonly Dictionary<string, int> mTimesAsked = [];

    /// <summary>So many different ones. If they may repeat, fewer are enough to draw from.</summary>
    public List<T> Take<T>(IEnumerable<T> pool, int count, bool mayRepeat = false) =>
        TakeFirst(Shuffle(pool), count, mayRepeat);

    /// <summary>The same for right answers: where a question comes again, it has another one.</summary>
    public List<string> TakeNext(IEnumerable<string> pool, int count, bool mayRepeat = false)
    {
        var next = Shuffle(pool).OrderBy(thing => mTimesAsked.GetValueOrDefault(thing));
        var taken = TakeFirst([.. next], count, mayRepeat);
        foreach (var thing in taken)
            mTimesAsked[thing] = mTimesAsked.GetValueOrDefault(thing) + 1;
        return taken;
    }

    /// <summary>
    /// The same for rows that may be alike. Some can come before the others. All come once before one comes again, each time in another
    /// order: nobody can tell which is next.
    /// </summary>
    public List<T> TakeRows<T>(
        IReadOnlyList<T> rows,
        int count,
        bool mayRepeat = false,
        Func<T, bool>? comesFirst = null
    )
    {
        var places = Order(rows, comesFirst);
        while (mayRepeat && rows.Count > 1 && places.Count < count)
        {
            var next = Order(rows, comesFirst);
            if (next[0] == places[^1])
                (next[0], next[1]) = (next[1], next[0]);
            places.AddRange(next);
        }
        return TakeFirst([.. places], count, mayRepeat).ConvertAll(index => rows[index]);
    }

    /// <summary>For several boards in a row: on each are different ones, and all come once before one comes again.</summary>
    public List<T> TakeBoards<T>(IReadOnlyList<T> rows, int count, int boards, Func<T, bool>? comesFirst = null) =>
        rows.Count >= count
            ? TakeFirst([.. Order(rows, comesFirst)], count * boards, mayRepeat: true).ConvertAll(index => rows[index])
            : throw new NotEnoughException($"{rows.Count} instead of {count}");

    private List<int> Order<T>(IReadOnlyList<T> rows, Func<T, bool>? comesFirst) =>
        [.. Shuffle(Enumerable.Range(0, rows.Count)).OrderBy(index => comesFirst?.Invoke(rows[index]) == false)];

    private T[] Shuffle<T>(IEnumerable<T> pool)
    {
        var all = pool.Distinct().ToArray();
        random.Shuffle(all);
        return all;
    }

    private static List<T> TakeFirst<T>(T[] all, int count, bool mayRepeat) =>
        all.Length >= (mayRepeat ? Math.Min(count, 1) : count)
            ? [.. Enumerable.Range(0, count).Select(i => all[i % all.Length])]
            : throw new NotEnoughException($"{all.Length} instead of {count}");
}
