namespace Zidaz;

/// <summary>Loads that are looked after between two ticks until they are done.</summary>
internal sealed class Polled<T>
    where T : Operation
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
            if (IsOver(mOpen[i]))
                mOpen.RemoveAt(i--);
    }

    // One that fails again and again would hold up all that come after it.
    private bool IsOver(T load)
    {
        try
        {
            return mAdvance(load);
        }
        catch (Exception e)
        {
            Log.Exception(e);
            load.EndWith(e.Message);
            return true;
        }
    }
}
