namespace Zidaz.Tests;

using System.Reflection;
using DEZidaz;
using DEZidaz.Content;
using DEZidaz.Currency;
using Zidaz.Services;

/// <summary>Behavior of a simulated child.</summary>
public enum Play
{
    Right,
    Wrong,

    /// <summary>Walks away until the game rests, and answers correctly after that.</summary>
    AfterARest,

    /// <summary>Taps all over the screen for some minutes, with music and sound effects switched off.</summary>
    Wildly,

    /// <summary>Never drags, but taps everything four times, alternating between a few wrong answers and a few right ones.</summary>
    Impatiently,

    /// <summary>Answers correctly while no voice-over can play.</summary>
    WithoutVoice,

    /// <summary>Answers correctly, but the home server stops after the first answer.</summary>
    WithoutServer,
}

/// <summary>Outcome of a game, from best to worst. Children who answer must get one of the first two.</summary>
public enum End
{
    Rewarded,

    /// <summary>Reached the reward, but with mistakes.</summary>
    Helped,
    Lost,

    /// <summary>Ended without a reward.</summary>
    Left,
}

/// <summary>
/// Plays a mini-game automatically, and fails the test if it never ends. A test passes the scene and a function that finds a possible
/// answer: <c>GamePlayer.Play(way, "PopUp", right => Stage.FindAll&lt;AnswerBox&gt;().Find(box => … == right)?._AnswerArea.Owner);</c>
/// </summary>
internal static class GamePlayer
{
    /// <summary>Longest time for one game, in seconds of game time.</summary>
    private const int Longest = 900;

    // Duration of the random tapping, in seconds of game time.
    private const int Wild = 300;

    /// <summary>Pause between two taps, in seconds.</summary>
    public const float Pause = .4f;

    /// <summary>After this many attempts to find a wrong answer, the simulated child gives a right one instead.</summary>
    private const int Patience = 10;

    private const int Taps = 4;

    // Number of answers after which an impatient child changes between wrong and right.
    private const int Turn = 3;

    // Collects the answer functions of the games while FindAll runs; null otherwise.
    private static Dictionary<string, Func<HeadlessGame, bool, bool>>? mFound;

    /// <summary>Plays a game whose manager finds possible answers itself.</summary>
    public static void Play(Play way, string scene, Grade grade = Grade.Preschool, bool hasReward = true) =>
        Play(
            way,
            scene,
            isRight => Stage.FindFirst<ZVQMiniGames.MiniGameManager>()?.FindMove(isRight),
            grade,
            hasReward
        );

    /// <param name="find">Returns the object to tap for a right or a wrong answer, or null while there is none.</param>
    public static void Play(Play way, string scene, Func<bool, SceneObject?> find, Grade grade = Grade.Preschool) =>
        Play(way, scene, isRight => find(isRight) is { } what ? (what, null) : null, grade);

    /// <param name="find">
    /// Returns the object to drag for a right or a wrong answer, and its target. Without a target, the object is tapped.
    /// </param>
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

    /// <param name="answer">Gives a right or a wrong answer. Returns false while no answer is possible.</param>
    /// <param name="lesson">The game's ID in the curriculum, for scenes that don't work without it.</param>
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
        var isAway = way == Tests.Play.AfterARest;
        var isRewarded = false;
        var payout = 0;
        var isLost = false;
        (UserAnswer? Report, UserQuestionResponse? Set) played = default;
        while (Stage.Scene.Name == scene && Clock.Game < end)
        {
            game.Run(Pause);
            if (Stage.FindFirst<OrvaloContentManager>() is { pQuestionResponse: { } set } content)
                played = (content.pUserAnswer, set);
            var manager = Stage.FindFirst<ZVQMiniGames.MiniGameManager>();
            if (Stage.FindFirst<UIRewardsDBZVQ>() is { pVisible: true } reward)
            {
                isRewarded = true;
                payout = ItemCatalogue
                    .Of(BareServer.OptionsFor(""))
                    .PayoutOf(
                        reward._UnlockedModuleName.Length > 0 ? reward._UnlockedModuleName : scene,
                        manager == null ? 1 : manager.GetScore(),
                        isFirst: true
                    );
            }
            mistakes = manager == null ? mistakes : manager.mMistakes.pTotal;
            isLost |=
                manager != null
                && Stage
                    .FindAll<UIGenericDB>()
                    .Exists(box => box._TxtDialog?.pText == manager._GameOverText.GetLocalizedString());
            if (isAway && Clock.Scale > 0)
                continue;
            isAway = false;
            if (way == Tests.Play.Wildly && Clock.Game < end - Longest + Wild && taps++ % 8 != 0)
                game.Tap(new Vector2(Chance.Range(140f, 1270f), Chance.Range(10f, 710f)));
            else if (FindWayOn() is { } button)
                game.Tap(Finger.Place(button));
            else if (Answer() && ++taps == 1 && way == Tests.Play.WithoutServer)
                game.StopServer();
            // Checked right after the tap, while its sound effect would still be playing.
            if (way == Tests.Play.Wildly)
                Assert.That(FindNoise(), Is.Empty, $"{scene}: only the voice is heard");
        }
        if (way == Tests.Play.WithoutServer)
            game.RestartServer();
        var name = $"{scene}, played {way}";
        var ended =
            isLost ? End.Lost
            : !isRewarded ? End.Left
            : mistakes > 0 ? End.Helped
            : End.Rewarded;
        // From first grade on, a child can lose a game.
        if (
            hasReward
            && way is not (Tests.Play.Wildly or Tests.Play.WithoutServer)
            && !(ended == End.Lost && grade >= Grade.First)
        )
            Assert.That(ended, Is.LessThan(way == Tests.Play.Right ? End.Helped : End.Lost), name);
        if (isRewarded && way is not (Tests.Play.Wildly or Tests.Play.WithoutServer))
        {
            game.RunUntil(() => Money.pGameCurrency >= payout, $"the coins of {name}");
            game.Run(.5f);
            Assert.That(Money.pGameCurrency, Is.EqualTo(payout), $"the coins of {name}");
        }
        game.Witness.Judge();
        Assert.That(game.Witness.Faults, Is.Empty, $"what {name} teaches");
        if (played.Set is { } asked && FindMistakes(asked, played.Report!) is { } told)
        {
            if (way == Tests.Play.Right)
                Assert.That(told, Is.Empty, $"mistakes that the server hears of: {name}");
            else if (way == Tests.Play.Wrong && mistakes > 0)
                Assert.That(told, Is.Not.Empty, $"mistakes that the server hears of: {name}");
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

    /// <summary>
    /// Returns the reported answers that are empty or wrong for their question, or null if the questions have no right answers.
    /// </summary>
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

    /// <summary>Returns the sounds that can be heard, apart from voice-over and songs.</summary>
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

    /// <summary>
    /// Collects the answer functions of all games by scene. Calls their "AlwaysEnds" tests, which only register the function while this
    /// runs.
    /// </summary>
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

    /// <summary>Returns the button that leads on: in a dialog, on the reward screen, or out of the shop that opens before a game.</summary>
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
