namespace Zidaz;

/// <summary>Samples all players and state machines.</summary>
internal static class Animators
{
    private static readonly List<ClipPlayer> Players = [];
    private static readonly List<Animator> Machines = [];
    private static readonly List<ClipEvent> Passed = [];

    static Animators() => Stage.Resetting += () =>
    {
        Players.Clear();
        Machines.Clear();
    };

    public static void Add(ClipPlayer player) => Players.Add(player);

    public static void Remove(ClipPlayer player) => Players.Remove(player);

    public static void Add(Animator machine) => Machines.Add(machine);

    public static void Remove(Animator machine) => Machines.Remove(machine);

    /// <summary>Takes up what was triggered since the last sampling; no time passes.</summary>
    public static void TakeUp()
    {
        for (var i = 0; i < Machines.Count; i++) Machines[i].TakeUp();
    }

    public static void Sample()
    {
        // Events may add and remove players: they are told after each pose, over a copy of the list.
        foreach (var machine in Machines.ToArray())
        {
            if (!machine.IsActive) continue;
            machine.Sample(Clock.Delta, Passed);
            Tell(machine);
        }
        foreach (var player in Players.ToArray())
        {
            if (!player.IsActive) continue;
            player.Sample(Clock.Delta, Passed);
            Tell(player);
        }
    }

    private static void Tell(Component player)
    {
        if (Passed.Count == 0) return;
        var passed = Passed.ToArray();
        Passed.Clear();
        foreach (var e in passed)
        {
            if (e.Message.Length == 0 || !player.Owner.IsActive) continue;
            // An operation that takes the whole event gets it.
            foreach (var component in player.Owner.Components)
                if (!Messages.CallExactly(component, e.Message, e)) Messages.Call(component, e.Message, e.Argument);
        }
    }
}
