namespace Zidaz.Services;

/// <summary>Draws random things and rows for questions.</summary>
internal sealed class RandomPicker(Random random)
{
    private readonly Dictionary<string, int> mUseCounts = [];

    /// <summary>Draws different things. If they may repeat, the pool can be smaller than the count.</summary>
    public List<T> Draw<T>(IEnumerable<T> pool, int count, bool mayRepeat = false) =>
        TakeOrRepeat(Shuffle(pool), count, mayRepeat);

    /// <summary>Draws right answers, those used least first, so that a repeated question gets a different answer.</summary>
    public List<string> DrawLeastUsed(IEnumerable<string> pool, int count, bool mayRepeat = false)
    {
        var next = Shuffle(pool).OrderBy(thing => mUseCounts.GetValueOrDefault(thing));
        var taken = TakeOrRepeat([.. next], count, mayRepeat);
        foreach (var thing in taken)
            mUseCounts[thing] = mUseCounts.GetValueOrDefault(thing) + 1;
        return taken;
    }

    /// <summary>
    /// Draws rows, which may be equal. Without precedence, all are used once before any is repeated, and each time in a new order, so that
    /// children can't predict the next one. If some take precedence, they come again and again, with half as many of the others in between.
    /// </summary>
    /// <param name="difficulty">If given, rows go from easy to hard when they are first used; only the last few are mixed.</param>
    public List<T> DrawRows<T>(
        IReadOnlyList<T> rows,
        int count,
        bool mayRepeat = false,
        Func<T, bool>? comesFirst = null,
        Func<T, int>? difficulty = null
    )
    {
        var all = Enumerable.Range(0, rows.Count);
        int[] first = [.. all.Where(index => comesFirst?.Invoke(rows[index]) == true)];
        if (first.Length == 0)
            first = [.. all];
        var others = Shuffle(all.Except(first));
        var between = mayRepeat ? Math.Min((first.Length + 1) / 2, others.Length) : others.Length;
        var othersUsed = 0;
        var places = new List<int>();
        do
        {
            int[] next =
            [
                // What has just been asked comes last.
                .. Shuffle(first).OrderBy(index => places.TakeLast(first.Length / 2).Contains(index)),
                .. Enumerable.Range(0, between).Select(_ => others[othersUsed++ % others.Length]),
            ];
            if (places.Count == 0 && difficulty != null)
            {
                var rising = count - Math.Min(count / 4, 3);
                next =
                [
                    .. next.Take(rising)
                        .GroupBy(others.Contains)
                        .SelectMany(rowsOfAKind => FromEasyToHard(rowsOfAKind, index => difficulty(rows[index]))),
                    .. next.Skip(rising),
                ];
            }
            if (places.Count > 0 && next[0] == places[^1])
                (next[0], next[1]) = (next[1], next[0]);
            places.AddRange(next);
        } while (mayRepeat && rows.Count > 1 && places.Count < count);
        return TakeOrRepeat([.. places], count, mayRepeat).ConvertAll(index => rows[index]);
    }

    /// <summary>Draws rows for several boards. None has the same row twice, and all are used once before any is repeated.</summary>
    public List<T> DrawBoards<T>(IReadOnlyList<T> rows, int count, int boards, Func<T, bool>? comesFirst = null) =>
        rows.Count >= count
            ? TakeOrRepeat([.. Order(rows, comesFirst)], count * boards, mayRepeat: true)
                .ConvertAll(index => rows[index])
            : throw new NotEnoughException($"{rows.Count} instead of {count}");

    /// <summary>Sorts roughly, as in 1, 3, 2, 5, 4: after an exact order, children would know the next answer.</summary>
    private IEnumerable<int> FromEasyToHard(IEnumerable<int> all, Func<int, int> difficulty) =>
        all.OrderBy(difficulty)
            .Index()
            .OrderBy(place => place.Index + 3 * random.NextDouble())
            .Select(place => place.Item);

    private List<int> Order<T>(IReadOnlyList<T> rows, Func<T, bool>? comesFirst) =>
        [.. Shuffle(Enumerable.Range(0, rows.Count)).OrderBy(index => comesFirst?.Invoke(rows[index]) == false)];

    private T[] Shuffle<T>(IEnumerable<T> pool)
    {
        var all = pool.Distinct().ToArray();
        random.Shuffle(all);
        return all;
    }

    private static List<T> TakeOrRepeat<T>(T[] all, int count, bool mayRepeat) =>
        all.Length >= (mayRepeat ? Math.Min(count, 1) : count)
            ? [.. Enumerable.Range(0, count).Select(i => all[i % all.Length])]
            : throw new NotEnoughException($"{all.Length} instead of {count}");
}
