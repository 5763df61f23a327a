namespace DEZidaz;

/// <summary>Shows pictures at the pointer, and the loading gear.</summary>
public class UICursorManager : Component
{
    public static void SetCursor(string inCursorName, bool inShowHideSystemCursor) => ZVDebug.Log("Cursor " + inCursorName);
}
