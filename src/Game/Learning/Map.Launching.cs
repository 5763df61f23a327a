namespace DEZidaz;

using DEZidaz.Content;
using DEZidaz.Mail;

/// <summary>Launches the games of lessons and leads back from them. All of this state is static, so it survives scene changes.</summary>
public partial class Map
{
    /// <summary>Value of <see cref="_ActivatedDotIndex"/> while the avatar moves to another land; negative on the way back.</summary>
    public const int Infinity = 9999;

    private const int FromLandBefore = Infinity;
    private const int FromNextLand = -Infinity;
    private const int None = -1;
    private const string MyFriendsKey = "MyFriendsScene";

    private static UserProductMap? mCurrentMap;

    /// <summary>Index of the lesson at which the avatar stands, or to which it walks.</summary>
    public static int _ActivatedDotIndex = None;
    public static int mCurrentMapIndexInMapList;

    /// <summary>Index of the current game in its lesson.</summary>
    public static int mGameIndexToBePlayedForTheDot = None;

    /// <summary>Number of completed lessons when this map was last shown.</summary>
    public static int mPreviouslyUnlockedDot = None;
    public static int mTotalDotsInPreviousMaps;

    /// <summary>Id of the child for whom a map was last shown.</summary>
    public static string mUserID = "";

    static Map() => Stage.Resetting += Reset;

    public static UserProductMap? pCurrentMap
    {
        get => mCurrentMap;
        set
        {
            mCurrentMap = value;
            mTotalDotsInPreviousMaps = GetTotalDotsInPreviousMaps(value);
        }
    }

    public static bool pIsGameCompletedBefore { get; set; }
    public static bool pIsPlayingIncompleteGame { get; set; }

    public static PlayedFrom pPlayedFrom { get; private set; }

    /// <summary>True if the child has chosen the current game itself, so that it is played for fun.</summary>
    public static bool pIsFreePlayMode
    {
        get => pPlayedFrom is PlayedFrom.FreePlay or PlayedFrom.Trophies;
        set
        {
            if (value || pIsFreePlayMode)
                pPlayedFrom = value ? PlayedFrom.FreePlay : PlayedFrom.Home;
        }
    }

    public static bool pIsMyFriendsMode
    {
        get => pPlayedFrom == PlayedFrom.Friends;
        set => SetPlayedFrom(PlayedFrom.Friends, value);
    }

    /// <summary>True if the village is to open with the films.</summary>
    public static bool pLaunchMyVideos
    {
        get => pPlayedFrom == PlayedFrom.Films;
        set => SetPlayedFrom(PlayedFrom.Films, value);
    }

    /// <summary>True if the current game belongs to a lesson, on the map or from the parents, and isn't played for fun.</summary>
    public static bool pIsLesson => pPlayedFrom is PlayedFrom.Lesson or PlayedFrom.Assignment;

    /// <summary>True if the current game is the next step in a lesson on the map, i.e. wasn't completed before.</summary>
    public static bool pIsStepOfLesson => pPlayedFrom == PlayedFrom.Lesson && !pIsGameCompletedBefore;

    public static int pMapCompletionCheckStartIndex { get; set; }

    private static List<UserProductMap> Lands => UserProductMap.pProductMapData?.SubGroup ?? [];

    private static UserProductMap? CurrentLesson => GetAt(mCurrentMap, _ActivatedDotIndex);

    /// <summary>Loads a map. Ignored while a level is loading: the lessons of another land would appear there.</summary>
    public static void LoadMap(UserProductMap? map)
    {
        if (map == null || ResourceManager.pLevelLoading)
            return;
        if (map != mCurrentMap)
        {
            _ActivatedDotIndex = None;
            mPreviouslyUnlockedDot = None;
        }
        pCurrentMap = map;
        ForgetGame();
        LoadScene(map.Name ?? "");
    }

    /// <summary>Loads a map by its index. Keeps the current lesson, since that tells where the avatar comes from.</summary>
    public static void LoadMap(int mapIndex)
    {
        if (mapIndex < 0 || mapIndex >= Lands.Count)
            return;
        mCurrentMapIndexInMapList = mapIndex;
        // With the count of another land, an old lesson would look newly completed.
        if (Lands[mapIndex] != mCurrentMap)
            mPreviouslyUnlockedDot = None;
        pCurrentMap = Lands[mapIndex];
        LoadMap(mCurrentMap);
    }

