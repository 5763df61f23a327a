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

    /// <summary>It taps all over the screen, with music and sounds switched off.</summary>
    Wildly,

    /// <summary>The right answers, but nothing can speak.</summary>
    WithoutVoice,

    /// <summary>The right answers, but the home server goes away in the middle.</summary>
    WithoutServer,
}

/// <summary>
/// Plays a mini-game to its end, which always has to come. A test gives the scene and says what can be answered now:
/// <c>GamePlayer.Play(way, "PopUp", right => Stage.FindAll&lt;AnswerBox&gt;().Find(box => … == right)?._AnswerArea.Owner);</c>
/// </summary>
internal static class GamePlayer
{
    /// <summary>Seconds of the game.</summary>
    private const int Longest = 600;

    /// <summary>The finger's pause between two taps.</summary>
    public const float Pause = .4f;

    private static Dictionary<string, Func<HeadlessGame, bool, bool>>? mFound;

    /// <summary>A game that knows itself what could be done now.</summary>
    public static void Play(Play way, string scene, Grade grade = Grade.Preschool) => Play(way, scene, isRight => Stage.FindFirst<ZVQMiniGames.QuestionGame>()?.FindMove(isRight), grade);

    /// <param name="find">What to tap for a right or a wrong answer; null while there is none.</param>
    public static void Play(Play way, string scene, Func<bool, SceneObject?> find, Grade grade = Grade.Preschool) =>
        Play(way, scene, isRight => find(isRight) is { } what ? (what, null) : null, grade);

    /// <param name="find">What to drag for a right or a wrong answer, and where; without a place it is tapped.</param>
    public static void Play(Play way, string scene, Func<bool, (SceneObject What, SceneObject? Where)?> find, Grade grade = Grade.Preschool, bool hasReward = true) => Play(way, scene, (game, isRight) =>
    {
        if (find(isRight) is not { } move) return false;
        if (move.Where is { } place) game.Drag(Finger.Place(move.What), Finger.Place(place));
        else game.Tap(Finger.Place(move.What));
        return true;
    }, grade, hasReward);

    /// <param name="answer">Answers right or wrong; false while nothing can be answered.</param>
    /// <param name="lesson">The game's place in the curriculum, for a scene that is no game without it.</param>
    public static void Play(Play way, string scene, Func<HeadlessGame, bool, bool> answer, Grade grade = Grade.Preschool, bool hasReward = true, string? lesson = null)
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
        if (way == Tests.Play.WithoutVoice) StageObject.Destroy(SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.Owner);
        if (way == Tests.Play.Wildly) SoundChannel.pTurnOffMusicGroup = SoundChannel.pTurnOffSoundGroup = true;
        var (end, taps, isRewarded) = (Clock.Game + Longest, 0, false);
        (UserAnswer? Report, UserQuestionResponse? Set) played = default;
        while (Stage.Scene.Name == scene && Clock.Game < end)
        {
            game.Run(Pause);
            if (Stage.FindFirst<OrvaloContentManager>() is { pQuestionResponse: { } set } content) played = (content.pUserAnswer, set);
            isRewarded |= Stage.FindFirst<UIRewardsDBZVQ>() is { pVisible: true };
            if (way == Tests.Play.NotAtAll) continue;
            if (way == Tests.Play.Wildly && taps++ % 8 != 0) game.Tap(new Vector2(Chance.Range(140f, 1270f), Chance.Range(10f, 710f)));
            else if (FindWayOn() is { } button) game.Tap(Finger.Place(button));
            else if (answer(game, way != Tests.Play.Wrong) && ++taps == 1 && way == Tests.Play.WithoutServer) game.StopServer();
            // While the tap's own sound would be heard.
            if (way == Tests.Play.Wildly) Assert.That(FindNoise(), Is.Empty, "only the voice is heard");
        }
        if (way == Tests.Play.WithoutServer) game.RestartServer();
        if (hasReward && way is (Tests.Play.Right or Tests.Play.WithoutVoice)) Assert.That(isRewarded);
        if (way == Tests.Play.Right && played.Set is { } asked) Assert.That(FindMistakes(asked, played.Report!), Is.Empty, "what the server is told of who makes no mistake");
        if (Stage.Scene.Name != scene) return;
        Shots.Save($"stuck-{scene}-{way}");
        Assert.Fail($"{scene} never ends: artifacts/shots/stuck-{scene}-{way}.png");
    }

    /// <summary>Answers that were reported for a question to which they don't belong, and questions without a right one.</summary>
    private static List<string> FindMistakes(UserQuestionResponse set, UserAnswer report)
    {
        var right = (set.Rounds ?? []).SelectMany(round => round.Questions ?? []).ToDictionary(question => question.Id!, question => (question.Answers ?? []).Where(answer => answer.IsCorrectAnswer).Select(answer => answer.Id).ToHashSet());
        if (right.Values.All(answers => answers.Count == 0)) return [];
        var told = report.UserQuestionAnswers.ConvertAll(answer => (Id: answer.QuestionID!, Chosen: answer.AnswerAttempts.SelectMany(attempt => attempt.Answers ?? []).Select(detail => detail.AnswerID).OfType<string>().ToArray()));
        return told.Count == 0 ? ["nothing"] : [.. told.Where(question => question.Chosen.Length == 0 || !right[question.Id].IsSupersetOf(question.Chosen)).Select(question => $"{question.Id}: {string.Join(' ', question.Chosen)}")];
    }

    private static IEnumerable<string> FindNoise() => from source in Stage.FindAll<SoundSource>()
                                                      where source is { IsPlaying: true, Mute: false, Volume: > 0 }
                                                      where !File.Exists(Path.Combine(ContentFolder.FindProject()!, $"content/voices/{Path.GetFileNameWithoutExtension(source.Clip!.Name)}.ogg"))
                                                      select $"{source.Name}: {source.Clip!.Name}";

    /// <summary>How each game is answered, by its scene: what the games' own tests of "AlwaysEnds" say.</summary>
    public static Dictionary<string, Func<HeadlessGame, bool, bool>> FindAll()
    {
        var found = mFound = [];
        var programs = Directory.GetFiles(AppContext.BaseDirectory, "Zidaz.Tests.*.dll").Select(file => Assembly.Load(Path.GetFileNameWithoutExtension(file)));
        foreach (var type in programs.SelectMany(program => program.GetTypes()))
            if (type.GetMethod("AlwaysEnds", [typeof(Play)]) is { } test) test.Invoke(Activator.CreateInstance(type), [Tests.Play.Right]);
        mFound = null;
        return found;
    }

    /// <summary>A button of a dialog or of the reward, or out of the shop, which opens before a game.</summary>
    public static SceneObject? FindWayOn()
    {
        var shops = Stage.FindAll<UI>().Where(screen => screen is DEZidaz.Store.UIStore or DEZidaz.Store.UIStorePreview).OrderBy(screen => screen != UI._GlobalExclusiveUI);
        UIWidget?[] buttons = [.. shops.Select(screen => screen._BackButton), .. Stage.FindAll<UIRewardsDBZVQ>().Select(reward => reward._BtnNext), .. Stage.FindAll<UIGenericDB>().SelectMany(box => new[] { box._BtnOK, box._BtnNo, box._BtnClose })];
        return Array.Find(buttons, button => button != null && button.pInteractableInHierarchy && button.Owner.IsActive)?.Owner;
    }
}
