namespace DEZidaz;

public static partial class Utilities
{
    /// <summary>Shuffles a list by as many random swaps as it has elements.</summary>
    public static void Shuffle<T>(IList<T> list)
    {
        for (var i = 0; i < list.Count; i++)
            SwapRandomly(list);
    }

    public static void Shuffle<T>(T[] array) => Shuffle((IList<T>)array);

    /// <summary>Returns the elements in random order. Unlike after a shuffle, none is likelier than others to keep its place.</summary>
    public static T[] Deal<T>(IEnumerable<T> elements) => [.. elements.OrderBy(_ => Chance.Value)];

    /// <summary>Returns the integers from 0 to size - 1 in random order.</summary>
    public static int[] GenerateShuffledInts(int size) => GenerateShuffledInts(size, size, size);

    /// <summary>Fills an array with its indices modulo the range (0: no modulo; -1: zeros), then makes some random swaps.</summary>
    public static int[] GenerateShuffledInts(int size, int valRange, int times)
    {
        var values = new int[size];
        for (var i = 0; i < size; i++)
            values[i] =
                valRange == 0 ? i
                : valRange == -1 ? 0
                : i % valRange;
        for (var i = 0; i < times; i++)
            SwapRandomly(values);
        return values;
    }

    public static T[] GetRandomElements<T>(List<T> list, int count) => GetRandomElements(list.ToArray(), count);

    /// <summary>Returns random elements without repeats, but never all of them.</summary>
    public static T[] GetRandomElements<T>(T[] array, int count)
    {
        var order = Enumerable.Range(0, array.Length).ToArray();
        Shuffle(order);
        return [.. order.Take(count < array.Length ? count : array.Length - 1).Select(index => array[index])];
    }

    public static T[] SubArray<T>(this T[] array, int index, int length) => array.AsSpan(index, length).ToArray();

    public static void Add<T>(this List<T> list, T item, bool allowDuplicate)
    {
        if (allowDuplicate || !list.Contains(item))
            list.Add(item);
    }

    public static void AddRange<T>(this List<T> list, IEnumerable<T> collection, bool allowDuplicate)
    {
        foreach (var item in collection.ToArray())
            list.Add(item, allowDuplicate);
    }

    public static T? Find<T>(this T[,] grid, Predicate<T> predicate) => grid.GetValue(grid.IndexOf(predicate));

    public static T? Find<T>(this T[,] grid, T element) => grid.Find(other => Equals(other, element));

    public static T[] FindAll<T>(this T[,] grid, Predicate<T> predicate) =>
        [.. grid.Cast<T>().Where(element => predicate(element))];

    /// <summary>Searches the grid with the second index changing fastest.</summary>
    public static GridPosition IndexOf<T>(this T[,] grid, Predicate<T> predicate)
    {
        for (var x = 0; x < grid.GetLength(0); x++)
        for (var y = 0; y < grid.GetLength(1); y++)
            if (predicate(grid[x, y]))
                return new GridPosition(x, y);
        return GridPosition.None;
    }

    public static GridPosition IndexOf<T>(this T[,] grid, T element) => grid.IndexOf(other => Equals(other, element));

    /// <summary>Returns the default value for a position outside the grid.</summary>
    public static T? GetValue<T>(this T[,] grid, GridPosition at) =>
        at.x >= 0 && at.y >= 0 && at.x < grid.GetLength(0) && at.y < grid.GetLength(1) ? grid[at.x, at.y] : default;

    /// <summary>True if both have the same length and the second contains every value of the first, in any order and number.</summary>
    public static bool IsSameList(int[]? first, int[]? second) =>
        first != null && second != null && first.Length == second.Length && first.All(second.Contains);

    private static void SwapRandomly<T>(IList<T> list)
    {
        var a = Chance.Range(0, list.Count);
        var b = Chance.Range(0, list.Count);
        if (a != b)
            (list[a], list[b]) = (list[b], list[a]);
    }
}
