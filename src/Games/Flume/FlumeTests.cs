namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Sorting.ConveyorBelt;

public class FlumeTests
{
    private static GameManager Game => Stage.FindFirst<GameManager>()!;

    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Flume");

    [Test]
    public void EachSchoolYearEnds([Values(Grade.Kindergarten, Grade.First, Grade.Second)] Grade grade) =>
        GamePlayer.Play(Play.Right, "Flume", grade);

    [Test]
    public void ABoatRefusesAWrongSignOnceThenGoesThereAndComesBack()
    {
        using var game = HeadlessGame.Start("Flume");
        ObjectClickable.pGlobalActive = false; // As for everybody who comes from the map.
        StageObject.Destroy(Stage.Find("Guide")!);
        game.RunUntil(() => Game.FindMove(false) != null, "a boat that waits");
        var boat = Game.pPlayerInSwitcherDial!;
        var wrong = Game.FindMove(false)!.Value.Where!;
        var answer = boat.pAnswer;
        for (var tap = 0; tap < 3; tap++)
            game.Tap(Finger.Place(wrong));
        Assert.That(Game.pPlayerInSwitcherDial, Is.EqualTo(boat));
        Assert.That(boat.pWrongAttemptCount, Is.EqualTo(1), "impatient taps count once");
        game.Run(5);
        game.Drag(Finger.Place(boat._ContentHolder), Finger.Place(wrong));
        Assert.That(Game.pPlayerInSwitcherDial == null, "it sails");
        game.RunUntil(() => !boat.Owner.IsActive, "the end of the flume");
        Assert.That(boat.pPickedAsCorrect, Is.False);
        for (var sent = 0; Game.pPlayerInSwitcherDial != boat; sent++)
        {
            Assert.That(sent, Is.LessThan(5), "it comes before new ones");
            game.RunUntil(() => Game.FindMove(true) != null, "the next boat");
            if (Game.pPlayerInSwitcherDial != boat)
                game.Tap(Finger.Place(Game.FindMove(true)!.Value.Where!));
        }
        Assert.That(boat.pAnswer, Is.SameAs(answer));
    }

    /// <summary>Three signs hide each other's feet. What a finger holds stays there, and no card is left in the air.</summary>
    [Test]
    public void TheGameItselfChoosesTheRightSign()
    {
        using var game = HeadlessGame.Start("Flume", grade: Grade.First);
        StageObject.Destroy(Stage.Find("Guide")!);
        Game._MissesBeforePlacing = 1;
        for (var sent = 0; sent < 7; sent++)
        {
            game.RunUntil(() => Game.FindMove(false) != null, "a boat that waits");
            var boat = Game.pPlayerInSwitcherDial!;
            game.Tap(Finger.Place(Game.FindMove(false)!.Value.Where!));
            Finger.Press(Finger.Place(boat._ContentHolder));
            game.Run(6);
            Assert.That(Game.pPlayerInSwitcherDial, Is.EqualTo(boat));
            Finger.Lift();
            game.RunUntil(() => boat.pPickedAsCorrect, "the right sign");
            Assert.That(Stage.FindAll<CardDisplayer>().Where(card => card.Owner.Parent!.Parent == null), Is.Empty);
        }
    }

    [Test]
    public void AfterTheGuideTheTaskIsTold()
    {
        using var game = HeadlessGame.Start("Flume");
        game.RunUntil(() => Game.FindMove(true) != null && !Speech.pIsSpeaking, "the end of the guide's words");
        game.Drag(Finger.Place(Game.FindMove(true)!.Value.What), Finger.Place(Game.FindMove(true)!.Value.Where!));
        var voice = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!;
        game.RunUntil(() => voice.pClipName?.StartsWith("find-") != true, "the end of the sign's own words");
        Assert.That(voice.pClipName, Does.StartWith("game-flume"));
    }

    [Test]
    public void SignsWithoutAnythingToBringArePassedOver()
    {
        using var game = HeadlessGame.Start("Flume");
        game.RunUntil(() => Game.FindMove(true) != null, "a boat that waits");
        var rounds = Game._ContentManager.pQuestionResponse!.Rounds!;
        foreach (var question in rounds.Skip(1).SelectMany(round => round.Questions!))
            question.Answers!.RemoveAll(answer => answer.IsCorrectAnswer);
        Game.SetupQuestions();
        game.RunUntil(() => Stage.FindFirst<UIRewardsDBZVQ>() is { pVisible: true }, "the end");
    }

