namespace Zidaz.Tests;

/// <summary>A finger on the screen, and the ticks that pass meanwhile.</summary>
internal static class Finger
{
    private static readonly Vector2[] Places = new Vector2[5];

    public static void Ticks(int count)
    {
        for (var i = 0; i < count; i++) Stage.Tick();
    }

    public static Vector2 Place(string path)
    {
        var place = (Stage.Find(path) ?? throw new ArgumentException($"There is no {path}.")).Transform.Position;
        return new Vector2(place.X, place.Y);
    }

    public static void Tap(string path) => Tap(Place(path));

    public static void Tap(Vector2 place)
    {
        Press(place);
        Ticks(2);
        Lift();
    }

    public static void Press(Vector2 place, int finger = 0)
    {
        Inputs.ReportTouch(finger, TouchPhase.Began, Places[finger] = place);
        Ticks(1);
    }

    public static void Move(Vector2 place, int ticks = 10, int finger = 0)
    {
        var from = Places[finger];
        for (var i = 1; i <= ticks; i++)
        {
            Inputs.ReportTouch(finger, TouchPhase.Moved, Places[finger] = Vector2.Lerp(from, place, i / (float)ticks));
            Ticks(1);
        }
    }

    public static void Lift(int finger = 0)
    {
        Inputs.ReportTouch(finger, TouchPhase.Ended, Places[finger]);
        Ticks(2);
    }

    public static void Strike(KeyCode key)
    {
        Inputs.ReportKey(key, true);
        Ticks(1);
        Inputs.ReportKey(key, false);
        Ticks(2);
    }
}
