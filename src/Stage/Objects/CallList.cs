namespace Zidaz;

/// <summary>
/// An ordered list of calls that a scene states (<c>&lt;call to="#Crab" do="Play" with="Win"/&gt;</c>) and handlers that
/// code adds. Handlers run first, then the scene's calls.
/// </summary>
public class CallList
{
    private readonly List<Action> mHandlers = [];

    /// <summary>The calls of the scene.</summary>
    public List<BoundCall> Calls { get; } = [];

    public void Add(Action handler) => mHandlers.Add(handler);

    public void Remove(Action handler) => mHandlers.Remove(handler);

    public void RemoveHandlers() => mHandlers.Clear();

    /// <summary>Runs all; a call whose target is gone is skipped, one that fails is logged.</summary>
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
