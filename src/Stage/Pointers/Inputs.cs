namespace Zidaz;

/// <summary>Touches, pointer, keys and typed text of this tick; what the window reports or a script injects.</summary>
public static class Inputs
{
    /// <summary>Sorted by number; a lifted touch is listed for one last tick.</summary>
    public static IReadOnlyList<Touch> Touches => throw new NotImplementedException();

    /// <summary>That of touch 0; changes only in ticks with a touch.</summary>
    public static Vector2 PointerPosition => throw new NotImplementedException();

    /// <summary>Typed and composed text of the tick.</summary>
    public static string TypedText => throw new NotImplementedException();

    public static string ComposedText => throw new NotImplementedException();

    public static Vector2 Wheel => throw new NotImplementedException();

    public static Vector3 Acceleration => throw new NotImplementedException();

    /// <summary>A key or touch is held.</summary>
    public static bool AnyHeld => throw new NotImplementedException();

    /// <summary>A key or touch was pressed in this tick.</summary>
    public static bool AnyPressed => throw new NotImplementedException();

    public static bool IsHeld(KeyCode key) => throw new NotImplementedException();

    public static bool IsPressed(KeyCode key) => throw new NotImplementedException();

    public static bool IsReleased(KeyCode key) => throw new NotImplementedException();

    /// <summary>Mouse button 0 is touch 0; others are never down.</summary>
    public static bool IsMouseHeld(int button) => throw new NotImplementedException();

    public static bool IsMousePressed(int button) => throw new NotImplementedException();

    public static bool IsMouseReleased(int button) => throw new NotImplementedException();

    /// <summary>By the names of <see cref="Buttons"/>; unknown names answer false.</summary>
    public static bool IsButtonHeld(string name) => throw new NotImplementedException();

    public static bool IsButtonPressed(string name) => throw new NotImplementedException();

    public static bool IsButtonReleased(string name) => throw new NotImplementedException();

    /// <summary>-1 to 1; unknown names answer 0.</summary>
    public static float GetAxis(string name) => throw new NotImplementedException();

    /// <summary>Named buttons; the game sets the table.</summary>
    public static Dictionary<string, KeyCode[]> Buttons { get; } = [];

    /// <summary>Named axes: the keys for -1 and those for 1.</summary>
    public static Dictionary<string, (KeyCode[] Less, KeyCode[] More)> Axes { get; } = [];

    /// <summary>Silences buttons, keys and axes for the rest of the tick, never the list of touches.</summary>
    public static void UseUp() => throw new NotImplementedException();

    // What the window or a script reports; it counts from the next tick on.
    public static void ReportTouch(long finger, TouchPhase phase, Vector2 position) => throw new NotImplementedException();

    public static void ReportKey(KeyCode key, bool down) => throw new NotImplementedException();

    public static void ReportText(string typed, string composed = "") => throw new NotImplementedException();

    public static void ReportWheel(Vector2 turned, Vector2 position) => throw new NotImplementedException();

    public static void ReportAcceleration(Vector3 acceleration) => throw new NotImplementedException();

    internal static void BeginTick() { }

    internal static void EndTick() { }
}
