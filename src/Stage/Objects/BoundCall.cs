namespace Zidaz;

/// <summary>A call that a scene states: a public operation or property of a component or object, with a fixed argument or none.</summary>
public sealed class BoundCall(StageObject? target, string operation, object? argument = null, bool hasArgument = false)
{
    /// <summary>A component, or an object: then its first component that has the operation, or the object itself.</summary>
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
