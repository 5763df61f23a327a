namespace DEZidaz;

using System.Globalization;

/// <summary>The child's "Global" pair data: the last scene, and the tutorials and films that it has seen.</summary>
public static class UserState
{
    public const string LAST_SCENE_NAME_KEY = "sceneName";

    private const string Record = "Global";

    private static bool mInitialized;
    private static int mLogins;

    static UserState() => Stage.Resetting += Reset;

    public static PairData? pPairData { get; private set; }

    public static bool pIsReady => pPairData != null;

    /// <summary>True if loading has failed, so that nobody needs to wait any longer.</summary>
    public static bool pHasFailed { get; private set; }

    public static void Init(bool inForce)
    {
        if (mInitialized)
            return;
        mInitialized = true;
        pHasFailed = false;
        // The response may arrive when another child is playing.
        var login = mLogins;
        PairDataConfig.pInstance?.Load(
            Record,
            (pairData, userData) =>
            {
                if (login == mLogins)
                    PairDataEventHandler(pairData, userData);
            },
            null,
            inForce
        );
    }

    public static void Reset()
    {
        mLogins++;
        mInitialized = false;
        pPairData = null;
        pHasFailed = false;
    }

    public static string? GetSavedScene() => pPairData?.GetStringValue(LAST_SCENE_NAME_KEY, null);

    public static void SaveScene(string inScene) => pPairData?.SetValueAndSave(LAST_SCENE_NAME_KEY, inScene);

    public static void Save()
    {
        if (pIsReady)
            PairDataConfig.Save(Record);
    }

    /// <summary>Marks a tutorial, film or step as done. Returns false if it already was.</summary>
    public static bool AddTutorial(string inName, bool inUpdateServer = true)
    {
        if (pPairData == null || TutorialComplete(inName))
            return false;
        if (inUpdateServer)
            pPairData.SetValueAndSave(inName, "1");
        else
            pPairData.SetValue(inName, "1");
        return true;
    }

    public static bool TutorialComplete(string inName) => pPairData != null && pPairData.KeyExists(inName);

    /// <summary>Removes the mark of a tutorial. Without a name, the whole record is deleted.</summary>
    public static bool ResetTutorial(string? inName)
    {
        if (!string.IsNullOrEmpty(inName))
            return pPairData != null && pPairData.RemoveByKey(inName);
        PairDataConfig.DeleteData(Record);
        PairDataConfig.pInstance?.Load(Record, PairDataEventHandler, null);
        return true;
    }

    public static int GetNumberOfTimesMovieSeen(string movieName) =>
        pPairData != null && pPairData.KeyExists(movieName)
            ? pPairData.GetIntValue(movieName, 0)
            : StoredSettings.GetInt(movieName);

    public static void OnMovieSeen(string movieName)
    {
        var count = GetNumberOfTimesMovieSeen(movieName) + 1;
        if (pPairData != null)
            pPairData.SetValueAndSave(movieName, count.ToString(CultureInfo.InvariantCulture));
        else
            StoredSettings.Set(movieName, count);
    }

    private static void PairDataEventHandler(PairData? pairData, object? inUserData)
    {
        pPairData = pairData;
        pHasFailed = pairData == null;
    }
}
