namespace Zidaz;

/// <summary>Loads that are looked after between two ticks until they are done.</summary>
internal sealed class Polled<T>
{
    private readonly List<T> mOpen = [];
    private readonly Func<T, bool> mAdvance;

    /// <param name="advance">True when there is nothing left to wait for.</param>
    public Polled(Func<T, bool> advance)
    {
        mAdvance = advance;
        Stage.Resetting += mOpen.Clear;
    }

    public T Add(T load)
    {
        mOpen.Add(load);
        return load;
    }

    public void Run()
    {
        for (var i = 0; i < mOpen.Count; i++)
            if (mAdvance(mOpen[i])) mOpen.RemoveAt(i--);
    }
}
