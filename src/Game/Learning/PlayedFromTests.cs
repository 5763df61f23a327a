namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using ZVQMiniGames;

public class PlayedFromTests
{
    private const string Village = "MainMenuZVQ";

    private static List<UserProductMap> Games => UserProductMap.pProductMapData!.SubGroup![0].SubGroup![0].SubGroup!;

    /// <summary>
    /// Each case lists the scenes in which the child ends up after a game that it has won, one that it has quit, and one from whose reward
    /// it has walked away.
    /// </summary>
    [TestCase(PlayedFrom.Home, "AlphabetSoundBox", Village, Village, null)]
    [TestCase(PlayedFrom.Lesson, "Quiz", "AvatarCreator", "MapHarbour", "MapHarbour")]
    [TestCase(PlayedFrom.Assignment, "AvatarCreator", "Jigsaw", Village, null)]
    [TestCase(PlayedFrom.FreePlay, "Quiz", Village, Village, Village)]
    [TestCase(PlayedFrom.Friends, "RtlStorybookZVQ", "NPCWelcomeZVQ", "NPCWelcomeZVQ", "NPCWelcomeZVQ")]
    public void AGameLeadsBackToWhereItWasOpened(PlayedFrom from, string scene, string won, string left, string? alone)
    {
        using var game = HeadlessGame.Start(Village);
        game.RunUntil(() => UserProductMap.pIsReady, "the lessons");
        foreach (var (way, place) in new[] { ("won", won), ("left", left), ("alone", alone) })
        {
            if (place == null)
                continue;
            // Before each game, the child leaves a lesson through the shop, to get to its new pet.
            Map.pCurrentMap = UserProductMap.pProductMapData!.SubGroup![0];
            Map._ActivatedDotIndex = 0;
            Map.LoadGame(Games.Count - 1);
            Arrive(game);
            ResourceManager.LoadLevel(Village);
            Arrive(game);
            Open(from, scene);
            Arrive(game);
            Assert.That((Stage.Scene.Name, Map.pPlayedFrom), Is.EqualTo((scene, from)));
            if (way == "alone")
            {
                Stage.FindFirst<MiniGameManager>()!.SetResult(true);
                game.Run(1.5f * Absence.Usual);
            }
            else
            {
                End(way == "won");
            }
            Arrive(game);
            Assert.That(Stage.Scene.Name, Is.EqualTo(place), way);
        }
    }

    [Test]
    public void WhoLogsInNextHasNotLeftAGame()
    {
        using var game = HeadlessGame.Start(Village);
        game.RunUntil(() => UserProductMap.pIsReady, "the lessons");
        Open(PlayedFrom.FreePlay, "Quiz");
        Arrive(game);
        GameUtilities.Logout(true);
        Assert.That(
            (Map.pPlayedFrom, OrvaloContentManager.pSelectedGameID),
            Is.EqualTo((PlayedFrom.Home, (string?)null))
        );
    }

    private static void Open(PlayedFrom from, string scene)
    {
        if (from == PlayedFrom.Home)
        {
            ResourceManager.LoadLevel(scene);
        }
        else if (from == PlayedFrom.Lesson)
        {
            Map._ActivatedDotIndex = 0;
            Map.LoadGame(0);
        }
        else if (from == PlayedFrom.Assignment)
        {
            var lesson = new LessonStatus
            {
                GameStatuses = [.. Games.Skip(1).Select(game => new GameStatus { GameId = game.Id })],
            };
            var assignment = new UserAssignment { Id = "a", mLessonsStatus = [lesson] };
            assignment.UpdateNextGameToPlay();
            var leader = Stage.FindFirst<AssignmentsProgressManager>()!;
            leader.OnAssignmentSelected(assignment);
            leader.StartAssignment();
        }
        else
        {
            Map.Launch(from, Games.Find(game => game.GameName == scene), scene);
        }
    }

    private static void End(bool isWon)
    {
        if (Stage.FindFirst<MiniGameManager>() is { } manager)
            (isWon ? (Action)manager.OnNext : manager.OnExit)();
        else if (Stage.FindFirst<UIAvatarCustomizationZVQ>() is { } wardrobe)
            (isWon ? (Action)wardrobe.OnNext : wardrobe.OnClose)();
        else if (Stage.FindFirst<ZVQMiniGames.SoundBox.Alphabet.UIMain>() is { } letters)
            (isWon ? (Action)letters.OnNext : letters.OnExit)();
    }

    private static void Arrive(HeadlessGame game)
    {
        game.RunUntil(() => !ResourceManager.pLevelLoading, "the level");
        game.Run(.5f);
    }
}
