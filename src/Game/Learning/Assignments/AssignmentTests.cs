/*
 * Checks how assignments progress, first on a bare UserAssignment and then by driving a headless
 * game through taps, scenes and a server that can be stopped. Most game tests follow one path:
 * Give creates lessons for the current child, Enter opens the list of lessons, Await waits for a
 * certain game and Play gets through it. Tests that restart the program pass the same folder to
 * each start, so that what was saved in one session is found in the next. Results are read from
 * the screen, from the assigned table or from game state.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using DEZidaz.Currency;
using ZVQMiniGames;

/// <summary>Tests of assignments (lessons given by parents) from the child's side.</summary>
public class AssignmentTests
{
    /// <summary>
    /// Works without a running game. Game A is in two lessons and the middle lesson has no games,
    /// which covers shared games and empty lessons at once.
    /// </summary>
    [Test]
    public void GamesLeadToOneAnotherAndToTheEnd()
    {
        // There are four places for games: A, B, C and A again. Finishing A fills two of them,
        // which gives 50 percent; B makes it 75 and C 100. The empty lesson does not lower the
        // result.
        var assignment = new UserAssignment
        {
            Id = "a",
            mLessonsStatus = [Lesson("A", "B"), new LessonStatus(), Lesson("C", "A")],
        };
        (string Game, bool IsDone, float Percent, string Next)[] steps =
        [
            ("A", true, 50, "B"),
            ("B", true, 75, "C"),
            ("B", false, 50, "B"),
            ("B", true, 75, "C"),
            ("C", true, 100, ""),
        ];
        // The order matters, as each step builds on the one before: the third takes back B, so
        // progress falls to 50 and B is offered again.
        foreach (var (game, isDone, percent, next) in steps)
        {
            assignment.UpdateGameStatus(game, isDone);
            using (Assert.EnterMultipleScope())
            {
                Assert.That(assignment.pProgressPercentage, Is.EqualTo(percent));
                Assert.That(assignment.pNextGamePlayId, Is.EqualTo(next));
                // Only the last step has no next game, so completion is expected there and nowhere
                // earlier.
                Assert.That(assignment.pIsCompleted, Is.EqualTo(next == ""));
                // Holds at 100 percent too: a completed assignment still counts as in progress
                // here.
                Assert.That(assignment.pIsInprogress);
            }
        }
        Assert.That(assignment.CompletedDate, Is.Not.Null);

        // A game that the child quits comes after the others.
        assignment = new UserAssignment { mLessonsStatus = [Lesson("A", "B", "C")] };
        // Picks A as the first game, so the first postponement leads to B.
        assignment.UpdateNextGameToPlay();
        List<string> offered = [];
        for (var i = 0; i < 4; i++)
        {
            assignment.PostponeGame();
            offered.Add(assignment.pNextGamePlayId);
        }
        // Postponing goes round: after C comes A again, since none of the games is done.
        Assert.That(offered, Is.EqualTo(new[] { "B", "C", "A", "B" }));
        // Postponing alone neither starts nor completes the assignment.
        Assert.That(assignment.pIsInprogress || assignment.pIsCompleted, Is.False);

        var unknown = new UserAssignment { mLessonsStatus = [new LessonStatus()] };
        unknown.UpdateNextGameToPlay();
        Assert.That(unknown.pIsCompleted, Is.False, "without games nothing is done");
        Assert.That(unknown.pNextGamePlayId, Is.Empty);

        static LessonStatus Lesson(params string[] games) =>
            new() { GameStatuses = [.. games.Select(game => new GameStatus { GameId = game })] };
    }

    /// <summary>
    /// The child quits the first game and plays the second; the program is closed during the third. Only the second one counts, so the
    /// other three are played later.
    /// </summary>
    [Test]
    public void AChildIsLedThroughItsLessonAndTheMapStaysAsItWas()
    {
        // Shared by the three sessions below, so progress must survive each restart.
        var folder = Directory.CreateTempSubdirectory("assigned").FullName;
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder))
        {
            Give(game, "P.CN.1", "P.WD.1");
            Enter(game);
            Shots.Save("assignments");
            Assert.That(Names(), Is.EqualTo(new[] { "Count to three", "Animals, food and toys" }));
            game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>("assignment-here")), "the invitation");
            Assert.That(Stage.Find("Hand"), Is.Null, "no hand points elsewhere");
            Assert.That(Stage.Find("BtnPlayLesson/Pointer"), Is.Not.Null, "a hand points at the lesson");
            Stage.FindFirst<VillageManager>()!._InviteAfter = 3;
            game.Tap(new Vector2(640, 690));
            Assert.That(Stage.Find("BtnPlayLesson/Pointer"), Is.Null);
            game.RunUntil(() => Stage.Find("BtnPlayLesson/Pointer") != null, "the hand again");
            var games = new[] { "P-1-4-1", "P-1-4-2", "P-1-4-3" };
            // Stopped before the tap, so that starting the lesson fails and the spoken notice is
            // heard.
            game.StopServer();
            game.Tap("BtnPlayLesson");
            game.RunUntil(
                () => Speech.IsSaying(Library.Load<SoundClip>("assignment-missing")),
                "without a server the child stays here"
            );
            game.RestartServer();
            game.Run(12);
            // The notice is an exclusive window, so the button is tapped only after it has gone.
            game.RunUntil(() => UI._GlobalExclusiveUI == null, "the end of the notice");
            game.Tap("BtnPlayLesson");
            Await(game, games[0]);
            // Leaves without a result, so the first game stays open and the second one is offered
            // next.
            Stage.FindFirst<MiniGameManager>()!.OnExit();
            game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the village");
            // Two lessons were given, but only the one that was entered may have a start.
            Assert.That(Count(game, "started IS NOT NULL"), Is.EqualTo(1), "parents see that it has begun");
            Enter(game);
            game.Tap("BtnPlayLesson");
            Await(game, games[1]);
            Play(game);
            // The third game is only awaited, not played: the end of the block closes the program
            // in the middle of it.
            Await(game, games[2]);
            Assert.That(
                UserProductMap.pProductMapData!.All().Where(node => node.UserGameDetails != null),
                Is.Empty,
                "the map knows of nothing"
            );
        }
        // The program was closed in the middle of the lesson.
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder))
        {
            Enter(game);
            game.Tap("BtnPlayLesson");
            // Only P-1-4-2 was finished before. The game that was quit comes first, then the
            // interrupted one, then the one not yet seen.
            foreach (var last in new[] { "P-1-4-1", "P-1-4-3", "P-1-4-4" })
            {
                Await(game, last);
                game.Run(1);
                // Wins at once; Play then only has to get from the result to the next game.
                Stage.FindFirst<MiniGameManager>()!.SetResult(true);
                Play(game);
            }
            game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the village after the last game");
            Enter(game);
            // The finished lesson has left the list, and the other one is untouched.
            Assert.That(Names(), Is.EqualTo(new[] { "Animals, food and toys" }));
        }
        // A third start shows that the completion was saved and not just held in memory.
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder))
        {
            Enter(game);
            string[]? done = null;
            AssignmentHandler
                .GetUserAssignmentsInfo(LoginManager.pChildID)!
                .pRecentCompletedAssignments.GetIDs(ids => done = ids);
            // The ids arrive through a callback, so the game has to run until it has been called.
            game.RunUntil(() => done != null, "what its parents are told");
            Assert.That(done, Has.Length.EqualTo(1));
        }
    }

    /// <summary>On the map, the second lesson is just one game in the first one.</summary>
    [Test]
    public void EachLessonSaysItsOwnName()
    {
        // The cards are told apart by the sound they play on roll-over: the first must have a
        // lesson's name, the second a game's.
        using var game = HeadlessGame.Start("MainMenuZVQ");
        Give(game, "P.CN.2", "P.CN.6");
        Enter(game);
        Assert.That(
            Stage
                .FindFirst<UIActiveUserAssignments>()!
                .m_AssignmentsMenu.pChildWidgets.Select(card => ((UrlItemData)card.pData!).pRollOverVO?.Name),
            Is.EqualTo(new[] { "lesson-p-cn-2.ogg", "game-name-quiz.ogg" })
        );
    }

    /// <summary>
    /// After each win nobody taps, and the game returns to the village by itself. That the second
    /// round starts with P-1-4-2 shows that the first win was kept.
    /// </summary>
    [Test]
    public void WhoIsCalledAwayAtTheRewardNeedntWinAgain()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        Give(game, "P.CN.1");
        foreach (var next in new[] { "P-1-4-1", "P-1-4-2" })
        {
            Enter(game);
            game.Tap("BtnPlayLesson");
            Await(game, next);
            game.Run(1);
            Stage.FindFirst<MiniGameManager>()!.SetResult(true);
            // Lets the usual time of absence pass right after the win, without going on to the
            // next game.
            game.Run(Absence.Usual);
            game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the village, since nobody goes on");
        }
    }

    [Test]
    public void DevelopersFinishAndDeleteThem()
    {
        // The commands work in the background, so each one is followed by a wait for its effect on
        // the table or on the file.
        using var game = HeadlessGame.Start("MainMenuZVQ");
        Give(game, "P.CN.1", "P.WD.1");
        ZVConsole.Execute("assignments completeassignment 1");
        game.RunUntil(() => Count(game, "done IS NOT NULL") == 1, "a finished lesson");
        Device.Facts = Device.Facts with { IsMobile = false };
        ZVConsole.Execute("Assignments GenerateReport");
        game.RunUntil(() => Files.Exists("/data/SkillReport.JSON"), "the report");
        Assert.That(
            Files.ReadText("/data/SkillReport.JSON"),
            Does.Contain("\"SkillID\": \"P.CN.5\"").And.Contain("\"P-1-4-2\"")
        );
        // The finished lesson keeps its row, so the two given lessons are still counted; anything
        // beyond them must be gone before the list is emptied.
        game.RunUntil(() => Count(game) == 2, "only what was there before");
        ZVConsole.Execute("Assignments DeleteAllAssignments");
        game.RunUntil(() => Count(game) == 0, "an empty list");
    }

    /// <summary>
    /// Runs once for each value. The coins must be the same whether the reward was seen or the
    /// program was closed right after the win.
    /// </summary>
    [Test]
    public void AGamePaysDouble([Values] bool isClosedBeforeTheReward)
    {
        var folder = Directory.CreateTempSubdirectory("assigned").FullName;
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder))
        {
            Give(game, "P.CN.1");
            Enter(game);
            game.Tap("BtnPlayLesson");
            Await(game, "P-1-4-1");
            game.Run(1);
            Stage.FindFirst<MiniGameManager>()!.SetResult(true);
            // If skipped, the win is recorded but the session ends before the child goes on, so
            // the next start has to show the coins.
            if (!isClosedBeforeTheReward)
                Play(game);
        }
        using var next = HeadlessGame.Start("MainMenuZVQ", folder);
        // Waits for any coins first, then checks the exact sum: 20 means that the reward was
        // neither lost nor paid twice.
        next.RunUntil(() => Money.pGameCurrency > 0, "the coins");
        Assert.That(Money.pGameCurrency, Is.EqualTo(20));
    }

    /// <summary>
    /// Without a condition the query ends in "WHERE 1", which is true for each row, so all
    /// assignments are counted.
    /// </summary>
    private static int Count(HeadlessGame game, string which = "1") =>
        game.Ask(database => database.Value<int>("SELECT COUNT(*) FROM assigned WHERE " + which));

    /// <summary>
    /// Gives the names in the order of the cards. Needs the list on screen, so Enter must come
    /// first.
    /// </summary>
    private static string[] Names() =>
        [.. Stage.FindFirst<UIActiveUserAssignments>()!.m_AssignmentsMenu.pChildWidgets.Select(item => item.Name)];

    /// <summary>
    /// Waits for the child's id, since lessons can't be given before a child is known, and returns
    /// only after the server has answered with success.
    /// </summary>
    private static void Give(HeadlessGame game, params string[] lessons)
    {
        BulkAssignmentResponse? given = null;
        game.RunUntil(() => LoginManager.pChildID.Length > 0, "the child");
        AssignmentHandler.CreateAssignment(LoginManager.pChildID, [.. lessons], answer => given = answer);
        game.RunUntil(() => given != null, "the lessons");
        Assert.That(given!.Success);
    }

    /// <summary>
    /// Can be called again after each return to the village: the template is copied only if no
    /// manager is there yet.
    /// </summary>
    private static void Enter(HeadlessGame game)
    {
        if (Stage.FindFirst<AssignmentsProgressManager>() == null)
            Library.Load<Template>("PfAssignments")!.Copy();
        // The list may exist before it can be used, so this also waits until it is visible and the
        // loading screen is gone.
        game.RunUntil(
            () =>
                Stage.FindFirst<UIActiveUserAssignments>() is { pVisible: true }
                && !ResourceManager.pLevelLoadingScreen,
            "the lessons from home"
        );
        game.Run(1);
    }

    /// <summary>
    /// Plays until another game, or none, is selected. A button that leads on is preferred to a
    /// move in the game, so results and rewards are passed as soon as they allow it.
    /// </summary>
    private static void Play(HeadlessGame game)
    {
        var id = OrvaloContentManager.pSelectedGameID;
        while (OrvaloContentManager.pSelectedGameID == id)
        {
            game.Run(GamePlayer.Pause);
            if (GamePlayer.FindWayOn() is { } button)
                game.Tap(Finger.Place(button));
            else if (Stage.FindFirst<MiniGameManager>()?.FindMove(true) is { } move)
                game.Tap(Finger.Place(move.What));
        }
    }

    /// <summary>
    /// The selected id alone is not enough: the level must have finished loading and its manager
    /// must exist before a test can set a result or make moves.
    /// </summary>
    private static void Await(HeadlessGame game, string id) =>
        game.RunUntil(
            () =>
                OrvaloContentManager.pSelectedGameID == id
                && !ResourceManager.pLevelLoading
                && Stage.FindFirst<MiniGameManager>() != null,
            $"the game {id}"
        );
}
