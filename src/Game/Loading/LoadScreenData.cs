/*
 * Chooses the picture for each loading screen from an XML catalogue. Init starts the load and
 * OnLoaded fills _LoadScreenData; until that and the user's data are there, GetLoadScreen returns
 * null. GetLoadScreen first tries the entries bound to a scene, which are rationed by countdowns,
 * then walks through the general pictures by tag and saves the position it has reached. Both ways
 * share mPrevLSName, so that the same picture isn't shown twice in a row. The state is static and
 * is cleared when the stage resets.
 */
namespace DEZidaz;

using System.Globalization;
using System.Xml.Serialization;

/// <summary>Catalogue of pictures for the loading screen. Each user sees them in rotation, which is saved between sessions.</summary>
public class LoadScreenData
{
    public const string Tag_Any = "Any";
    private const string RotationKey = "LoadScreen3.0_";

    /// <summary>
    /// Index that was last shown among the pictures matching a tag. It is saved as pairs such as
    /// "Any;3;".
    /// </summary>
    private static readonly OrderedDictionary<string, int> mPositions = [];
    private static string mLoadScreenDataFilename = "";
    private static bool mGetGenderFromUserInfo;
    private static bool mInitialized;
    private static string mPrevLSName = "";

    [XmlElement("LoadScreen")]
    public LoadScreen[]? LoadScreen;

    [XmlElement("PriorityLoadScreen")]
    public PriorityLoadScreen[]? PriorityLoadScreen;

    static LoadScreenData() =>
        Stage.Resetting += () =>
        {
            mPositions.Clear();
            _LoadScreenData = null;
            mLoadScreenDataFilename = "";
            mGetGenderFromUserInfo = false;
            mInitialized = false;
            mPrevLSName = "";
        };

    public static LoadScreenData? _LoadScreenData { get; private set; }

    public static bool pIsReady => _LoadScreenData != null && UserInfo.pIsReady;

    public static void Init(string filename, bool getGenderFromUserInfo)
    {
        mLoadScreenDataFilename = filename;
        mGetGenderFromUserInfo = getGenderFromUserInfo;
        if (_LoadScreenData == null)
            ResourceManager.Load(mLoadScreenDataFilename, Loaded<string>.Then(OnLoaded));
    }

    /// <summary>Loads the user's position in the rotation.</summary>
    public static void Initialize()
    {
        if (mInitialized)
            return;
        mInitialized = true;
        var parts = StoredSettings
            .GetText(RotationKey + UserInfo.pInstance?.UserID)
            .Split(';', StringSplitOptions.RemoveEmptyEntries);
        // An odd count means that a key has lost its value, so none of the pairs is taken and the
        // rotation starts from the front.
        if (parts.Length % 2 != 0)
            return;
        for (var i = 0; i < parts.Length; i += 2)
            if (int.TryParse(parts[i + 1], CultureInfo.InvariantCulture, out var position) && position >= 0)
                mPositions[parts[i]] = position;
    }

    /// <summary>Returns 0 for unknown, 1 for boys, 2 for girls.</summary>
    public static int GetGender() => mGetGenderFromUserInfo ? (int)UserInfo.GetGender() : 1;

    public static LoadScreen? GetLoadScreen(bool getPriorityLoadScreen)
    {
        if (!pIsReady)
            return null;
        Initialize();
        // Exit pictures, chosen by the level just left, win over those for the level ahead. A hit
        // returns before the rotation is advanced or saved.
        if (getPriorityLoadScreen && (GetPriorityLoadScreen(true) ?? GetPriorityLoadScreen(false)) is { } priority)
            return priority;
        var screen = GetLoadScreenWithTag(Tag_Any);
        StoredSettings.Set(
            RotationKey + UserInfo.pInstance!.UserID,
            string.Concat(mPositions.Select(entry => $"{entry.Key};{entry.Value};"))
        );
        return screen;
    }

    public static LoadScreen? GetPriorityLoadScreen(bool isExitScreen)
    {
        var next =
            ResourceManager.pLevelToLoad.Length > 0 ? ResourceManager.pLevelToLoad : ResourceManager.pCurrentLevel;
        foreach (var entry in _LoadScreenData?.PriorityLoadScreen ?? [])
        {
            if (!entry.IsSceneNameMatching(isExitScreen, isExitScreen ? ResourceManager.pLastLevel : next))
                continue;
            // With a Frequency of 2, an entry is passed over at two matches while the countdown
            // goes 2, 1, 0. It gets its turn at the third, which sets the countdown back to 2 even
            // if none of its pictures fits.
            if (entry.pCurrentFrequency >= 1)
            {
                entry.pCurrentFrequency--;
                continue;
            }
            entry.pCurrentFrequency = entry.Frequency;
            var screen = entry
                .LoadScreen?.Skip(entry.pCurrentLoadScreenIndex)
                .FirstOrDefault(candidate =>
                    candidate.IsAgeMatching(UserInfo.GetAge(), false)
                    && candidate.IsGenderMatching(GetGender(), false)
                    && candidate.Name != mPrevLSName
                );
            if (screen == null)
                continue;
            mPrevLSName = screen.Name;
            entry.pCurrentLoadScreenIndex++;
            return screen;
        }
        return null;
    }

    /// <summary>Returns the next picture in the rotation for a tag, or null if there is none.</summary>
    public static LoadScreen? GetLoadScreenWithTag(string tag)
    {
        if (_LoadScreenData == null)
            return null;
        var candidates = (_LoadScreenData.LoadScreen ?? []).Where(screen => screen.IsTagMatching(tag)).ToArray();
        var start = mPositions.TryGetValue(tag, out var last) ? last + 1 : 0;
        mPositions.TryAdd(tag, 0);
        for (var i = 0; i < candidates.Length; i++)
        {
            // With 3 candidates and a last position of 1, the order is 2, 0, 1. A start beyond the
            // end, because the last picture was shown or the catalogue has shrunk, becomes 0.
            // Without candidates the loop doesn't run, so there is no division by zero.
            var position = ((start < candidates.Length ? start : 0) + i) % candidates.Length;
            var screen = candidates[position];
            if (
                screen.Name == mPrevLSName
                || !string.IsNullOrEmpty(screen.Partner) && screen.Partner != UserInfo.GetPartner()
            )
                continue;
            mPrevLSName = screen.Name;
            mPositions[tag] = position;
            return screen;
        }
        return null;
    }

    private static void OnLoaded(string? text)
    {
        // Without a text the catalogue stays null, and a later call of Init tries again.
        if (text == null)
            return;
        _LoadScreenData = Utilities.DeserializeFromXml<LoadScreenData>(text);
        foreach (var entry in _LoadScreenData?.PriorityLoadScreen ?? [])
            entry.pCurrentFrequency = entry.Frequency;
    }
}