    public static void ShowMap(int mapIndex) => LoadMap(mapIndex);

    /// <summary>Returns the first map that isn't completed, or the last one if all are.</summary>
    public static UserProductMap? GetNextUnlockedMap(List<UserProductMap>? maps) =>
        maps?.Skip(pMapCompletionCheckStartIndex).FirstOrDefault(map => !map.IsCompleted()) ?? maps?.LastOrDefault();

    public static void LoadNextUnlockedMap() => GoOnIn(GetNextUnlockedMap(Lands));

    /// <summary>
    /// Loads the land in which the child continues. If the certificate of a completed land is still due, the child first comes to the end
    /// of that one, as after its last game.
    /// </summary>
    public static void GoOnIn(UserProductMap? land)
    {
        var finished = Lands.TakeWhile(other => other.IsCompleted()).FirstOrDefault(IsCertificateDue);
        LoadMap(finished ?? land);
        if (finished == null)
            return;
        _ActivatedDotIndex = finished.SubGroup!.Count - 1;
        // At the end of the school year, the certificate doesn't wait for the walk to the next land.
        pIsPlayingIncompleteGame = !UserProductMap.pIsYearDone;
    }

    public static int GetTotalDotsInPreviousMaps(UserProductMap? map) =>
        Lands.TakeWhile(other => other != map).Sum(other => other.SubGroup?.Count ?? 0);

    public static bool IsDotCompleted(int mapIndex, int lessonIndex) =>
        mapIndex >= 0 && mapIndex < Lands.Count && GetAt(Lands[mapIndex], lessonIndex)?.IsCompleted() == true;

    /// <summary>Launches a game of the current lesson, or shows the map after the last one.</summary>
    public static void LoadGame(int gameIndex)
    {
        if (GetAt(CurrentLesson, gameIndex) is not { } game)
        {
            ShowMap(mCurrentMapIndexInMapList);
            return;
        }
        mGameIndexToBePlayedForTheDot = gameIndex;
        LoadGame(game);
        pIsPlayingIncompleteGame = !game.IsCompleted();
    }

    public static void LoadGame(UserProductMap? game)
    {
        if (game == null)
            return;
        if (MiniGamesConfig.GetGameData(game.GameName) is not { _Scene.Length: > 0 } data)
        {
            LoadMap(mCurrentMapIndexInMapList);
            return;
        }
        if (mCurrentMap != null)
            pIsGameCompletedBefore = GetAt(CurrentLesson, mGameIndexToBePlayedForTheDot)?.IsCompleted() == true;
        Launch(PlayedFrom.Lesson, game, data._Scene);
    }

    /// <summary>Launches a game of the curriculum; all other ways lead through here. Ignored while a level is loading.</summary>
    public static void Launch(PlayedFrom from, UserProductMap? game, string scene)
    {
        if (ResourceManager.pLevelLoading)
            return;
        pPlayedFrom = from;
        OrvaloContentManager.pSelectedGame = game;
        AvAvatar.SetActive(false);
        ResourceManager.LoadLevel(scene);
    }

    /// <summary>
    /// Launches one of several games, preferably the next one in the curriculum that isn't completed. A name such as "Map_0" stands for the
    /// map of a land. If nothing matches, the lessons continue.
    /// </summary>
    public static void Practise(List<string> names)
    {
        var reached = Lands.TakeWhile(land => land.IsCompleted()).Count();
        var land = Lands.Where((_, index) => index <= reached && names.Contains($"Map_{index}")).FirstOrDefault();
        var games = Lands
            .SelectMany(one => one.All())
            .Where(node => node.SubGroup == null && names.Contains(node.GameName ?? ""))
            .ToList();
        var game = games.Find(node => !node.IsCompleted()) ?? games.LastOrDefault();
        if (land != null)
            LoadMap(land);
        else if (game != null && MiniGamesConfig.GetGameData(game.GameName)?._Scene is { Length: > 0 } scene)
            Launch(PlayedFrom.Trophies, game, scene);
        else
            LoadNextUnlockedMap();
    }

