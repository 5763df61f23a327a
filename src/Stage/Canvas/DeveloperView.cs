namespace Zidaz;

/// <summary>
/// Labels, boxes, buttons and text fields above everything, for developers: calls from Update or LateUpdate show them for that
/// tick, in units from the top left. A rectangle of size 0 takes the next place in the column.
/// </summary>
public static class DeveloperView
{
    public static int FontSize { get; set; } = 18;

    public static void Label(string text, Rect at = default) => throw new NotImplementedException();

    public static void Box(string title, Rect at = default) => throw new NotImplementedException();

    /// <summary>True once for each tap.</summary>
    public static bool Button(string text, Rect at = default) => throw new NotImplementedException();

    public static string Field(string text, Rect at = default) => throw new NotImplementedException();

    public static void BeginRow() => throw new NotImplementedException();

    public static void EndRow() => throw new NotImplementedException();
}
