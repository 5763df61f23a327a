namespace Zidaz;

/// <summary>
/// Event with a list of listeners: handlers added by code run first, then the calls that the scene file binds to it
/// (<c>&lt;call to="#Crab" do="Play" with="Win"/&gt;</c>).
/// </summary>
public class CallList
{
    private readonly List<Action> mHandlers = [];

    /// <summary>Calls bound by the scene file.</summary>
    public List<BoundCall> Calls { get; } = [];

    public void Add(Action handler) => mHandlers.Add(handler);

    public void Remove(Action handler) => mHandlers.Remove(handler);

    public void RemoveHandlers() => mHandlers.Clear();

    /// <summary>Invokes all listeners. An exception is logged without stopping the others; destroyed targets are skipped.</summary>
    public void Run()
    {
        foreach (var handler in mHandlers.ToArray())
        {
            try
            {
                handler();
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }
        foreach (var call in Calls.ToArray())
            call.Run();
    }
}