    /// <summary>
    /// Called when a game has been completed: launches the next one in its lesson, or returns to where the game was opened.
    /// </summary>
    public static void OnGameComplete()
    {
        if (ResourceManager.pLevelLoading)
            return;
        if (pPlayedFrom == PlayedFrom.Assignment)
        {
            AssignmentsProgressManager.OnGameComplete(true);
            return;
        }
        if (!pIsStepOfLesson)
        {
            OnGameExit();
            return;
        }
        OrvaloContentManager.pSelectedGame = null;
        if (IsLastGameOfCurrentDot())
            TellOfLesson();
        LoadGame(mGameIndexToBePlayedForTheDot + 1);
    }

    /// <summary>Called when the child quits a game or has walked away.</summary>
    public static void LeaveGame(bool isWon)
    {
        if (ResourceManager.pLevelLoading)
            return;
        if (pPlayedFrom == PlayedFrom.Assignment)
            AssignmentsProgressManager.OnGameLeft(isWon);
        else
            OnGameExit();
    }

    /// <summary>Returns to where the game was opened. The village and the friends' shelf show the same page as before.</summary>
    public static void OnGameExit()
    {
        if (ResourceManager.pLevelLoading)
            return;
        OrvaloContentManager.pSelectedGame = null;
        if (pPlayedFrom == PlayedFrom.Lesson && mCurrentMap != null)
            LoadMap(mCurrentMap);
        else if (pPlayedFrom == PlayedFrom.Friends)
            LoadScene(MyFriendsKey);
        else
            GameUtilities.LoadMainMenu();
    }

    public static bool IsLastGameOfCurrentDot() =>
        CurrentLesson?.SubGroup is { } games && mGameIndexToBePlayedForTheDot + 1 == games.Count;

    /// <summary>
    /// True if the game ends with the large celebration: after the last game of a lesson, and whenever one is played again.
    /// </summary>
    public static bool ShowFullScreenRewardDB() =>
        pPlayedFrom == PlayedFrom.Lesson && (pIsGameCompletedBefore || IsLastGameOfCurrentDot());

    /// <summary>Called in scenes without a game. The child may have left one through the shop, to get to a new pet.</summary>
    public static void ForgetGame()
    {
        pPlayedFrom = PlayedFrom.Home;
        OrvaloContentManager.pSelectedGame = null;
    }

    private static void TellOfLesson()
    {
        var lesson = _ActivatedDotIndex + 1;
        AchievementNameIDMapConfig.pInstance?.SetAchievement(
            $"Map_{UserProductMap.GetUserProductMapIndex(mCurrentMap)}",
            lesson
        );
        AnalyticAgent.LogEvent(
            "AppsFlyer",
            "af_level_achieved",
            new Dictionary<string, object> { ["af_level"] = $"{mCurrentMap!.Name} {lesson}" }
        );
        if (mPreviouslyUnlockedDot == 0)
            MailService.MailFirstLessonCompletion();
    }

    /// <summary>Loads the scene that is configured for a place, or the village if there is none.</summary>
    private static void LoadScene(string key)
    {
        if (GameConfig.GetKeyData(key) is { } scene)
            ResourceManager.LoadLevel(scene);
        else
            GameUtilities.LoadMainMenu();
    }

    private static void SetPlayedFrom(PlayedFrom place, bool isSo)
    {
        if (isSo)
            pPlayedFrom = place;
        else if (pPlayedFrom == place)
            pPlayedFrom = PlayedFrom.Home;
    }

    private static UserProductMap? GetAt(UserProductMap? node, int index) =>
        index >= 0 ? node?.SubGroup?.ElementAtOrDefault(index) : null;

    /// <summary>Called when the child moves to another grade, which has other lessons.</summary>
    public static void LeaveYear() => Reset();

    private static void Reset()
    {
        pPlayedFrom = PlayedFrom.Home;
        mCurrentMap = null;
        mCurrentMapIndexInMapList = 0;
        mTotalDotsInPreviousMaps = 0;
        mUserID = "";
        _ActivatedDotIndex = None;
        mGameIndexToBePlayedForTheDot = None;
        mPreviouslyUnlockedDot = None;
        pIsGameCompletedBefore = false;
        pIsPlayingIncompleteGame = false;
        pMapCompletionCheckStartIndex = 0;
    }
}
