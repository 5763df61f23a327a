namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using NUnit.Framework.Internal;

/// <summary>Simulated child that plays whole lessons: it walks from stone to stone on the map, and makes a mistake now and then.</summary>
public sealed class LessonPlayer
{
    /// <summary>Longest time for one mini-game, in seconds of game time.</summary>
    private const int Longest = 900;

    /// <summary>One in this many answers is wrong.</summary>
    private const int Mistake = 8;

    /// <summary>
    /// Seconds of silence before each answer while time is measured: a child listens to the end and thinks. This makes about one answer
    /// in seven seconds.
    /// </summary>
    private const float ThinkingTime = 3.5f;

    /// <summary>
    /// Minutes that a child enjoys games which ask nothing and can be left at once: it tries on clothes, colors a page, or watches a
    /// film to the end.
    /// </summary>
    private static readonly Dictionary<string, double> Pleasures = new()
    {
        ["Avatar"] = 2,
        ["Colour"] = 3,
        ["Films"] = 1.3,
    };

    private readonly Dictionary<string, Func<HeadlessGame, bool, bool>> mPlayers = GamePlayer.FindAll();
    private int mAnswers;
    private bool mThinks;
    private double mQuietUntil;

    public int Lessons { get; private set; }

    public int Games { get; private set; }

    /// <summary>Games and lessons that couldn't be finished, or taught something wrong.</summary>
    public List<string> Stuck { get; } = [];

    /// <summary>
    /// Plays the first lessons of a land. With the folder of an earlier game, continues with those that aren't completed yet.
    /// </summary>
    public void Play(Grade grade, string land, int lessons = int.MaxValue, string? folder = null)
    {
        // This also runs outside of tests, where the context would collect all failed assertions.
        using var context = new TestExecutionContext.IsolatedContext();
        using var game = HeadlessGame.Start("Map" + land, folder, grade: grade);
        try
        {
            Arrive(game);
            var all = Map.pCurrentMap!.SubGroup!;
            foreach (var (index, lesson) in all.Take(lessons).Index().Where(each => !each.Item.IsCompleted()))
            {
                Open(game, index);
                PlayGames(game, $"{grade} {land} {index + 1}");
                // The last lesson ends with the certificate instead of the map.
                if (lesson != all[^1])
                    Arrive(game);
                if (!lesson.IsCompleted())
                    Stuck.Add($"{grade} {land} {index + 1}: the lesson is not done");
                Lessons++;
            }
        }
        catch (AssertionException e)
        {
            Stuck.Add($"{grade} {land}: {e.Message}");
        }
        game.Witness.Judge();
        Stuck.AddRange(game.Witness.Faults);
    }

    /// <summary>Measures how many minutes a child needs for each game of a grade, and for each lesson.</summary>
    public (Dictionary<string, double> Games, List<(string Lesson, double Minutes)> Lessons) Measure(Grade grade)
    {
        using var context = new TestExecutionContext.IsolatedContext();
        using var game = HeadlessGame.Start("MainMenuZVQ", grade: grade);
        var lands = FindLands(game);
        var games = new Dictionary<string, double>();
        mThinks = true;
        foreach (
            var node in lands
                .SelectMany(land => land.All())
                .Where(node => node.GameName != null && !games.ContainsKey(node.GameName))
        )
        {
            games[node.GameName!] = 0;
            OpenGame(game, node);
            var scene = Stage.Scene.Name;
            var start = Clock.Game;
            while (Stage.Scene.Name == scene && Clock.Game < start + Longest)
                Answer(game);
            games[node.GameName!] = Math.Max((Clock.Game - start) / 60, Pleasures.GetValueOrDefault(node.GameName!));
            game.RunUntil(() => !ResourceManager.pLevelLoading, "the next scene");
        }
        mThinks = false;
        return (
            games,
            [
                .. from land in lands
                from lesson in land.SubGroup!
                select (
                    $"{land.Name} {land.SubGroup!.IndexOf(lesson) + 1}",
                    lesson.SubGroup!.Sum(node => games[node.GameName!])
                ),
            ]
        );
    }

    internal static List<UserProductMap> FindLands(HeadlessGame game)
    {
        UserProductMap.Init(_ => { });
        game.RunUntil(() => UserProductMap.pIsReady, "the lessons");
        return UserProductMap.pProductMapData!.SubGroup!;
    }

