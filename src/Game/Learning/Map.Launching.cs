namespace DEZidaz;

using DEZidaz.Content;
using DEZidaz.Mail;

/// <summary>Which lesson is on, and the way into its games and back. All of it outlives the scene of the map.</summary>
public partial class Map
{
    /// <summary>Stands in <see cref="_ActivatedDotIndex"/> while the avatar changes lands; negative on the way back.</summary>
    public const int Infinity = 9999;

    private const int FromLandBefore = Infinity;
    private const int FromNextLand = -Infinity;
    private const int None = -1;
    private const string MyFriendsKey = "MyFriendsScene";

    private static UserProductMap? mCurrentMap;

    /// <summary>The lesson at which the avatar stands, or to which it walks.</summary>
    public static int _ActivatedDotIndex = None;
    public static int mCurrentMapIndexInMapList;

    /// <summary>The place of the game in its lesson.</summary>
    public static int mGameIndexToBePlayedForTheDot = None;

    /// <summary>Lessons of this map that were completed when it was shown last.</summary>
    public static int mPreviouslyUnlockedDot = None;
    public static int mTotalDotsInPreviousMaps;

    /// <summary>The child for whom a map was shown last.</summary>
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

    /// <summary>The child has chosen the running game itself: it plays for fun.</summary>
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

    /// <summary>The village opens on the films.</summary>
    public static bool pLaunchMyVideos
    {
        get => pPlayedFrom == PlayedFrom.Films;
        set => SetPlayedFrom(PlayedFrom.Films, value);
    }

    /// <summary>The running game belongs to a lesson, of the map or from home, and isn't played for fun.</summary>
    public static bool pIsLesson => pPlayedFrom is PlayedFrom.Lesson or PlayedFrom.Assignment;

    /// <summary>With the running game the child goes on in its lesson on the map: it hasn't done it before.</summary>
    public static bool pIsStepOfLesson => pPlayedFrom == PlayedFrom.Lesson && !pIsGameCompletedBefore;

    public static int pMapCompletionCheckStartIndex { get; set; }

    private static List<UserProductMap> Lands => UserProductMap.pProductMapData?.SubGroup ?? [];

    private static UserProductMap? CurrentLesson => GetAt(mCurrentMap, _ActivatedDotIndex);

    public static void LoadMap(UserProductMap? map)
    {
        if (map == null)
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

    /// <summary>Keeps the lesson, so that it can say where the avatar comes from.</summary>
    public static void LoadMap(int mapIndex)
    {
        if (mapIndex < 0 || mapIndex >= Lands.Count)
            return;
        mCurrentMapIndexInMapList = mapIndex;
        // Another land's count would let an old lesson pass for a new one.
        if (Lands[mapIndex] != mCurrentMap)
            mPreviouslyUnlockedDot = None;
        pCurrentMap = Lands[mapIndex];
        LoadMap(mCurrentMap);
    }

    public static void ShowMap(int mapIndex) => LoadMap(mapIndex);

    /// <summary>The first that has something left to learn; the last one if none has.</summary>
    public static UserProductMap? GetNextUnlockedMap(List<UserProductMap>? maps) =>
        maps?.Skip(pMapCompletionCheckStartIndex).FirstOrDefault(map => !map.IsCompleted()) ?? maps?.LastOrDefault();

    public static void LoadNextUnlockedMap() => GoOnIn(GetNextUnlockedMap(Lands));

    /// <summary>To the land in which the child learns. If it has missed the certificate of another, it first comes to the end of that one, as after its last game.</summary>
    public static void GoOnIn(UserProductMap? land)
    {
        var finished = Lands.TakeWhile(other => other.IsCompleted()).FirstOrDefault(IsCertificateDue);
        LoadMap(finished ?? land);
        if (finished == null)
            return;
        _ActivatedDotIndex = finished.SubGroup!.Count - 1;
        // Once the year is done, the certificate doesn't wait for the walk to the next land.
        pIsPlayingIncompleteGame = !UserProductMap.pIsYearDone;
    }

    public static int GetTotalDotsInPreviousMaps(UserProductMap? map) =>
        Lands.TakeWhile(other => other != map).Sum(other => other.SubGroup?.Count ?? 0);

    public static bool IsDotCompleted(int mapIndex, int lessonIndex) =>
        mapIndex >= 0 && mapIndex < Lands.Count && GetAt(Lands[mapIndex], lessonIndex)?.IsCompleted() == true;

    /// <summary>Plays a game of the lesson; after the last one it shows the map.</summary>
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

    /// <summary>Every way into a game of the curriculum ends here. While a level loads, another wish is ignored, as everywhere.</summary>
    public static void Launch(PlayedFrom from, UserProductMap? game, string scene)
    {
        if (ResourceManager.pLevelLoading)
            return;
        pPlayedFrom = from;
        OrvaloContentManager.pSelectedGame = game;
        AvAvatar.SetActive(false);
        ResourceManager.LoadLevel(scene);
    }

    /// <summary>To one of these games, or to a land ("Map_0" is the first): the next one on the child's way, else one that it knows. Without any the lessons go on.</summary>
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

    /// <summary>A game was played to its end: the next one of its lesson follows, else the child goes back to where it opened it.</summary>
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

    /// <summary>The child doesn't want this game: a lesson from home goes on with the next one.</summary>
    public static void LeaveGame()
    {
        if (ResourceManager.pLevelLoading)
            return;
        if (pPlayedFrom == PlayedFrom.Assignment)
            AssignmentsProgressManager.OnGameLeft();
        else
            OnGameExit();
    }

    /// <summary>Back to where the game was opened. The village and the friends open the page on which the child was.</summary>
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

    /// <summary>Whether a game ends with the large celebration: after a lesson's last game, and whenever one is played again.</summary>
    public static bool ShowFullScreenRewardDB() =>
        pPlayedFrom == PlayedFrom.Lesson && (pIsGameCompletedBefore || IsLastGameOfCurrentDot());

    /// <summary>The child is somewhere where no game runs. It may have left one through the shop, for its new pet.</summary>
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

    /// <summary>A place that has no scene of its own is the village.</summary>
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

    /// <summary>The child goes on in another school year: its lessons are other ones.</summary>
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
