namespace DEZidaz.Pet;

/// <summary>Speed rules that let pets catch up over long distances, in meters and seconds.</summary>
internal static class Haste
{
    /// <summary>Speed gained per meter beyond the near distance.</summary>
    private const float SpeedPerMetre = 2;

    /// <summary>Distance to the landing place beyond which a pet descends faster.</summary>
    private const float Low = 5;

    /// <summary>
    /// Height differences above Step meters are covered faster: the speed grows by its base value for every Flight
    /// meters.
    /// </summary>
    private const float Step = 5;
    private const float Flight = 10;

    /// <param name="usual">Speed within the near distance.</param>
    public static float SpeedFor(float distance, float near, float usual, float most) =>
        Math.Min(usual + SpeedPerMetre * Math.Max(distance - near, 0), most);

    /// <summary>Returns the movement toward a landing place for this tick.</summary>
    /// <param name="length">Length of a step near the ground.</param>
    public static Vector3 Descend(Vector3 way, float length)
    {
        var left = way.Length();
        var haste = left > Low ? 2 * (left - Low) + 1 : 1;
        return way * Math.Min(1, length * haste / left);
    }

    /// <summary>Returns the next height on the way to a target height.</summary>
    /// <param name="length">Step for small differences.</param>
    public static float Climb(float from, float to, float length)
    {
        var gap = Math.Abs(to - from);
        return Maths.MoveTowards(from, to, length * (gap > Step ? gap / Flight + 1 : 1));
    }
}
