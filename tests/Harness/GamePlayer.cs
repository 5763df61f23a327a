namespace Zidaz.Tests;

using System.Reflection;
using DEZidaz;
using DEZidaz.Content;

/// <summary>How a child may play.</summary>
public enum Play
{
    Right,
    Wrong,

    /// <summary>It has gone away.</summary>
    NotAtAll,

    /// <summary>It taps all over the screen for some minutes, with music and sounds switched off.</summary>
    Wildly,

    /// <summary>It never drags, and taps everything four times, by turns some wrong things and some right ones.</summary>
    Impatiently,

    /// <summary>The right answers, but nothing can speak.</summary>
    WithoutVoice,

    /// <summary>The right answers, but the home server goes away in the middle.</summary>
    WithoutServer,
}

/// <summary>How a game comes to its end. The last two let a child down.</summary>
public enum End
{
    Rewarded,

    /// <summary>With mistakes, but to the reward.</summary>
    Helped,
    Lost,

    /// <summary>The game gave up waiting.</summary>
    LeftAlone,
}

/// <summary>
/// Plays a mini-game to its end, which always has to come. A test gives the scene and says what can be answered now:
/// <c>GamePlayer.Play(way, "PopUp", right => Stage.FindAll&lt;AnswerBox&gt;().Find(box => … == right)?._AnswerArea.Owner);</c>
/// </summary>
internal static class GamePlayer
{
    /// <summary>Seconds of the game.</summary>
    private const int Longest = 900;
    private const int Wild = 300;

    /// <summary>The finger's pause between two taps.</summary>
    public const float Pause = .4f;

    /// <summary>So often nothing wrong was left to do; then even who wants to be wrong does what is right.</summary>
    private const int Patience = 10;

    private const int Taps = 4;
    private const int Turn = 3;

    private static Dictionary<string, Func<HeadlessGame, bool, bool>>? mFound;

    /// <summary>A game that knows itself what could be done now.</summary>
    public static void Play(Play way, string scene, Grade grade = Grade.Preschool, bool hasReward = true) =>
        Play(
            way,
            scene,
            isRight => Stage.FindFirst<ZVQMiniGames.MiniGameManager>()?.FindMove(isRight),
            grade,
            hasReward
        );

    /// <param name="find">What to tap for a right or a wrong answer; null while there is none.</param>
    public static void Play(Play way, string scene, Func<bool, SceneObject?> find, Grade grade = Grade.Preschool) =>
        Play(way, scene, isRight => find(isRight) is { } what ? (what, null) : null, grade);

    /// <param name="find">What to drag for a right or a wrong answer, and where; without a place it is tapped.</param>
    public static void Play(
        Play way,
        string scene,
        Func<bool, (SceneObject What, SceneObject? Where)?> find,
        Grade grade = Grade.Preschool,
        bool hasReward = true
    ) =>
        Play(
            way,
            scene,
            (game, isRight) =>
            {
                if (find(isRight) is not { } move)
                    return false;
                if (way == Tests.Play.Impatiently)
                    TapOften(game, move.What, move.Where);
                else if (move.Where is { } place)
                    game.Drag(Finger.Place(move.What), Finger.Place(place));
                else
                    game.Tap(Finger.Place(move.What));
                return true;
            },
            grade,
            hasReward
        );

    /// <param name="answer">Answers right or wrong; false while nothing can be answered.</param>
    /// <param name="lesson">The game's place in the curriculum, for a scene that is no game without it.</param>
    public static void Play(
        Play way,
        string scene,
        Func<HeadlessGame, bool, bool> answer,
        Grade grade = Grade.Preschool,
        bool hasReward = true,
        string? lesson = null
    )
    {
        if (mFound != null)
        {
            mFound[scene] = answer;
            return;
        }
        using var game = HeadlessGame.Start(lesson == null ? scene : "MainMenuZVQ", grade: grade);
        if (lesson != null)
        {
            OrvaloContentManager.pSelectedGameID = lesson;
            ResourceManager.LoadLevel(scene);
            game.RunUntil(() => Stage.Scene.Name == scene, scene);
        }
        Chance.Seed(1);
        game.Witness.IsAway = way is not (Tests.Play.Right or Tests.Play.Wrong);
        if (way == Tests.Play.WithoutVoice)
            StageObject.Destroy(SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.Owner);
        if (way == Tests.Play.Wildly)
            SoundChannel.pTurnOffMusicGroup = SoundChannel.pTurnOffSoundGroup = true;
        var end = Clock.Game + Longest;
        var taps = 0;
        var idle = 0;
        var mistakes = 0;
        var isRewarded = false;
        var isLost = false;
        (UserAnswer? Report, UserQuestionResponse? Set) played = default;
        while (Stage.Scene.Name == scene && Clock.Game < end)
        {
            game.Run(Pause);
            if (Stage.FindFirst<OrvaloContentManager>() is { pQuestionResponse: { } set } content)
                played = (content.pUserAnswer, set);
            isRewarded |= Stage.FindFirst<UIRewardsDBZVQ>() is { pVisible: true };
            var manager = Stage.FindFirst<ZVQMiniGames.MiniGameManager>();
            mistakes = manager == null ? mistakes : manager.mMistakes.pTotal;
            isLost |=
                manager != null
                && Stage
                    .FindAll<UIGenericDB>()
                    .Exists(box => box._TxtDialog?.pText == manager._GameOverText.GetLocalizedString());
            if (way == Tests.Play.NotAtAll)
                continue;
            if (way == Tests.Play.Wildly && Clock.Game < end - Longest + Wild && taps++ % 8 != 0)
                game.Tap(new Vector2(Chance.Range(140f, 1270f), Chance.Range(10f, 710f)));
            else if (FindWayOn() is { } button)
                game.Tap(Finger.Place(button));
            else if (Answer() && ++taps == 1 && way == Tests.Play.WithoutServer)
                game.StopServer();
            // While the tap's own sound would be heard.
            if (way == Tests.Play.Wildly)
                Assert.That(FindNoise(), Is.Empty, "only the voice is heard");
        }
        if (way == Tests.Play.WithoutServer)
            game.RestartServer();
        var ended =
            isLost ? End.Lost
            : !isRewarded ? End.LeftAlone
            : mistakes > 0 ? End.Helped
            : End.Rewarded;
        // At school a child may lose.
        if (
            hasReward
            && way is not (Tests.Play.NotAtAll or Tests.Play.Wildly or Tests.Play.WithoutServer)
            && !(ended == End.Lost && grade >= Grade.First)
        )
            Assert.That(ended, Is.LessThan(way == Tests.Play.Right ? End.Helped : End.Lost));
        game.Witness.Judge();
        Assert.That(game.Witness.Faults, Is.Empty, "what it teaches");
        if (played.Set is { } asked && FindMistakes(asked, played.Report!) is { } told)
        {
            if (way == Tests.Play.Right)
                Assert.That(told, Is.Empty, "what the server is told of who makes no mistake");
            else if (way == Tests.Play.Wrong && mistakes > 0)
                Assert.That(told, Is.Not.Empty, "what the server is told of who makes many");
        }
        if (Stage.Scene.Name != scene)
            return;
        Shots.Save($"stuck-{scene}-{way}");
        Assert.Fail($"{scene} never ends: artifacts/shots/stuck-{scene}-{way}.png");

        bool Answer()
        {
            var isRight = way == Tests.Play.Impatiently ? taps / Turn % 2 == 1 : way != Tests.Play.Wrong;
            if (answer(game, isRight))
            {
                idle = 0;
                return true;
            }
            return !isRight && ++idle > Patience && answer(game, true);
        }
    }

