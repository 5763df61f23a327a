namespace DEZidaz.Content.Util;

using System.Collections;

/// <summary>Dictionary with 32-bit keys, kept as a linked list. New entries come first, and hide older ones with the same key.</summary>
public class Dict : IEnumerable<Dict.Entry>, ICloneable
{
    public Entry? EntryList { get; private set; }

    public object? this[uint inKey]
    {
        get => FindEntry(inKey)?.Value;
        set
        {
            if (FindEntry(inKey) is { } entry)
                entry.Value = value;
            else
                AddEntry(inKey, value);
        }
    }

    public bool ContainsKey(uint inKey) => FindEntry(inKey) != null;

    public Entry? FindEntry(uint inKey)
    {
        var entry = EntryList;
        while (entry != null && entry.Key != inKey)
            entry = entry.Next;
        return entry;
    }

    public bool TryGetValue(uint inKey, out object? outValue)
    {
        var entry = FindEntry(inKey);
        outValue = entry?.Value;
        return entry != null;
    }

    /// <summary>Adds an entry without checking whether the key already exists.</summary>
    public Entry AddEntry(uint inKey, object? inValue) => EntryList = new Entry(inKey, inValue, EntryList);

    public bool Remove(uint inKey)
    {
        if (FindEntry(inKey) is not { } entry)
            return false;
        if (entry == EntryList)
            EntryList = entry.Next;
        else
            this.First(before => before.Next == entry).Next = entry.Next;
        return true;
    }

    public virtual void Clear() => EntryList = null;

    /// <summary>Returns a shallow copy, which has entries of its own but shares their values.</summary>
    public object Clone()
    {
        var copy = (Dict)MemberwiseClone();
        copy.EntryList = null;
        foreach (var entry in this.Reverse())
            copy.AddEntry(entry.Key, entry.Value);
        return copy;
    }

    public IEnumerator<Entry> GetEnumerator() => new Enumerator(EntryList);

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Node of the linked list.</summary>
    public class Entry(uint inKey, object? inValue, Entry? inNext)
    {
        public Entry()
            : this(Invalid.ID, null, null) { }

        public uint Key { get; set; } = inKey;
        public object? Value { get; set; } = inValue;
        public Entry? Next { get; set; } = inNext;
    }

    /// <summary>Enumerator that starts again after the last entry.</summary>
    public sealed class Enumerator(Entry? inEntryList) : IEnumerator<Entry>
    {
        private Entry? mCurrent;

        public Entry Current => mCurrent!;

        object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            mCurrent = mCurrent == null ? inEntryList : mCurrent.Next;
            return mCurrent != null;
        }

        public void Reset() => mCurrent = null;

        public void Dispose() { }
    }
}
