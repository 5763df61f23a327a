namespace DEZidaz;

/// <summary>Cache of objects that several features look up by a key, for as long as somebody is logged in.</summary>
public static class DataCache
{
    private static readonly Dictionary<string, object?> mCache = [];

    static DataCache() => Stage.Resetting += Clear;

    public static void Set(string inKey, object? inObject) => mCache[inKey] = inObject;

    public static bool Remove(string inKey) => mCache.Remove(inKey);

    public static void Clear() => mCache.Clear();

    public static bool Get<T>(string inKey, out T? outValue)
    {
        var isKnown = mCache.TryGetValue(inKey, out var value);
        outValue = isKnown ? (T?)value : default;
        return isKnown;
    }
}
