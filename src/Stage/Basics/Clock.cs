namespace Zidaz;

using System.Diagnostics;

/// <summary>The fixed 60 ticks a second, and what passes in them.</summary>
public static class Clock
{
    /// <summary>Ticks a second; much of the game counts per tick.</summary>
    public const int Rate = 60;

    private static readonly Stopwatch Watch = Stopwatch.StartNew();
    private static double mSceneStart;

    /// <summary>The number of the tick, from 1 on, also for the first scene's creation hooks.</summary>
    public static int Tick => Math.Max(Serial, 1);

    /// <summary>How fast game time runs; 0 stops it.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Seconds of game time that this tick lasts.</summary>
    public static float Delta => Scale / Rate;

    /// <summary>Seconds of real time that a tick lasts, whatever the scale.</summary>
    public const float RealDelta = 1f / Rate;

    /// <summary>Seconds of game time since the start.</summary>
    public static double Game { get; private set; }

    /// <summary>Seconds of game time since the last scene was loaded; 0 in its creation hooks.</summary>
    public static float Scene => (float)(Game - mSceneStart);

    /// <summary>Seconds of real time since the start. Without a window it follows the ticks.</summary>
    public static double Real => Stage.Headless ? Serial / (double)Rate : Watch.Elapsed.TotalSeconds;

    /// <summary>Ticks begun so far.</summary>
    internal static int Serial { get; private set; }

    internal static void BeginTick()
    {
        Serial++;
        Game += Delta;
    }

    internal static void BeginScene() => mSceneStart = Game;

    internal static void Reset()
    {
        Serial = 0;
        Game = mSceneStart = 0;
        Scale = 1;
    }
}
