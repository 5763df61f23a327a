namespace Zidaz;

/// <summary>Method call that a scene file binds to an event: a public method or property, with one fixed argument or none.</summary>
public sealed class BoundCall(StageObject? target, string operation, object? argument = null, bool hasArgument = false)
{
    /// <summary>Component or object to call. On an object, its first component with this operation is called, or else the object itself.</summary>
    public StageObject? Target { get; internal set; } = target;

    public string Operation => operation;

    public object? Argument { get; internal set; } = argument;

    public bool HasArgument => hasArgument;

    public void Run()
    {
        if (Target == null)
            return;
        try
        {
            BoundCalls.Run(this);
        }
        catch (Exception e)
        {
            Log.Exception(e, Target);
        }
    }
}