    private static void TapOften(HeadlessGame game, SceneObject what, SceneObject? where)
    {
        var thing = Finger.Place(what);
        var place = where == null ? default : Finger.Place(where);
        for (var tap = 0; tap < Taps; tap++)
            game.Tap(thing);
        if (where != null)
            game.Tap(place);
    }

    /// <summary>Answers that were reported for a question to which they don't belong, and questions without a right one. Null where nothing can be wrong.</summary>
    private static List<string>? FindMistakes(UserQuestionResponse set, UserAnswer report)
    {
        var right = (set.Rounds ?? [])
            .SelectMany(round => round.Questions ?? [])
            .ToDictionary(
                question => question.Id!,
                question =>
                    (question.Answers ?? [])
                        .Where(answer => answer.IsCorrectAnswer)
                        .Select(answer => answer.Id)
                        .ToHashSet()
            );
        if (right.Values.All(answers => answers.Count == 0))
            return null;
        var told = report.UserQuestionAnswers.ConvertAll(answer =>
            (
                Id: answer.QuestionID!,
                Chosen: answer
                    .AnswerAttempts.SelectMany(attempt => attempt.Answers ?? [])
                    .Select(detail => detail.AnswerID)
                    .OfType<string>()
                    .ToArray()
            )
        );
        return told.Count == 0
            ? ["nothing"]
            :
            [
                .. told.Where(question =>
                        question.Chosen.Length == 0 || !right[question.Id].IsSupersetOf(question.Chosen)
                    )
                    .Select(question => $"{question.Id}: {string.Join(' ', question.Chosen)}"),
            ];
    }

    private static IEnumerable<string> FindNoise() =>
        from source in Stage.FindAll<SoundSource>()
        where source is { IsPlaying: true, Mute: false, Volume: > 0 }
        where
            !Array.Exists(["voices", "songs"], sung =>
                File.Exists(
                    Path.Combine(
                        ContentFolder.FindProject()!,
                        $"content/{sung}/{Path.GetFileNameWithoutExtension(source.Clip!.Name)}.ogg"
                    )
                )
            )
        select $"{source.Name}: {source.Clip!.Name}";

    /// <summary>How each game is answered, by its scene: what the games' own tests of "AlwaysEnds" say.</summary>
    public static Dictionary<string, Func<HeadlessGame, bool, bool>> FindAll()
    {
        var found = mFound = [];
        var programs = Directory
            .GetFiles(AppContext.BaseDirectory, "Zidaz.Tests.*.dll")
            .Select(file => Assembly.Load(Path.GetFileNameWithoutExtension(file)));
        foreach (var type in programs.SelectMany(program => program.GetTypes()))
            if (type.GetMethod("AlwaysEnds", [typeof(Play)]) is { } test)
                test.Invoke(Activator.CreateInstance(type), [Tests.Play.Right]);
        mFound = null;
        return found;
    }

    /// <summary>A button of a dialog or of the reward, or out of the shop, which opens before a game.</summary>
    public static SceneObject? FindWayOn()
    {
        var shops = Stage
            .FindAll<UI>()
            .Where(screen => screen is DEZidaz.Store.UIStore or DEZidaz.Store.UIStorePreview)
            .OrderBy(screen => screen != UI._GlobalExclusiveUI);
        UIWidget?[] buttons =
        [
            .. shops.Select(screen => screen._BackButton),
            .. Stage.FindAll<UIRewardsDBZVQ>().Select(reward => reward._BtnNext),
            .. Stage.FindAll<UIGenericDB>().SelectMany(box => new[] { box._BtnOK, box._BtnNo, box._BtnClose }),
        ];
        return Array
            .Find(buttons, button => button != null && button.pInteractableInHierarchy && button.Owner.IsActive)
            ?.Owner;
    }
}
