namespace DEZidaz;

/// <summary>The translated texts by id.</summary>
public class StringTable
{
    public static StringTable? pInstance { get; internal set; }

    internal readonly Dictionary<int, string> mDictionary = [];

    static StringTable() => Stage.Resetting += () => pInstance = null;

    /// <summary>The default for id 0, without a table and for an unknown id.</summary>
    public static string GetStringData(int id, string defaultText) =>
        id != 0 && pInstance != null && pInstance.mDictionary.TryGetValue(id, out var text) ? text : defaultText;
}
