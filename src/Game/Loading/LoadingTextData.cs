namespace DEZidaz;

/// <summary>Texts to read aloud while the game loads; comes with the program.</summary>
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

    /// <summary>An empty scene name takes the first list. Without a hit the texts stay as they were.</summary>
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