    /// <summary>Opens a game directly instead of from the map.</summary>
    internal static void OpenGame(HeadlessGame game, UserProductMap node)
    {
        var scene = MiniGamesConfig.GetGameData(node.GameName)!._Scene;
        OrvaloContentManager.pSelectedGame = node;
        OrvaloContentManager.pSelectedGameID = node.Id;
        ResourceManager.LoadLevel(scene);
        game.RunUntil(() => Stage.Scene.Name == scene && !ResourceManager.pLevelLoading, scene);
    }

    private static bool IsOnMap => Stage.Scene.Name.StartsWith("Map", StringComparison.Ordinal);

    private static void Arrive(HeadlessGame game)
    {
        game.Run(.2f);
        // Each land opens with a film, once.
        game.RunUntil(() => Stage.FindFirst<Map>() != null, "the map");
        if (Stage.FindFirst<DEZidaz.Cutscene.CutsceneManager>() is { pIsCutSceneActive: true } film)
        {
            film.Skip();
            game.RunUntil(() => !film.pIsCutSceneActive, "the end of the film");
        }
        game.RunUntil(
            () => Stage.FindFirst<Map>() is { pAvatarReachedDestination: true } && !ResourceManager.pLevelLoadingScreen,
            "the child on the map"
        );
    }

    private static void Open(HeadlessGame game, int lesson)
    {
        var dot = Stage.FindAll<Dot>().Find(dot => dot.pIndex == lesson)!;
        game.RunUntil(() => dot._Active, $"stone {lesson + 1}");
        var camera = Camera.Main!;
        if (!new Rect(60, 60, 1160, 600).Contains(Finger.Place(dot.Owner)))
            camera.Transform.Position = dot.Transform.Position + camera.Get<CameraFollow>()!.GetOffsetFromTarget();
        game.Tap(Finger.Place(dot.Owner));
        game.RunUntil(() => UI._GlobalExclusiveUI is UIGamesPerDot, "the games of the lesson");
        game.Run(.5f);
        game.Tap(Finger.Place(((UIGamesPerDot)UI._GlobalExclusiveUI!)._Menu.pSelectedWidget!.Owner));
        game.RunUntil(() => !IsOnMap && !ResourceManager.pLevelLoading, "the game that beckons");
    }

    /// <summary>Plays the games of a lesson, each of which leads to the next and the last one to the map.</summary>
    private void PlayGames(HeadlessGame game, string lesson)
    {
        while (!IsOnMap)
        {
            var node = OrvaloContentManager.pSelectedGame!;
            var end = Clock.Game + Longest;
            while (!IsOnMap && OrvaloContentManager.pSelectedGame?.Id == node.Id && Clock.Game < end)
                Answer(game);
            if (Clock.Game >= end)
            {
                Stuck.Add($"{lesson}: {node.GameName}");
                Shots.Save($"stuck-{lesson}-{node.GameName}");
                node.UserGameDetails = new UserGameDetail { Status = Status.Completed };
                Map.OnGameComplete();
            }
            Games++;
            game.RunUntil(() => !ResourceManager.pLevelLoading, "the next scene");
        }
    }

    private void Answer(HeadlessGame game)
    {
        game.Run(GamePlayer.Pause);
        if (mThinks && Clock.Game < (mQuietUntil = Speech.pIsSpeaking ? Clock.Game + ThinkingTime : mQuietUntil))
            return;
        // Play again after a lost game.
        var again = Stage
            .FindAll<UIGenericDB>()
            .Find(box => box._BtnYes is { pInteractableInHierarchy: true, Owner.IsActive: true })
            ?._BtnYes!.Owner;
        if ((again ?? GamePlayer.FindWayOn()) is { } button)
            game.Tap(Finger.Place(button));
        else if (!mPlayers.TryGetValue(Stage.Scene.Name, out var answer))
            TapArrow(game);
        else if ((mAnswers + 1) % Mistake == 0 && answer(game, false) || answer(game, true))
        {
            mAnswers = mAnswers + 1;
            mQuietUntil = Clock.Game + ThinkingTime;
        }
    }

    /// <summary>Taps the green arrow, which leads on in games that ask nothing.</summary>
    private static void TapArrow(HeadlessGame game)
    {
        if (
            Stage
                .FindAll<UIButton>()
                .Find(button =>
                    button.Name is "BtnNext" or "XsBtnNext"
                    && button.pInteractableInHierarchy
                    && button.pVisibleInHierarchy
                ) is
            { } arrow
        )
            game.Tap(Finger.Place(arrow.Owner));
    }
}
