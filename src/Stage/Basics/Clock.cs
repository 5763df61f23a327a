namespace Zidaz;

using System.Diagnostics;

/// <summary>Game clock with a fixed time step of 1/60 s: tick count, game time and real time.</summary>
public static class Clock
{
    /// <summary>Ticks per second (the fixed frame rate of the game logic). Much of the game counts in ticks.</summary>
    public const int Rate = 60;

    private static readonly Stopwatch Watch = Stopwatch.StartNew();
    private static double mSceneStart;

    /// <summary>Number of the current tick, starting at 1. It is already 1 in the creation hooks of the first scene.</summary>
    public static int Tick => Math.Max(Serial, 1);

    /// <summary>Time scale: 1 is normal speed, 0 pauses game time.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Delta time: seconds of game time in this tick, with the time scale applied.</summary>
    public static float Delta => Scale / Rate;

    /// <summary>Seconds of real time in a tick, regardless of the time scale.</summary>
    public const float RealDelta = 1f / Rate;

    /// <summary>Seconds of game time since the start.</summary>
    public static double Game { get; private set; }

    /// <summary>Seconds of game time since the last scene was loaded; 0 in its creation hooks.</summary>
    public static float Scene => (float)(Game - mSceneStart);

    /// <summary>Seconds of real time since the start. Without a window it is derived from the number of ticks.</summary>
    public static double Real => Stage.Headless ? Serial / (double)Rate : Watch.Elapsed.TotalSeconds;

    /// <summary>Number of ticks started so far.</summary>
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
