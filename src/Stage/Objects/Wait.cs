namespace Zidaz;

/// <summary>
/// What a routine can wait for. "yield return null" waits for the next tick; a <see cref="Routine"/>, an
/// <see cref="Operation"/> or another iterator for its end. One wait serves any number of times.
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

    /// <summary>After the canvas layout of the running tick.</summary>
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

    /// <summary>Seconds of game time; like all waits but the end of the frame, at least until the next tick.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    public static Wait RealSeconds(float seconds) => new(Kind.RealSeconds, seconds);

    public static Wait Until(Func<bool> condition) => new(Kind.Condition, 0, condition);

    public static Wait While(Func<bool> condition) => new(Kind.Condition, 0, () => !condition());
}
