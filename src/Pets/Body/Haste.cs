namespace DEZidaz.Pet;

/// <summary>Makes pets hurry that have far to go. Metres and seconds.</summary>
internal static class Haste
{
    /// <summary>Metres a second for each metre beyond what is near.</summary>
    private const float SpeedPerMetre = 2;

    /// <summary>From above this height they come down faster.</summary>
    private const float Low = 5;

    /// <summary>A larger change of height goes faster: once more as fast for each ten metres.</summary>
    private const float Step = 5;
    private const float Flight = 10;

    /// <param name="usual">The speed for what is near.</param>
    public static float SpeedFor(float distance, float near, float usual, float most) =>
        Math.Min(usual + SpeedPerMetre * Math.Max(distance - near, 0), most);

    /// <summary>The next piece of the way down to a place.</summary>
    /// <param name="length">Of such a piece near the ground.</param>
    public static Vector3 Descend(Vector3 way, float length)
    {
        var left = way.Length();
        var haste = left > Low ? 2 * (left - Low) + 1 : 1;
        return way * Math.Min(1, length * haste / left);
    }

    /// <summary>The next height on the way to another one.</summary>
    /// <param name="length">Of a piece of a short way.</param>
    public static float Climb(float from, float to, float length)
    {
        var gap = Math.Abs(to - from);
        return Maths.MoveTowards(from, to, length * (gap > Step ? gap / Flight + 1 : 1));
    }
}
