namespace Zidaz;

/// <summary>The one random generator of the game.</summary>
public static class Chance
{
    private static Random mRandom = new();

    /// <summary>What every reset begins with, so that tests can be repeated. Without one, each run differs.</summary>
    internal static int? FirstSeed { get; set; }

    /// <summary>From 0 to 1, both included.</summary>
    public static float Value => (float)(mRandom.Next() / (double)(int.MaxValue - 1));

    /// <summary>Makes what follows repeatable.</summary>
    public static void Seed(int seed) => mRandom = new Random(seed);

    /// <summary>Leaves out the upper end; between equal ends it is that number.</summary>
    public static int Range(int from, int below)
    {
        if (from == below)
            return from;
        return from < below ? mRandom.Next(from, below) : mRandom.Next(below + 1, from + 1);
    }

    /// <summary>Includes both ends.</summary>
    public static float Range(float from, float to) => from + (to - from) * Value;

    /// <summary>A point inside the sphere of radius 1.</summary>
    public static Vector3 InSphere()
    {
        while (true)
        {
            var point = new Vector3(Range(-1f, 1f), Range(-1f, 1f), Range(-1f, 1f));
            if (point.LengthSquared() <= 1)
                return point;
        }
    }

    internal static void Reset() => mRandom = FirstSeed is { } seed ? new Random(seed) : new Random();
}