    [Test]
    public void AChildLaysItsOwnFlumeAndFindsItAgain()
    {
        var folder = Directory.CreateTempSubdirectory("flume").FullName;
        using (var game = HeadlessGame.Start("MainMenuZVQ", folder))
        {
            Map.pIsFreePlayMode = true;
            ResourceManager.LoadLevel("Flume");
            game.Tap("Extras/BtnEditor");
            game.RunUntil(() => Stage.FindFirst<ConveyorBeltLevelEditor>() != null, "the building site");
            game.Run(1);
            var site = Stage.FindFirst<ConveyorBeltLevelEditor>()!;
            Assert.That(site.pIsReady, "the first board is a model");
            game.Drag(Finger.Place("Board/Tile(4, 4)"), new Vector2(640, 215));
            Assert.That(site.pIsReady, Is.False);
            Assert.That(
                Stage.FindFirst<GridManager>()!.FindGap()!.Name,
                Is.EqualTo("Tile(4, 4)"),
                "what is dropped in the grass is gone"
            );
            game.Drag(Finger.Place("Pieces/Straight"), Finger.Place("Board/Tile(4, 4)"));
            Assert.That(site.pIsReady);
            game.Tap(Finger.Place("Board/Tile(4, 4)"));
            game.Run(.5f);
            Assert.That(site.pIsReady, Is.False, "a tap turns it");
            foreach (var (piece, isReady) in new[] { ("Curve", false), ("Straight", true) })
            {
                game.Tap(Finger.Place("Pieces/" + piece));
                game.Tap(Finger.Place("Board/Tile(4, 4)"));
                game.Run(.5f);
                Assert.That(
                    Stage.Find("Board/Tile(4, 4)")!.Get<TileData>()!._TileType,
                    Is.EqualTo(Stage.Find("Pieces/" + piece)!.Get<TileData>()!._TileType)
                );
                Assert.That(site.pIsReady, Is.EqualTo(isReady), "a piece can be tapped, too");
            }
            game.Drag(Finger.Place("Pieces/Dial"), Finger.Place("Board/Tile(4, 7)"));
            Assert.That(
                Stage.Find("Board/Tile(3, 6)")!.Get<TileData>()!._TileType,
                Is.EqualTo(TileData.SwitcherDial),
                "what needs four cells doesn't stick out"
            );
            game.Tap("Site/BtnClear");
            game.Run(.3f);
            game.Tap("Site/BtnClear");
            game.Drag(Finger.Place("Board/Tile(3, 6)"), Finger.Place("Board/Tile(1, 2)"));
            game.Drag(Finger.Place("Pieces/Roof"), Finger.Place("Board/Tile(4, 7)"));
            foreach (var column in new[] { 6, 7 })
                game.Drag(Finger.Place("Pieces/Straight"), Finger.Place($"Board/Tile(4, {column})"));
            Assert.That(site.pIsReady, "the whole board can be mended");
            game.Drag(Finger.Place("Board/Tile(2, 0)/Chute(2, 0)"), new Vector2(640, 90));
            Assert.That(site.pIsReady, Is.False, "no boat comes without the cave");
            game.Drag(Finger.Place("Pieces/Cave"), Finger.Place("Board/Tile(2, 0)") - new Vector2(90, 0));
            Assert.That(site.pIsReady, "it stands beside its flume");
            game.Drag(Finger.Place("Pieces/Mill"), Finger.Place("Board/Tile(1, 6)"));
            Shots.Save("flume-site");
        }
        using (var game = HeadlessGame.Start("ConveyorBeltLevelEditor", folder))
        {
            game.Run(1);
            Assert.That(Stage.Find("Board/Tile(1, 6)")!.Get<TileData>()!._TileType, Is.EqualTo("DECOR_WINDMILL"));
            game.Tap("Site/BtnPlay");
            game.RunUntil(() => Stage.Scene.Name == "Flume" && Game.FindMove(true) != null, "the boats");
            Shots.Save("flume-own");
            game.Tap("Extras/BtnEditor");
            game.RunUntil(() => Stage.Scene.Name == "ConveyorBeltLevelEditor", "the way back");
        }
    }

    [Test]
    public void ABoardCanBeTriedOut()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GridManager._PlayTestData = Library
            .Load<Template>("PfFlumeBoard")!
            .Root.Get<GridSaveData>()!
            ._GridSaves.Find(save => save._AnswerScannerCount == 3);
        ResourceManager.LoadLevel("Flume");
        game.RunUntil(
            () =>
                Stage.Scene.Name == "Flume"
                && Game.pAnswerScanners is { Count: > 0 } signs
                && signs[^1].pQuestion != null,
            "the signs"
        );
        game.Run(.1f);
        Assert.That(Game.pAnswerScanners.Select(sign => sign.pQuestion).Distinct().Count(), Is.EqualTo(1));
        Assert.That(Stage.Find("Extras/BtnEditor"), Is.Not.Null, "the way back to the editor");
    }
}
