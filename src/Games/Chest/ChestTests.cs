namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Sequence;

public class ChestTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Chest");

    [Test]
    public void EveryRowCanBringAJewel([Values] Grade grade)
    {
        using var game = HeadlessGame.Start("Chest", grade: grade);
        game.RunUntil(() => FindMove(true) != null, "the first row");
        var rows = Stage
            .FindFirst<OrvaloContentManager>()!
            .pQuestionResponse!.Rounds!.Sum(round => round.Questions!.Count);
        Assert.That(Stage.Find("Jewels")!.Children, Has.Count.AtLeast(rows));
    }

    /// <summary>
    /// On a touch screen, a thing dropped onto a filled gap returns home. With a mouse it takes the gap, and the other thing is picked up.
    /// </summary>
    [TestCase(true)]
    [TestCase(false)]
    public void AFullGapTakesNothingFromAFinger(bool isMobile)
    {
        using var game = HeadlessGame.Start("Chest");
        Device.Facts = Device.Facts with { IsMobile = isMobile };
        game.RunUntil(() => FindMove(true) is { Where: not null }, "the things");
        game.Run(1);
        var (first, gap) = FindMove(true)!.Value;
        game.Drag(Finger.Place(first), Finger.Place(gap!));
        var (second, free) = FindMove(true)!.Value;
        game.Drag(Finger.Place(second), Finger.Place(gap!));
        game.Run(.5f);
        UIWidget[] things = [first.Get<UIWidget>()!, second.Get<UIWidget>()!];
        using (Assert.EnterMultipleScope())
        {
            Assert.That(things[0].pVisible, Is.EqualTo(!isMobile));
            Assert.That(things[0].pIsAttachedToPointer, Is.EqualTo(!isMobile));
            Assert.That(things[1].pVisible, Is.EqualTo(isMobile));
        }
        if (isMobile)
            return;
        game.Tap(Finger.Place(free!));
        Assert.That(things[0].pVisible, Is.False, "the next press puts it down");
        Assert.That(FindMove(true)!.Value.Where, Is.Null, "the row is full");
    }

    [TestCase("Chest")]
    [TestCase("Tank")]
    public void ATapTakesAThingOutOfTheRow(string scene)
    {
        using var game = HeadlessGame.Start(scene);
        game.RunUntil(() => FindMove(true) is { Where: not null }, "the things");
        game.Run(1);
        var (thing, gap) = FindMove(true)!.Value;
        Finger.Press(Finger.Place(thing));
        Finger.Move(Finger.Place(gap!));
        Assert.That(thing.Parent!.Children[^1], Is.EqualTo(thing), "in front of the others");
        Finger.Lift();
        game.Run(.2f);
        game.Tap(Finger.Place(gap!));
        game.Run(1);
        game.Tap(Finger.Place(gap!));
        game.Run(2.5f);
        Assert.That(thing.Get<UIWidget>()!.pVisible, Is.False, "not by a tap that means: here");
        game.Tap(Finger.Place(gap!));
        game.Run(1);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(thing.Get<UIWidget>()!.pVisible);
            Assert.That(thing.Get<UIWidget>()!.pIsAttachedToPointer, Is.False);
            Assert.That(FindMove(true)!.Value, Is.EqualTo((thing, gap)));
        }
    }

    [TestCase("Chest", "row-check")]
    [TestCase("Tank", "row-check")]
    [TestCase("Books", "lunch-check")]
    public void WhoHasFilledTheRowIsRemindedOfTheCheckMark(string scene, string reminder)
    {
        using var game = HeadlessGame.Start(scene);
        game.RunUntil(() => FindMove(true) is { Where: not null }, "the things");
        game.Run(1);
        while (FindMove(true) is { Where: { } gap, What: var thing })
        {
            game.Drag(Finger.Place(thing), Finger.Place(gap));
            game.Run(.5f);
        }
        var voice = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!;
        game.RunUntil(() => voice.pClipName == reminder, "the reminder");
    }

    [Test]
    public void QuickTapsFillTheRowInTheirOrder()
    {
        using var game = HeadlessGame.Start("Chest");
        game.RunUntil(() => FindMove(true) is { Where: not null }, "the things");
        game.Run(1);
        var (first, gap) = FindMove(true)!.Value;
        var (second, _) = FindMove(false)!.Value;
        Finger.Tap(Finger.Place(first));
        Finger.Ticks(3);
        Assert.That(first.Get<UIWidget>()!.pIsAttachedToPointer, "it is still on its way");
        Assert.That(
            first.Parent!.SiblingIndex,
            Is.GreaterThan(Stage.Find("Jewels")!.SiblingIndex),
            "in front of the chest"
        );
        Finger.Tap(Finger.Place(second));
        game.Run(1);
        Assert.That(new[] { first, second }.Select(thing => thing.Get<UIWidget>()!.pVisible), Is.All.False);
        Assert.That(FindMove(true)?.Where, Is.Not.SameAs(gap));
    }

    [Test]
    public void TheButtonIsReadyBeforeTheLastThingHasLanded()
    {
        using var game = HeadlessGame.Start("Chest");
        game.RunUntil(() => FindMove(true) is { Where: not null }, "the things");
        while (FindMove(true) is { Where: not null } move)
        {
            game.Run(1);
            Finger.Tap(Finger.Place(move.What));
            Finger.Ticks(3);
            Finger.Tap("BtnDone");
            game.Run(.5f);
        }
        Assert.That(FindMove(true), Is.Null, "the row has been checked");
    }

    /// <summary>After the third wrong check, the game completes the pattern itself.</summary>
    [TestCase("Chest", "P-3-1-1")]
    [TestCase("Tank", "P-3-1-2")]
    public void WhatTheGamePutsIntoTheRowNoLongerLiesOutside(string scene, string id)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        OrvaloContentManager.pSelectedGameID = id;
        ResourceManager.LoadLevel(scene);
        game.RunUntil(() => FindMove(true) is { Where: not null }, "the things");
        var manager = Stage.FindFirst<RowGame>()!;
        var (right, gap) = FindMove(true)!.Value;
        var (wrong, _) = FindMove(false)!.Value;
        for (var check = 0; check < manager._ChecksBeforeAnswer; check++)
        {
            game.RunUntil(() => FindMove(true) is { Where: not null }, "another try");
            game.Run(1);
            game.Drag(Finger.Place(wrong), Finger.Place(gap!));
            game.Tap("BtnDone");
        }
        game.RunUntil(() => gap!.Get<UIWidget>()!.pSprite == manager._SquareCorrect, "the answer");
        Assert.That(right.Get<UIWidget>()!.pVisible, Is.False);
        game.RunUntil(() => wrong.Get<UIWidget>()!.pVisible, "the wrong thing, out of the row");
    }

    /// <summary>For example because another window takes the focus for a moment.</summary>
    [Test]
    public void AThingWhoseWayIsCutShortGoesHome()
    {
        using var game = HeadlessGame.Start("Chest");
        game.RunUntil(() => FindMove(true) is { Where: not null }, "the things");
        game.Run(1);
        var (thing, gap) = FindMove(true)!.Value;
        var home = Finger.Place(thing);
        Stage.FindFirst<UIWidgetDragDropController>()!.Carry(thing.Get<UIWidget>()!, gap!);
        Finger.Ticks(2);
        Stage.NotifyFocus(true);
        game.Run(1);
        Assert.That(Vector2.Distance(Finger.Place(thing), home), Is.LessThan(1));
    }

    [TestCase("Chest")]
    [TestCase("Tank")]
    [TestCase("Books")]
    public void ARowWithoutAGapIsPassedOver(string scene)
    {
        using var game = HeadlessGame.Start(scene);
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.pQuestion != null, "the first row");
        manager.OnQuestionLoaded(
            new DEZidaz.Content.Question
            {
                Id = "full",
                Parts = [new DEZidaz.Content.Asset { AssetType = "Text", Description = "A" }],
            }
        );
        game.RunUntil(() => manager.pQuestion!.Id != "full", "the next row");
    }

    private static (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        Stage.FindFirst<ZVQMiniGames.MiniGameManager>()?.FindMove(isRight);
}
