namespace Zidaz;

/// <summary>Asynchronous operation, whose state only changes between ticks. A routine (coroutine) can wait for it.</summary>
public abstract class Operation
{
    public bool IsDone { get; private protected set; }

    /// <summary>Progress from 0 to 1.</summary>
    public float Progress { get; private protected set; }

    /// <summary>Error message, or null while the operation is running or if it succeeded.</summary>
    public string? Error { get; private protected set; }

    internal void EndWith(string error)
    {
        Error = error;
        IsDone = true;
    }
}
