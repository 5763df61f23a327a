/*
 * Plays the flume game from outside, with taps, drags and the clock of a HeadlessGame, and checks
 * what boats, signs, voices and hints do. Many tests remove the guide, run until FindMove reports
 * a waiting boat, act on the card and the sign it names, and then read the state of GameManager
 * and the boat. FindMove gives null while no boat waits in the dial and passes over closed signs,
 * so it serves both as a signal and as a target.
 */
namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames;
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
        // After this pause another try counts as insisting, whereas the three quick taps before it
        // made up a single attempt.
        game.Run(5);
        game.Drag(Finger.Place(boat._ContentHolder), Finger.Place(wrong));
        Assert.That(Game.pPlayerInSwitcherDial == null, "it sails");
        game.RunUntil(() => !boat.Owner.IsActive, "the end of the flume");
        Assert.That(boat.pPickedAsCorrect, Is.False);
        // GenerateBot takes returning boats first, but others may already be on their way to the
        // dial. Those are sent to their right signs, and the limit of five catches a boat that
        // doesn't return.
        for (var sent = 0; Game.pPlayerInSwitcherDial != boat; sent++)
        {
            Assert.That(sent, Is.LessThan(5), "it comes before new ones");
            game.RunUntil(() => Game.FindMove(true) != null, "the next boat");
            if (Game.pPlayerInSwitcherDial != boat)
                game.Tap(Finger.Place(Game.FindMove(true)!.Value.Where!));
        }
        // A wrong sign leaves pSetNewContent false, so GameManager.Send keeps the old answer.
        Assert.That(boat.pAnswer, Is.SameAs(answer));
    }

    /// <summary>
    /// With three signs, one hides the foot of another. While a finger holds the card, the boat waits, and no copy of the card is left in
    /// the air.
    /// </summary>
    [Test]
    public void TheGameItselfChoosesTheRightSign()
    {
        using var game = HeadlessGame.Start("Flume", grade: Grade.First);
        StageObject.Destroy(Stage.Find("Guide")!);
        // A single wrong tap is now enough for the game to place the card itself.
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
            // OnPick lets the finger drag a copy of the card's holder. A displayer whose holder
            // has no parent would belong to such a copy, left over at the top of the scene.
            Assert.That(Stage.FindAll<CardDisplayer>().Where(card => card.Owner.Parent!.Parent == null), Is.Empty);
        }
    }

    /// <summary>Who is told to send the boats takes hold of the boat, not of its card.</summary>
    [Test]
    public void TheBoatItselfCanBeDragged()
    {
        using var game = HeadlessGame.Start("Flume");
        StageObject.Destroy(Stage.Find("Guide")!);
        game.RunUntil(() => Game.FindMove(true) != null, "a boat that waits");
        var boat = Game.pPlayerInSwitcherDial!;
        // OnPick swaps the boat for its card, so the drop works as if the card itself had been
        // held.
        game.Drag(Finger.Place(boat._Engine), Finger.Place(Game.FindMove(true)!.Value.Where!));
        game.RunUntil(() => boat.pPickedAsCorrect, "the right sign");
    }

    /// <summary>One hand holds the card while the other one taps the sign.</summary>
    [Test]
    public void ACardIsntTakenForThatOfTheNextBoat()
    {
        using var game = HeadlessGame.Start("Flume");
        StageObject.Destroy(Stage.Find("Guide")!);
        game.RunUntil(() => Game.FindMove(true) != null, "a boat that waits");
        Finger.Press(Finger.Place(Game.pPlayerInSwitcherDial!._ContentHolder));
        Finger.Move(new Vector2(640, 360));
        Finger.Press(Finger.Place(Game.FindMove(true)!.Value.Where!), 1);
        Finger.Lift(1);
        Assert.That(Game.pPlayerInSwitcherDial == null, "it sails");
        game.RunUntil(() => Game.FindMove(false) != null, "the next boat");
        // A wrong sign is used because an accepted drop there would raise the count. OnDrop
        // ignores it, as the card in hand isn't that of the boat now waiting.
        Finger.Move(Finger.Place(Game.FindMove(false)!.Value.Where!));
        Finger.Lift();
        Assert.That(Game.pPlayerInSwitcherDial!.pWrongAttemptCount, Is.EqualTo(0));
    }

    [Test]
    public void TheNextBoatIsNotTakenForTheWrongOne()
    {
        using var game = HeadlessGame.Start("Flume");
        StageObject.Destroy(Stage.Find("Guide")!);
        // The first pass is the refused attempt; the second, after a pause, sends the same boat to
        // the wrong sign.
        for (var tap = 0; tap < 2; tap++)
        {
            game.RunUntil(() => Game.FindMove(false) != null, "a boat that waits");
            game.Run(5);
            game.Tap(Finger.Place(Game.FindMove(false)!.Value.Where!));
        }
        game.RunUntil(() => Game.FindMove(true) != null, "the next boat");
        var next = Game.pPlayerInSwitcherDial!;
        game.Tap(Finger.Place(Game.FindMove(true)!.Value.Where!));
        // Ticks by hand, to check after each step for four seconds. Comfort has to stay silent
        // about the first boat, as mLastBoat is by now the next one.
        for (var end = Clock.Game + 4; Clock.Game < end; Stage.Tick())
            Assert.That(Speech.IsSaying(Game._WrongVO._Clips), Is.False);
        Assert.That(next.pPickedAsCorrect);
    }

    [Test]
    public void AfterTheGuideTheTaskIsTold()
    {
        using var game = HeadlessGame.Start("Flume");
        game.RunUntil(() => Game.FindMove(true) != null && !Speech.pIsSpeaking, "the end of the guide's words");
        game.Drag(Finger.Place(Game.FindMove(true)!.Value.What), Finger.Place(Game.FindMove(true)!.Value.Where!));
        var voice = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!;
        // A channel without a clip ends this wait too, and then the check below fails.
        game.RunUntil(() => voice.pClipName?.StartsWith("find-") != true, "the end of the sign's own words");
        Assert.That(voice.pClipName, Does.StartWith("game-flume"));
    }

    /// <summary>Nobody hears one sign while the hand points to another.</summary>
    [Test]
    public void TheHandWaitsUntilTheSignsHaveBeenRead()
    {
        using var game = HeadlessGame.Start("Flume");
        game.RunUntil(() => Game.FindMove(true) != null && !Speech.pIsSpeaking, "the child's turn");
        var hand = Game._HintManager!._AnimObject!;
        var signs = Game
            .pAnswerScanners.Select(sign => sign.pQuestion!.Parts!.Find(part => part.pVO != null)!.pVO)
            .ToArray();
        Game.RepeatPrompt();
        // The signs are read in the order of pAnswerScanners, so the loop has to follow it. Each
        // PlayHint meets a sign that is still being read and puts the hint off through HintSoon,
        // which is what brings the hand after the last one.
        foreach (var sign in signs)
        {
            game.RunUntil(() => Speech.IsSaying(sign), "each sign");
            Game.PlayHint();
            Assert.That(hand.IsActive, Is.False);
        }
        game.RunUntil(() => hand.IsActive, "the hand");
        Assert.That(Speech.pIsSpeaking, Is.False);
    }

    [Test]
    public void ALongSumFitsItsCard()
    {
        using var game = HeadlessGame.Start("Flume");
        game.RunUntil(() => Game.FindMove(true) != null, "a boat that waits");
        var boat = Game.pPlayerInSwitcherDial!;
        boat._ContentDisplayer!.SetDisplayContent((Texture?)null, "4+4+4+4+4");
        var card = boat._ContentHolder.Get<SpriteRenderer>()!.WorldBox.Size.X;
        Assert.That(boat._ContentDisplayer.Text!.WorldBox.Size.X, Is.LessThan(card));
    }

    [Test]
    public void TheNextSignsAreReadAfterTheLastPraise()
    {
        using var game = HeadlessGame.Start("Flume");
        game.RunUntil(() => Game.FindMove(true) != null && !Speech.pIsSpeaking, "a boat that waits");
        var praise = Game.FindPraise();
        Speech.Say(praise);
        // SetupQuestions leaves out the reading for the first questions of the game, but this is
        // the second set, so it waits for silence and then reads the new signs.
        Game.SetupQuestions();
        Assert.That(Speech.IsSaying(praise));
        game.RunUntil(() => !Speech.IsSaying(praise), "its end");
        game.Run(.1f);
        Assert.That(Speech.IsSaying([.. MiniGameManager.GetPromptVOs(Game.pAnswerScanners[0].pQuestion!.Parts)]));
    }

    [Test]
    public void SignsWithoutAnythingToBringArePassedOver()
    {
        using var game = HeadlessGame.Start("Flume");
        game.RunUntil(() => Game.FindMove(true) != null, "a boat that waits");
        var rounds = Game._ContentManager.pQuestionResponse!.Rounds!;
        // The first round is already in play and keeps its answers. For later questions no boat
        // can be made, so SetupQuestions calls itself until none are left.
        foreach (var question in rounds.Skip(1).SelectMany(round => round.Questions!))
            question.Answers!.RemoveAll(answer => answer.IsCorrectAnswer);
        Game.SetupQuestions();
        game.RunUntil(() => Stage.FindFirst<UIRewardsDBZVQ>() is { pVisible: true }, "the end");
    }

    [Test]
    public void ABoardCanBeTriedOut()
    {
        // Starts in the menu, since a GameManager clears _PlayTestData when it is destroyed, and
        // leaving a running flume game would lose the board.
        using var game = HeadlessGame.Start("MainMenuZVQ");
        GridManager._PlayTestData = Library
            .Load<Template>("PfFlumeBoard")!
            .Root.Get<GridSaveData>()!
            ._GridSaves.Find(save => save._AnswerScannerCount == 3);
        ResourceManager.LoadLevel("Flume");
        // The scene's name is checked first, as there may be no GameManager before the level is
        // loaded. The signs get their questions in order, so the last one shows that all are set.
        game.RunUntil(
            () =>
                Stage.Scene.Name == "Flume"
                && Game.pAnswerScanners is { Count: > 0 } signs
                && signs[^1].pQuestion != null,
            "the signs"
        );
        game.Run(.1f);
        // A board that is tried out repeats one question at its three signs, while in a normal
        // game GetQuestion is called for each sign.
        Assert.That(Game.pAnswerScanners.Select(sign => sign.pQuestion).Distinct().Count(), Is.EqualTo(1));
    }
}
