namespace DEZidaz;

/// <summary>Shows pictures at the pointer, and the loading gear.</summary>
public class UICursorManager : Component
{
    /// <summary>The cursor that returns after a hover.</summary>
    public static string pDefaultCursorName => "Arrow";

    public static void SetCursor(string inCursorName, bool inShowHideSystemCursor) => ZVDebug.Log("Cursor " + inCursorName);

    /// <summary>Never on a touch device.</summary>
    public static bool IsCursorHidden() => false;

    public static bool MouseMoved() => true;

    public static void SetHoverAutoHide(bool inAutoHide) { }

    public static void ShowExclusiveLoadingGear(bool inShow) => ShowExclusiveLoadingGear(inShow, new Color(1, 1, 1, 0));

    public static void ShowExclusiveLoadingGear(bool inShow, Color inColor) => ZVDebug.Log("Loading gear " + inShow);
}
