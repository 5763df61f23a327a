namespace Zidaz;

/// <summary>List of asynchronous operations that are polled between ticks until they are done.</summary>
internal sealed class PolledOperations<T>
    where T : Operation
{
    private readonly List<T> mOpen = [];
    private readonly Func<T, bool> mAdvance;

    /// <param name="advance">Polls an operation; returns true when it is done.</param>
    public PolledOperations(Func<T, bool> advance)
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

    // An operation that throws is ended, so that it can't block those after it.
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
