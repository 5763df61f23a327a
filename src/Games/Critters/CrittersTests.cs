namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Correspond.Critter;

public class CrittersTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Critters", Grade.Kindergarten);

    /// <summary>The card shows the task to children who can't hear it. The last question asks for all three kinds.</summary>
    [Test]
    public void TheCardShowsWhatIsAsked()
    {
        using var game = HeadlessGame.Start("Critters", grade: Grade.Kindergarten);
        var play = Stage.FindFirst<GameManager>()!;
        for (var seen = 0; seen < CritterRules.Kinds; )
        {
            game.RunUntil(() => play.FindMove(true) != null, "something to do");
            seen = play._Asked.Count(thing => thing.IsActive);
            Assert.That(seen, Is.EqualTo(CritterRules.GetAsked(play.m_UIMain.mQuestionId).Length));
            var (thing, place) = play.FindMove(true)!.Value;
            if (place == null)
                game.Tap(Finger.Place(thing));
            else
                game.Drag(Finger.Place(thing), Finger.Place(place));
            game.Run(.2f);
        }
        Shots.Save("critters-card");
    }

    /// <summary>Whoever doesn't hear the words has to see who still needs something.</summary>
    [Test]
    public void AWrongCheckIsShownUntilTheNextMove()
    {
        using var game = HeadlessGame.Start("Critters", grade: Grade.Kindergarten);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.FindMove(true) != null, "the puppets");
        game.Tap(Finger.Place(play.m_UIMain.mDoneButton.Owner));
        Assert.That(play.m_UIMain.pShowsWrong, Is.False, "the tap was meant for what was there before");
        game.RunUntil(() => !Speech.pIsSpeaking, "the child's turn");
        var lights = play.m_UIMain.mGameWidget.pChildWidgets.FindAll(widget => widget.Name.StartsWith("spotlight"));
        Assert.That(lights.Exists(light => light.pVisible), Is.False);
        game.Tap(Finger.Place(play.m_UIMain.mDoneButton.Owner));
        Assert.That(lights.Exists(light => light.pVisible));
        var (thing, place) = play.FindMove(true)!.Value;
        game.Drag(Finger.Place(thing), Finger.Place(place!));
        Assert.That(lights.Exists(light => light.pVisible), Is.False);
        while (play.FindMove(true) is { Where: { } needy } move)
        {
            game.Drag(Finger.Place(move.What), Finger.Place(needy));
            game.Run(.5f);
        }
        game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>("row-check")), "a word about the check mark");
    }

    /// <summary>Another critter still lacks one, and could have been meant.</summary>
    [Test]
    public void ATappedBowStaysOn()
    {
        const int Bow = 1;
        using var game = HeadlessGame.Start("Critters", grade: Grade.Kindergarten);
        var stage = Stage.FindFirst<UIMain>()!;
        CritterItem? bow;
        do
        {
            stage.ReadItemContent(1, new MinMax(4, 4), new MinMax(0, 0));
            bow = stage.mGameWidget.pChildWidgets.OfType<CritterItem>().LastOrDefault(item => item.pKind == Bow);
        } while (stage.mQuestionId != Bow || bow == null || !stage.FindMove(true)!.Value.Where!.Name.EndsWith("|0"));
        game.Run(2);
        var wearer = bow.pWearer;
        game.Tap(Finger.Place(bow.Owner) + new Vector2(30, 0));
        game.Run(1);
        Assert.That(bow.pWearer, Is.EqualTo(wearer));
    }

    [Test]
    public void WhatIsCaughtOnItsWayHomeStaysWhereItIsPut()
    {
        using var game = HeadlessGame.Start("Critters", grade: Grade.Kindergarten);
        var stage = Stage.FindFirst<UIMain>()!;
        game.RunUntil(() => stage.FindMove(true) != null, "the first question");
        game.Run(1);
        var (box, critter) = stage.FindMove(true)!.Value;
        var besides = new Vector2(1200, 100);
        Finger.Press(Finger.Place(box));
        Finger.Move(besides);
        Finger.Lift();
        Finger.Press(besides);
        Finger.Move(Finger.Place(critter!));
        var thing = stage._Fingers.pSelectedWidget!;
        Finger.Lift();
        game.Run(1);
        Assert.That(thing.pPosition.X, Is.EqualTo(Finger.Place(critter!).X).Within(20));
    }

    /// <summary>The game also puts on what the child has tapped in the meantime.</summary>
    [Test]
    public void WhatIsTappedWhileTheGameHelpsDoesNotStopIt()
    {
        using var game = HeadlessGame.Start("Critters", grade: Grade.Kindergarten);
        var play = Stage.FindFirst<GameManager>()!;
        var stage = play.m_UIMain;
        game.RunUntil(() => play.FindMove(true) != null, "the first question");
        var question = play.pQuestion;
        while (play.mMistakes.pTotal < play._MissesBeforePlacing)
            game.Tap(Finger.Place(stage.mDoneButton.Owner));
        game.RunUntil(() => stage._Fingers.pSelectedWidget != null, "the game's own move");
        game.Tap(Finger.Place(stage._Boxes[0].Owner));
        game.RunUntil(() => play.pQuestion != question, "the next question");
    }

    [Test]
    public void NothingIsAskedTwiceInARow()
    {
        using var game = HeadlessGame.Start("Critters", grade: Grade.Kindergarten);
        var stage = Stage.FindFirst<UIMain>()!;
        var asked = new List<int>();
        for (var question = 0; question < 20; question++)
        {
            stage.ReadItemContent(1 + question / 10, new MinMax(1, 1), new MinMax(0, 0));
            asked.Add(stage.mQuestionId);
        }
        Assert.That(asked.Zip(asked.Skip(1)).Count(pair => pair.First == pair.Second), Is.Zero);
    }

    [Test]
    public void LooseThingsLieApart()
    {
        using var game = HeadlessGame.Start("Critters", grade: Grade.Kindergarten);
        var stage = Stage.FindFirst<UIMain>()!;
        for (var question = 0; question < 50; question++)
        {
            stage.ReadItemContent(2, new MinMax(4, 7), new MinMax(6, 6));
            var loose = stage
                .mGameWidget.pChildWidgets.OfType<CritterItem>()
                .Where(item => item.pWearer == null)
                .ToList();
            Assert.That(loose, Has.Count.GreaterThan(2));
            foreach (var (one, other) in loose.SelectMany((one, i) => loose.Skip(i + 1).Select(other => (one, other))))
            {
                var way = one.pLocalPosition - other.pLocalPosition;
                var room = (one.pSize + other.pSize) / 2;
                Assert.That(
                    Math.Abs(way.X) >= room.X || Math.Abs(way.Y) >= room.Y,
                    $"{one.pLocalPosition} and {other.pLocalPosition}"
                );
            }
        }
    }
}
