/*
 * Resolves symbolic names to a text or a list of texts for the selected product. The first use of
 * pInstance loads the asset named after ProjectConfig's product and copies its two lists into
 * dictionaries, which GetKeyData and GetKeyValues then read. The dictionaries belong to the
 * instance, so a stage reset that drops the instance drops them too.
 */
namespace DEZidaz;

/// <summary>Lookup table for symbolic names such as "MainMenuScene". Part of the program as "GameConfig_" plus a product name.</summary>
public class GameConfig : SettingsAsset
{
    private static GameConfig? mInstance;

    public List<GameConfigKeys> _KeyData;
    public List<KeyValuesMap> _KeyValues;

    private readonly Dictionary<string, string> mCachedKeyData = [];
    private readonly Dictionary<string, List<string>> mCachedKeyValues = [];

    static GameConfig() => Stage.Resetting += () => mInstance = null;

    [Living]
    public static GameConfig? pInstance
    {
        get
        {
            if (mInstance == null && ProjectConfig.pInstance is { } project)
                mInstance = Library.Load<GameConfig>("GameConfig_" + project.pSelectedProductName);
            // Once either cache has an entry, the lists aren't read again, so later changes to
            // them don't show in lookups by new keys.
            if (mInstance != null && mInstance.mCachedKeyData.Count == 0 && mInstance.mCachedKeyValues.Count == 0)
                mInstance.FillCaches();
            return mInstance;
        }
    }

    /// <summary>Returns null, and logs an error, if the key is unknown.</summary>
    public static string? GetKeyData(string key)
    {
        var config = pInstance;
        if (config == null || config.mCachedKeyData.Count == 0)
            ZVDebug.LogError("GameConfig: No keys defined. Please populate the necessary data.");
        else if (config.mCachedKeyData.TryGetValue(key, out var value))
            return value;
        else
            ZVDebug.LogError("GameConfig: Could not find key " + key);
        return null;
    }

    public static List<string>? GetKeyValues(string key)
    {
        var config = pInstance;
        if (config == null || config.mCachedKeyValues.Count == 0)
        {
            ZVDebug.LogError("GameConfig: No keys defined. Please populate the necessary data.");
            return null;
        }
        if (!config.mCachedKeyValues.TryGetValue(key, out var values))
            ZVDebug.LogError("GameConfig: Could not find key " + key);
        else if (values.Count == 0)
            ZVDebug.LogError("GameConfig: Could not find the values for " + key);
        // Null for an unknown key, but an empty list for a known key without values. The list is
        // the asset's own, not a copy, so a change to it affects later callers.
        return values;
    }

    private void FillCaches()
    {
        foreach (var pair in _KeyData)
        {
            // On a mobile device, "a" for web and "" for mobile give "a". If the result is empty,
            // the key is left out and GetKeyData reports it as unknown. Of duplicate keys, the
            // last with a value wins.
            var value = Platform.IsMobile() && pair._Mobile.Length > 0 ? pair._Mobile : pair._Web;
            if (value.Length > 0)
                mCachedKeyData[pair._Key] = value;
        }
        foreach (var pair in _KeyValues)
            mCachedKeyValues[pair._Key] = pair._Values;
    }
}
