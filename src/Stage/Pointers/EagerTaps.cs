namespace Zidaz;

/// <summary>
/// Small children tap twice, and more often if nothing happens at once. All these taps are meant for what the first one hit, so they don't
/// reach a button or a thing that has appeared in its place.
/// </summary>
internal static class EagerTaps
{
    /// <summary>Longest time between two of these taps, in seconds.</summary>
    private const float Pause = .5f;

    /// <summary>Longest time from the first to the last one, in seconds. Whoever goes on tapping gets through.</summary>
    private const float Longest = 1;

    private static SceneObject? mTarget;
    private static Vector2 mPosition;
    private static double mFirst;
    private static double mLast;

    static EagerTaps() => Stage.Resetting += () => mTarget = null;

    /// <summary>Time in seconds, counted in ticks: a tap that had to wait while a place was loading isn't late.</summary>
    public static double Now => Clock.Serial / (double)Clock.Rate;

    /// <summary>Remembers a tap that has reached its target.</summary>
    public static void Remember(SceneObject target, Vector2 position, double pressed)
    {
        mTarget = target;
        mPosition = position;
        mFirst = mLast = pressed;
    }

    /// <summary>True if a press is meant for the target of the last tap, which isn't there any more.</summary>
    public static bool IsLate(SceneObject? target, Vector2 position)
    {
        if (
            mTarget is null
            || ReferenceEquals(mTarget, target)
            || Now > mLast + Pause
            || Now > mFirst + Longest
            || Vector2.Distance(position, mPosition) > TouchTracker.TapDistance
            || ReferenceEquals(mTarget, PointerTracker.FindPressed(Pointers.FindTop(mPosition, out _, out _).Object))
        )
            return false;
        mLast = Now;
        return true;
    }
}
