namespace DEZidaz;

/// <summary>Random sequences of integers, without the same number twice in a row.</summary>
public static class RandomSequence
{
    /// <summary>Returns all integers from min to max - 1 in random order.</summary>
    public static List<int> Range(int min, int max)
    {
        if (min >= max)
            Log.Error("min has to be less than max");
        var pool = Numbers(min, max);
        var result = new List<int>();
        while (pool.Count > 0)
            result.Add(Draw(pool));
        return result;
    }

    public static List<int>? Range(int min, int max, int count) => Check(Range(min, max, count, []));

    public static List<int>? Range(int min, int max, int count, int exclude) => Range(min, max, count, [exclude]);

    /// <summary>Excludes the ignored numbers until all others have been used.</summary>
    public static List<int>? Range(int min, int max, int count, List<int> indicesToIgnore)
    {
        if (min >= max)
        {
            Log.Error("min has to be less than max");
            return null;
        }
        var pool = Numbers(min, max);
        pool.RemoveAll(indicesToIgnore.Contains);
        return Draw(pool, Numbers(min, max), count);
    }

    /// <summary>Draws the numbers from a list, which isn't changed.</summary>
    public static List<int> Range(int count, ref List<int> randomSequence) =>
        Check(Draw([.. randomSequence], randomSequence, count))!;

    /// <summary>Returns all active objects below a parent in random order.</summary>
    public static List<Transform> RandomizedChildren(Transform parent)
    {
        var children = parent.Owner.GetAllBelow<Transform>();
        children.Remove(parent);
        Utilities.Shuffle(children);
        return children;
    }

    private static List<int> Numbers(int min, int max) => max > min ? [.. Enumerable.Range(min, max - min)] : [];

    private static List<int> Draw(List<int> pool, List<int> refill, int count)
    {
        var result = new List<int>();
        for (var i = 0; i < count; i++)
        {
            var drawn = Draw(pool);
            result.Add(drawn);
            if (pool.Count == 0)
                pool.AddRange(refill.Where(value => value != drawn));
        }
        return result;
    }

    private static List<int>? Check(List<int>? drawn)
    {
        for (var i = 1; i < drawn?.Count; i++)
            if (drawn[i] == drawn[i - 1])
                Log.Error("Two consecutive nums are same");
        return drawn;
    }

    private static int Draw(List<int> pool)
    {
        var index = Chance.Range(0, pool.Count);
        var drawn = pool[index];
        pool.RemoveAt(index);
        return drawn;
    }
}
