namespace Zidaz;

/// <summary>Work in the background whose state changes only between two ticks. A routine can wait for it.</summary>
public abstract class Operation
{
    public bool IsDone { get; private protected set; }

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; private protected set; }

    /// <summary>What went wrong; null while it runs and after a success.</summary>
    public string? Error { get; private protected set; }

    internal void EndWith(string error)
    {
        Error = error;
        IsDone = true;
    }
}
