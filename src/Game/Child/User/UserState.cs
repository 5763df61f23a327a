namespace DEZidaz;

using System.Globalization;

/// <summary>The child's "Global" record: where it was last, and what it has seen.</summary>
public static class UserState
{
    public const string LAST_SCENE_NAME_KEY = "sceneName";

    private const string Record = "Global";

    private static bool mInitialized;
    private static int mLogins;

    static UserState() => Stage.Resetting += Reset;

    public static PairData? pPairData { get; private set; }

    public static bool pIsReady => pPairData != null;

    /// <summary>A failed load: whoever waits can stop.</summary>
    public static bool pHasFailed { get; private set; }

    public static void Init(bool inForce)
    {
        if (mInitialized)
            return;
        mInitialized = true;
        pHasFailed = false;
        // The answer may come when somebody else plays.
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

    /// <summary>Marks a tutorial, cut scene or step as done; false if it was.</summary>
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

    /// <summary>Without a name all of the record goes.</summary>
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
