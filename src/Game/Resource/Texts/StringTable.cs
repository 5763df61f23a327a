namespace DEZidaz;

/// <summary>String table: the translated texts by their IDs.</summary>
public class StringTable
{
    public static StringTable? pInstance { get; internal set; }

    internal readonly Dictionary<int, string> mDictionary = [];

    static StringTable() => Stage.Resetting += () => pInstance = null;

    /// <summary>Returns the default text for ID 0, for an unknown ID, or if there is no table.</summary>
    public static string GetStringData(int id, string defaultText) =>
        id != 0 && pInstance != null && pInstance.mDictionary.TryGetValue(id, out var text) ? text : defaultText;
}
