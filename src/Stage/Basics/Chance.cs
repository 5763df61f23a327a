namespace Zidaz;

/// <summary>The game's shared random number generator. Can be seeded for repeatable runs.</summary>
public static class Chance
{
    private static Random mRandom = new();

    /// <summary>Seed set at each reset, so that tests are repeatable. If null, each run differs.</summary>
    internal static int? FirstSeed { get; set; }

    /// <summary>Random number from 0 to 1, both inclusive.</summary>
    public static float Value => (float)(mRandom.Next() / (double)(int.MaxValue - 1));

    /// <summary>Sets the seed, which makes the following random numbers repeatable.</summary>
    public static void Seed(int seed) => mRandom = new Random(seed);

    /// <summary>Random integer, excluding the upper bound. Returns that number if both bounds are equal.</summary>
    public static int Range(int from, int below)
    {
        if (from == below)
            return from;
        return from < below ? mRandom.Next(from, below) : mRandom.Next(below + 1, from + 1);
    }

    /// <summary>Random number between two bounds, both inclusive.</summary>
    public static float Range(float from, float to) => from + (to - from) * Value;

    /// <summary>Random point inside the unit sphere.</summary>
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
