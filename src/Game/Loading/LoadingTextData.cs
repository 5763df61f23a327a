namespace DEZidaz;

/// <summary>Settings with texts that are shown while the game loads.</summary>
public class LoadingTextData : SettingsAsset
{
    private static LoadingTextData? mInstance;

    public List<TextDataByLoadType> _TextDataByLoadType;

    static LoadingTextData() => Stage.Resetting += () => mInstance = null;

    public static LoadingTextData pInstance
    {
        get
        {
            if (mInstance == null)
                mInstance = Library.Load<LoadingTextData>(nameof(LoadingTextData))
                    ?? new LoadingTextData { _TextDataByLoadType = [] };
            return mInstance;
        }
    }

    /// <summary>
    /// Looks up the texts for a scene. An empty name takes the first list; if nothing matches, the texts stay as they are.
    /// </summary>
    public static void GetLoadTextData(
        LoadingTextType loadType,
        string sceneName,
        ref List<LocaleString>? texts,
        ref float delay
    )
    {
        foreach (var entry in pInstance._TextDataByLoadType)
        {
            if (entry._Type != loadType)
                continue;
            delay = entry._DelayBwLoadTextsInSecs;
            var data = entry._DataBySceneName.Find(candidate =>
                sceneName.Length == 0 || candidate._SceneName == sceneName
            );
            if (data == null)
                continue;
            texts = data._Texts;
            return;
        }
    }
}
