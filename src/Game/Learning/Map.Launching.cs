namespace DEZidaz;

using DEZidaz.Content;
using DEZidaz.Mail;

/// <summary>Which lesson is on, and the way into its games and back. All of it outlives the scene of the map.</summary>
public partial class Map
{
    /// <summary>Values of <see cref="_ActivatedDotIndex"/>: the child comes from the map before, or back from the next one.</summary>
    public const int Infinity = 9999;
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
        set => (mCurrentMap, mTotalDotsInPreviousMaps) = (value, GetTotalDotsInPreviousMaps(value));
    }

    public static bool pIsGameCompletedBefore { get; set; }
    public static bool pIsPlayingIncompleteGame { get; set; }

    /// <summary>Where the running game came from, if not from the map.</summary>
    public static bool pIsFreePlayMode { get; set; }
    public static bool pIsMyFriendsMode { get; set; }
    public static bool pLaunchMyVideos { get; set; }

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
        ClearPlayModes();
        LoadScene(map.Name ?? "");
    }

    /// <summary>Keeps the lesson, so that it can say where the avatar comes from.</summary>
    public static void LoadMap(int mapIndex)
    {
        if (mapIndex < 0 || mapIndex >= Lands.Count)
            return;
        mCurrentMapIndexInMapList = mapIndex;
        pCurrentMap = Lands[mapIndex];
        LoadMap(mCurrentMap);
    }

    public static void ShowMap(int mapIndex) => LoadMap(mapIndex);

    /// <summary>The first that has something left to learn; the last one if none has.</summary>
    public static UserProductMap? GetNextUnlockedMap(List<UserProductMap>? maps) =>
        maps?.Skip(pMapCompletionCheckStartIndex).FirstOrDefault(map => !map.IsCompleted()) ?? maps?.LastOrDefault();

    public static void LoadNextUnlockedMap() => LoadMap(GetNextUnlockedMap(Lands));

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
        AvAvatar.SetActive(false);
        OrvaloContentManager.pSelectedGame = game;
        ClearPlayModes();
        ResourceManager.LoadLevel(data._Scene);
    }

    /// <summary>For fun, as at school: the lessons stay as they are.</summary>
    public static void PlayFreely(UserProductMap game, string scene)
    {
        ClearPlayModes();
        pIsFreePlayMode = true;
        OrvaloContentManager.pSelectedGame = game;
        AvAvatar.SetActive(false);
        ResourceManager.LoadLevel(scene);
    }

    /// <summary>To one of these games, or to a land ("Map_0" is the first): the next one on the child's way, else one that it knows. Without any the lessons go on.</summary>
    public static void Practise(List<string> names)
    {
        var reached = Lands.TakeWhile(land => land.IsCompleted()).Count();
        var land = Enumerable
            .Range(0, Lands.Count)
            .Where(index => index <= reached && names.Contains($"Map_{index}"))
            .Select(index => (int?)index)
            .FirstOrDefault();
        var games = Lands
            .SelectMany(one => one.All())
            .Where(node => node.SubGroup == null && names.Contains(node.GameName ?? ""))
            .ToList();
        var game = games.Find(node => !node.IsCompleted()) ?? games.LastOrDefault();
        if (land is { } index)
            ShowMap(index);
        else if (game != null && MiniGamesConfig.GetGameData(game.GameName)?._Scene is { Length: > 0 } scene)
            PlayFreely(game, scene);
        else
            LoadNextUnlockedMap();
    }

    /// <summary>A game was played to its end: a new one leads to the next of its lesson.</summary>
    public static void OnGameComplete()
    {
        OrvaloContentManager.pSelectedGame = null;
        if (pIsFreePlayMode || pLaunchMyVideos)
        {
            GameUtilities.LoadMainMenu();
            return;
        }
        if (pIsMyFriendsMode)
        {
            LoadScene(MyFriendsKey);
            return;
        }
        if (mGameIndexToBePlayedForTheDot < 0)
        {
            // It began behind a door of the village.
            GameUtilities.LoadMainMenu();
            return;
        }
        if (pIsGameCompletedBefore)
        {
            LoadMap(mCurrentMapIndexInMapList);
            return;
        }
        if (IsLastGameOfCurrentDot())
            TellOfLesson();
        LoadGame(mGameIndexToBePlayedForTheDot + 1);
    }

    /// <summary>A game was left.</summary>
    public static void OnGameExit()
    {
        OrvaloContentManager.pSelectedGame = null;
        if (pIsFreePlayMode || pLaunchMyVideos || AssignmentsProgressManager.pIsPlaying)
            GameUtilities.LoadMainMenu();
        else if (pIsMyFriendsMode)
            LoadScene(MyFriendsKey);
        else if (mCurrentMap != null && mGameIndexToBePlayedForTheDot >= 0)
            LoadMap(mCurrentMap);
        else
            GameUtilities.LoadMainMenu();
    }

    /// <summary>The game that runs was begun on the map, and not elsewhere for fun.</summary>
    public static bool pIsLesson =>
        !pIsFreePlayMode
        && !pIsMyFriendsMode
        && GetAt(CurrentLesson, mGameIndexToBePlayedForTheDot)?.Id is { } game
        && game == OrvaloContentManager.pSelectedGameID;

    public static bool IsLastGameOfCurrentDot() =>
        CurrentLesson?.SubGroup is { } games && mGameIndexToBePlayedForTheDot + 1 == games.Count;

    /// <summary>Whether a game ends with the large celebration: after a lesson's last game, and whenever one is played again.</summary>
    public static bool ShowFullScreenRewardDB() =>
        !pIsFreePlayMode && !pIsMyFriendsMode && (pIsGameCompletedBefore || IsLastGameOfCurrentDot());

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

    private static void ClearPlayModes() => pIsFreePlayMode = pIsMyFriendsMode = pLaunchMyVideos = false;

    private static UserProductMap? GetAt(UserProductMap? node, int index) =>
        index >= 0 ? node?.SubGroup?.ElementAtOrDefault(index) : null;

    /// <summary>The child goes on in another school year: its lessons are other ones.</summary>
    public static void LeaveYear() => Reset();

    private static void Reset()
    {
        ClearPlayModes();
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
