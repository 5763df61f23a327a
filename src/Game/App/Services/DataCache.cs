namespace DEZidaz;

/// <summary>Things that several features look up by a text, for the whole run.</summary>
public static class DataCache
{
    private static readonly Dictionary<string, object?> mCache = [];

    static DataCache() => Stage.Resetting += mCache.Clear;

    public static void Set(string inKey, object? inObject) => mCache[inKey] = inObject;

    public static bool Remove(string inKey) => mCache.Remove(inKey);

    public static bool Get<T>(string inKey, out T? outValue)
    {
        var isKnown = mCache.TryGetValue(inKey, out var value);
        outValue = isKnown ? (T?)value : default;
        return isKnown;
    }
}
