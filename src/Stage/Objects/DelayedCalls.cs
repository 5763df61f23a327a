namespace Zidaz;

/// <summary>Timers of the game: delayed method calls by name, and delayed destruction of objects.</summary>
internal static class DelayedCalls
{
    private sealed record Call(StageObject Target, string? Operation, float Period)
    {
        public double Due;
        public int Began;
        public bool Cancelled;
    }

    private static readonly List<Call> All = [];

    public static void Add(Component target, string operation, float seconds, float period)
    {
        if (target.IsDestroyed)
            return;
        Add(new Call(target, operation, period), seconds);
    }

    /// <summary>Destroys the target after a delay.</summary>
    public static void Add(StageObject target, float seconds) => Add(new Call(target, null, 0), seconds);

    public static void Cancel(Component target, string? operation)
    {
        foreach (var call in All)
            if (
                ReferenceEquals(call.Target, target)
                && call.Operation != null
                && (operation == null || call.Operation == operation)
            )
                call.Cancelled = true;
    }

    public static void Run()
    {
        if (All.Count == 0)
            return;
        var due = All.FindAll(call => call.Began < Clock.Serial && call.Due <= Clock.Game);
        // Calls that are due at the same time run in the order in which they were added (stable sort).
        foreach (var call in due.OrderBy(call => call.Due))
        {
            if (call.Cancelled || call.Target.IsDestroyed)
                continue;
            if (call.Period > 0)
                call.Due += call.Period;
            else
                call.Cancelled = true;
            if (call.Operation == null)
                StageObject.Destroy(call.Target);
            else if (!Messages.Call((Component)call.Target, call.Operation))
                Log.Error($"{call.Target.GetType().Name} has no operation {call.Operation} to call.");
        }
        All.RemoveAll(call => call.Cancelled || call.Target.IsDestroyed);
    }

    internal static void Reset() => All.Clear();

    private static void Add(Call call, float seconds)
    {
        call.Due = Clock.Game + seconds - .01 / Clock.Rate;
        call.Began = Clock.Serial;
        All.Add(call);
    }
}
