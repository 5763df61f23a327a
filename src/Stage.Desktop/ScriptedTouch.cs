namespace Zidaz.Desktop;

/// <summary>Scripted tap or drag for tests and screenshots, at some time after the start, in units of the 1280×720 screen.</summary>
public readonly record struct ScriptedTouch(Vector2 From, Vector2 To, float Seconds)
{
    private const int Finger = 1000;
    private const int TapTicks = 6;
    private const int DragTicks = 30;

    /// <summary>Parses "X,Y@SECONDS" or "X,Y-X,Y@SECONDS". Coordinates are measured from the upper left corner, as in a screenshot.</summary>
    public static ScriptedTouch Parse(string text)
    {
        if (text.Split('@') is not [var way, var seconds])
            throw Fault(text);
        var points = way.Split('-')
            .Select(point =>
                point.Split(',') is [var x, var y]
                    ? new Vector2(WindowOptions.Number(x), Screen.Height - WindowOptions.Number(y))
                    : throw Fault(text)
            )
            .ToArray();
        return points.Length <= 2
            ? new ScriptedTouch(points[0], points[^1], WindowOptions.Number(seconds))
            : throw Fault(text);
    }

    /// <summary>Reports the touch events of a tick (counted from 0). Call it before the tick.</summary>
    internal void Report(int tick)
    {
        var passed = tick - (int)(Seconds * Clock.Rate);
        var length = From == To ? TapTicks : DragTicks;
        if (passed == 0)
            Inputs.ReportTouch(Finger, TouchPhase.Began, From);
        else if (passed == length)
            Inputs.ReportTouch(Finger, TouchPhase.Ended, To);
        else if (passed > 0 && passed < length && From != To)
            Inputs.ReportTouch(Finger, TouchPhase.Moved, Vector2.Lerp(From, To, passed / (length - 1f)));
    }

    private static FormatException Fault(string text) =>
        new($"{text} isn't a tap or drag; write X,Y@SECONDS or X,Y-X,Y@SECONDS.");
}
