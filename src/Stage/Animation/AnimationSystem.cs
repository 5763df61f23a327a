namespace Zidaz;

/// <summary>Animation phase of the tick: samples all clip players and state machines and sends the animation events.</summary>
internal static class AnimationSystem
{
    private static CopyOnWriteList<ClipPlayer> mPlayers = new();
    private static CopyOnWriteList<Animator> mMachines = new();
    private static readonly List<ClipEvent> Passed = [];

    static AnimationSystem() =>
        Stage.Resetting += () =>
        {
            mPlayers = new();
            mMachines = new();
        };

    public static void Add(ClipPlayer player) => mPlayers.Add(player);

    public static void Remove(ClipPlayer player) => mPlayers.Remove(player);

    public static void Add(Animator machine) => mMachines.Add(machine);

    public static void Remove(Animator machine) => mMachines.Remove(machine);

    /// <summary>Evaluates the transitions that have been triggered since the last sampling. No time passes.</summary>
    public static void EvaluateTransitions()
    {
        foreach (var machine in mMachines.Read())
            machine.EvaluateTransitions();
    }

    public static void Sample()
    {
        Passed.Clear();
        foreach (var machine in mMachines.Read())
        {
            if (!machine.IsActive)
                continue;
            machine.Sample(Clock.Delta, Passed);
            SendEvents(machine);
        }
        foreach (var player in mPlayers.Read())
        {
            if (!player.IsActive)
                continue;
            player.Sample(Clock.Delta, Passed);
            SendEvents(player);
        }
    }

    private static void SendEvents(Component player)
    {
        if (Passed.Count == 0)
            return;
        var passed = Passed.ToArray();
        Passed.Clear();
        foreach (var e in passed)
        {
            if (e.Message.Length == 0 || !player.Owner.IsActive)
                continue;
            // A method that takes a <see cref="ClipEvent"/> receives the whole event.
            foreach (var component in player.Owner.Components)
                if (!Messages.CallExactly(component, e.Message, e))
                    Messages.Call(component, e.Message, e.Argument);
        }
    }
}
