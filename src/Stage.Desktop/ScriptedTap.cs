namespace Zidaz.Desktop;

/// <summary>A tap at a point of the 1280×720 screen, from its lower left, some seconds after the start.</summary>
public readonly record struct ScriptedTap(Vector2 Point, float Seconds)
{
    private const int Finger = 1000;
    private const int TicksDown = 6;

    /// <summary>Reads "X,Y@SECONDS".</summary>
    public static ScriptedTap Parse(string text) => text.Split(',', '@') is [var x, var y, var seconds]
        ? new ScriptedTap(new Vector2(WindowOptions.Number(x), WindowOptions.Number(y)), WindowOptions.Number(seconds))
        : throw new FormatException($"{text} is no tap; write X,Y@SECONDS.");

    /// <summary>Reports the press and the lift, each before its tick (counted from 0).</summary>
    internal void Report(int tick)
    {
        var first = (int)(Seconds * Clock.Rate);
        if (tick == first) Inputs.ReportTouch(Finger, TouchPhase.Began, Point);
        if (tick == first + TicksDown) Inputs.ReportTouch(Finger, TouchPhase.Ended, Point);
    }
}
