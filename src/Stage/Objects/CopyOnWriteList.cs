namespace Zidaz;

/// <summary>Copy-on-write list: it can be changed while others iterate over a snapshot, and is only copied if that happens.</summary>
internal sealed class CopyOnWriteList<T>
    where T : class
{
    private T[] mItems = [];
    private bool mShared;

    public int Count { get; private set; }

    public T this[int index] => index < Count ? mItems[index] : throw new ArgumentOutOfRangeException(nameof(index));

    public Snapshot<T> Read()
    {
        mShared = true;
        return new Snapshot<T>(mItems, Count);
    }

    public void Insert(int index, T item)
    {
        if (mShared || Count == mItems.Length)
        {
            var wider = new T[Math.Max(4, Count == mItems.Length ? Count * 2 : mItems.Length)];
            Array.Copy(mItems, wider, Count);
            mItems = wider;
            mShared = false;
        }
        Array.Copy(mItems, index, mItems, index + 1, Count - index);
        mItems[index] = item;
        Count++;
    }

    public void Add(T item) => Insert(Count, item);

    public int IndexOf(T item)
    {
        for (var i = 0; i < Count; i++)
            if (ReferenceEquals(mItems[i], item))
                return i;
        return -1;
    }

    public void RemoveAt(int index)
    {
        if (mShared)
        {
            mItems = (T[])mItems.Clone();
            mShared = false;
        }
        Count--;
        Array.Copy(mItems, index + 1, mItems, index, Count - index);
        mItems[Count] = null!;
    }

    public void Remove(T item)
    {
        if (IndexOf(item) is >= 0 and var index)
            RemoveAt(index);
    }
}
