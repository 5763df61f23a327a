namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Tween;
using ZVQMiniGames;

/// <summary>Tapping and dragging items in the games.</summary>
public class TapOrDragTests
{
    /// <summary>The resting finger may be the thumb of a hand that holds the device.</summary>
    [TestCase("Jigsaw")]
    [TestCase("Books")]
    public void AHandThatRestsOnOneThingLetsTheOtherTakeAnother(string scene)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Kindergarten);
        var manager = Stage.FindFirst<MiniGameManager>()!;
        game.RunUntil(() => manager._TutorialManager == null && manager.FindMove(true) != null, "the child's turn");
        game.Run(1);
        var (thing, place) = manager.FindMove(true)!.Value;
        var other = thing.Parent!.Children.First(one => one != thing && one.Tag == thing.Tag);
        Finger.Press(Finger.Place(other));
        game.Run(1);
        Finger.Press(Finger.Place(thing), 1);
        Finger.Move(Finger.Place(place!), finger: 1);
        Finger.Lift(1);
        Assert.That(Vector2.Distance(Finger.Place(thing), Finger.Place(place!)), Is.LessThan(20));
    }

    /// <summary>A thumb rests on a thing while the other hand taps a button.</summary>
    [TestCase("Jigsaw")]
    [TestCase("Ships")]
    public void AThingDoesNotLeapToTheOtherHand(string scene)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Kindergarten);
        var manager = Stage.FindFirst<MiniGameManager>()!;
        var thing = AwaitDrag(game, manager).What;
        var place = Finger.Place(thing);
        Finger.Press(place, 1);
        game.Run(1);
        Finger.Tap("Hud/BtnSpeaker");
        Finger.Lift(1);
        game.Run(.5f);
        Assert.That(Vector2.Distance(Finger.Place(thing), place), Is.LessThan(20));
    }

    /// <summary>At a low frame rate, the whole movement of the finger arrives in a single tick.</summary>
    [TestCase("Jigsaw")]
    [TestCase("Days")]
    [TestCase("Ships")]
    public void AThingLiesWhereTheFingerLetsGo(string scene)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Kindergarten);
        var manager = Stage.FindFirst<MiniGameManager>()!;
        var move = AwaitDrag(game, manager);
        Finger.Press(Finger.Place(move.What));
        Finger.Ticks(10);
        Inputs.ReportTouch(0, TouchPhase.Ended, Finger.Place(move.Where!));
        game.Run(1);
        Assert.That(manager.FindMove(true), Is.Not.EqualTo(move));
    }

    /// <summary>The child has changed its mind, so the thing doesn't fly to its place as if it had been tapped.</summary>
    [TestCase("Chest")]
    [TestCase("Books")]
    public void WhatIsPutBackStaysThere(string scene)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Kindergarten);
        var thing = AwaitDrag(game, Stage.FindFirst<MiniGameManager>()!).What;
        var place = Finger.Place(thing);
        Finger.Press(place);
        Finger.Move(place + new Vector2(0, 150));
        Finger.Move(place);
        Finger.Lift();
        game.Run(1);
        Assert.That(Vector2.Distance(Finger.Place(thing), place), Is.LessThan(20));
    }

    /// <summary>Picking up an item must stop the tween that returns it.</summary>
    [TestCase("Baskets")]
    [TestCase("Chest")]
    [TestCase("Dice")]
    [TestCase("MyName")]
    public void WhatIsCaughtOnItsWayHomeStaysInTheHand(string scene)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Kindergarten);
        var thing = AwaitDrag(game, Stage.FindFirst<MiniGameManager>()!).What;
        var besides = new Vector2(1150, 300);
        Finger.Press(Finger.Place(thing));
        Finger.Move(besides);
        Finger.Lift();
        Finger.Press(Finger.Place(thing));
        Finger.Move(besides);
        Assert.That(Vector2.Distance(Finger.Place(thing), besides), Is.LessThan(100));
    }

    /// <summary>An item that is picked up at its edge glides to the finger.</summary>
    [TestCase("Chest")]
    [TestCase("Books")]
    public void AThingComesToTheFingerWithoutALeap(string scene)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Kindergarten);
        var manager = Stage.FindFirst<MiniGameManager>()!;
        game.RunUntil(() => manager._TutorialManager == null && manager.FindMove(true) != null, "the child's turn");
        game.Run(1);
        var thing = manager.FindMove(true)!.Value.What;
        var place = Finger.Place(thing);
        var finger = place + new Vector2(30, 0);
        Inputs.ReportTouch(0, TouchPhase.Began, finger);
        var longest = 0f;
        for (var tick = 0; tick < 12; tick++)
        {
            Finger.Ticks(1);
            longest = Math.Max(longest, Vector2.Distance(place, Finger.Place(thing)));
            place = Finger.Place(thing);
        }
        using (Assert.EnterMultipleScope())
        {
            Assert.That(longest, Is.LessThan(12));
            Assert.That(Vector2.Distance(place, finger), Is.LessThan(5));
        }
    }

    /// <summary>A quick child taps a card while it is still growing.</summary>
    [Test]
    public void WhatIsTappedWhileItGrowsBecomesAsLargeAsTheOthers()
    {
        Stage.Reset();
        var card = new SceneObject("Card");
        var taps = new TapOrDrag();
        card.PopIn(.1f, 2);
        Finger.Run(.2f);
        Tween.Stop(card);
        Assert.That(card.Transform.LocalScale, Is.EqualTo(new Vector3(2)));
        card.PopIn(.1f, 2);
        Finger.Run(.2f);
        taps.Keep(card);
        Finger.Run(.1f);
        taps.LetGo();
        Assert.That(card.Transform.LocalScale, Is.EqualTo(new Vector3(2)));
        card.Transform.LocalScale = Vector3.One;
        taps.Keep(card);
        Finger.Run(.1f);
        taps.LetGo();
        Assert.That(card.Transform.LocalScale, Is.EqualTo(Vector3.One), "it has another size now");
    }

    /// <summary>Taps buttons until the next move is a drag, and returns that.</summary>
    private static (SceneObject What, SceneObject? Where) AwaitDrag(HeadlessGame game, MiniGameManager manager)
    {
        game.RunUntil(() => manager.FindMove(true) != null, "the child's turn");
        while (manager.FindMove(true) is var (button, nothing) && nothing == null)
        {
            game.Tap(Finger.Place(button));
            game.RunUntil(() => manager.FindMove(true) != null, "the next move");
        }
        game.Run(1);
        return manager.FindMove(true)!.Value;
    }
}
