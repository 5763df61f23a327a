namespace Zidaz;

/// <summary>
/// What a coroutine can wait for, used with "yield return". Null waits for the next tick; a <see cref="Routine"/>, an
/// <see cref="Operation"/> or another iterator until it has finished. Instances can be reused.
/// </summary>
public sealed class Wait
{
    internal enum Kind
    {
        Seconds,
        RealSeconds,
        EndOfFrame,
        Condition,
    }

    /// <summary>Waits until the end of the running tick, after the canvas layout.</summary>
    public static readonly Wait EndOfFrame = new(Kind.EndOfFrame);

    internal readonly Kind For;
    internal readonly float Length;
    internal readonly Func<bool>? Condition;

    private Wait(Kind kind, float length = 0, Func<bool>? condition = null)
    {
        For = kind;
        Length = length;
        Condition = condition;
    }

    /// <summary>Waits for some seconds of game time. Like all waits except <see cref="EndOfFrame"/>, it lasts at least until the next tick.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    public static Wait RealSeconds(float seconds) => new(Kind.RealSeconds, seconds);

    public static Wait Until(Func<bool> condition) => new(Kind.Condition, 0, condition);

    public static Wait While(Func<bool> condition) => new(Kind.Condition, 0, () => !condition());
}
