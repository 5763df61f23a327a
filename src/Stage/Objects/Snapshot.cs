namespace Zidaz;

using System.Collections;

/// <summary>Snapshot of a list, unaffected by later changes, so that a loop can move or destroy objects without skipping any.</summary>
public readonly struct Snapshot<T> : IReadOnlyList<T>
    where T : class
{
    private readonly T[] mItems;

    internal Snapshot(T[] items, int count)
    {
        mItems = items;
        Count = count;
    }

    public int Count { get; }

    public T this[int index] =>
        (uint)index < (uint)Count ? mItems[index] : throw new ArgumentOutOfRangeException(nameof(index));

    public Enumerator GetEnumerator() => new(mItems, Count);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(T[] items, int count) : IEnumerator<T>
    {
        private int mIndex = -1;

        public readonly T Current => items[mIndex];

        readonly object IEnumerator.Current => Current;

        public bool MoveNext() => ++mIndex < count;

        public void Reset() => mIndex = -1;

        public readonly void Dispose() { }
    }
}
