namespace Zidaz.Tests;

/// <summary>Simulates touches and keys, and runs the ticks that they take.</summary>
internal static class Finger
{
    // Last position of each finger on the screen.
    private static readonly Vector2[] Places = new Vector2[5];

    public static void Ticks(int count)
    {
        for (var i = 0; i < count; i++)
            Stage.Tick();
    }

    public static void Run(float seconds) => Ticks((int)(seconds * Clock.Rate));

    /// <summary>Returns the screen position of an object: the middle of its rectangle or collider.</summary>
    public static Vector2 Place(string path) =>
        Place(Stage.Find(path) ?? throw new ArgumentException($"There is no {path}."));

    public static Vector2 Place(SceneObject target)
    {
        if (target.Rect is not { } rect)
        {
            var seen = Camera.Main!.WorldToScreen(target.Get<Collider>()?.WorldBox.Center ?? target.Transform.Position);
            return new Vector2(seen.X, seen.Y);
        }
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        var middle = (corners[0] + corners[2]) / 2;
        var canvas = target.GetAbove<Canvas>();
        if (canvas is { Mode: CanvasMode.Overlay } || canvas?.Camera == null)
            return new Vector2(middle.X, middle.Y);
        var point = canvas.Camera.WorldToScreen(middle);
        return new Vector2(point.X, point.Y);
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
