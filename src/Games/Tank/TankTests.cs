namespace Zidaz.Tests;

using ZVQMiniGames;
using ZVQMiniGames.Sequence.Tank;

public class TankTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Tank");

    [Test]
    public void BubblesDriftInTheWaterWithoutOverlapping()
    {
        using var game = HeadlessGame.Start("Tank", grade: DEZidaz.Grade.Second);
        game.RunUntil(() => FindMove(true) is { Where: not null }, "the bubbles");
        game.Run(3);
        var (dropped, _) = FindMove(true)!.Value;
        game.Drag(Finger.Place(dropped), new Vector2(60, 420));
        game.Run(1);
        Bubble[] bubbles = [.. Stage.FindAll<Bubble>()];
        Vector2[] places = [.. bubbles.Select(PlaceOf)];
        game.Run(5);
        var water = Stage.FindFirst<GameManager>()!._Water;
        for (var i = 0; i < bubbles.Length; i++)
        {
            var place = PlaceOf(bubbles[i]);
            var size = ((RectTransform)bubbles[i].Transform).Rect.Width;
            Assert.That(place, Is.Not.EqualTo(places[i]), "it drifts");
            Assert.That(water.Rect.Contains(water.ToLocal(new Vector3(place, 0)).AsVector2()), "it stays in the water");
            for (var j = 0; j < i; j++)
                Assert.That(Vector2.Distance(place, PlaceOf(bubbles[j])), Is.GreaterThan(size * .95f));
        }
    }

    [Test]
    public void ABubbleIsFirstSeenSmallAtTheStarfish()
    {
        using var game = HeadlessGame.Start("Tank");
        Bubble? Seen() => Stage.FindAll<Bubble>().Find(bubble => bubble.Get<DEZidaz.UIWidget>()!.pVisible);
        game.RunUntil(() => Seen() != null, "a bubble");
        Assert.That(Seen()!.Transform.LocalScale.X, Is.LessThan(.5f));
        Assert.That(
            Vector2.Distance(PlaceOf(Seen()!), Finger.Place(Stage.FindFirst<StarFish>()!._Mouth.Owner)),
            Is.LessThan(50)
        );
    }

    /// <summary>The names of the months need the largest bubbles. All must be readable soon after the starfish has blown.</summary>
    [Test]
    public void NewBubblesFindRoom()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ", grade: DEZidaz.Grade.First);
        DEZidaz.OrvaloContentManager.pSelectedGameID = "1-2-6-1";
        DEZidaz.ResourceManager.LoadLevel("Tank");
        game.RunUntil(() => FindMove(true) is { Where: not null }, "the bubbles");
        var manager = Stage.FindFirst<GameManager>()!;
        for (var row = 1; row < 8; row++)
        {
            Chance.Seed(row);
            manager.OnQuestionLoaded(manager.pQuestion);
            Bubble[] bubbles = [.. Stage.FindAll<Bubble>()];
            game.RunUntil(() => Array.TrueForAll(bubbles, bubble => bubble.Get<DEZidaz.UIWidget>()!.pVisible), "them");
            game.Run(1.2f);
            var size = ((RectTransform)bubbles[0].Transform).Rect.Width;
            for (var i = 0; i < bubbles.Length; i++)
            for (var j = 0; j < i; j++)
                Assert.That(Vector2.Distance(PlaceOf(bubbles[i]), PlaceOf(bubbles[j])), Is.GreaterThan(size * .75f));
        }
    }

    [Test]
    public void AFullRowShowsWhatIsWrongToWhoWaits()
    {
        using var game = HeadlessGame.Start("Tank");
        game.RunUntil(() => FindMove(false) is { Where: not null }, "the bubbles");
        game.Run(3);
        while (FindMove(false) is { Where: { } gap } move)
            game.Drag(Finger.Place(move.What), Finger.Place(gap));
        var manager = Stage.FindFirst<GameManager>()!;
        var places = Stage
            .FindAll<DEZidaz.UIWidget>()
            .FindAll(widget => widget.Name.StartsWith("SqDestSlot", StringComparison.Ordinal));
        Assert.That(places.Exists(place => place.pSprite == manager._SquareIncorrect), Is.False);
        game.RunUntil(() => places.Exists(place => place.pSprite == manager._SquareIncorrect), "the colours");
        Assert.That(manager._HintManager!.pCurrentStep!._Name, Is.EqualTo("Drag"), "a hand pulls it out");
        var told = CountTold();
        game.Run(40);
        Assert.That(CountTold(), Is.EqualTo(told), "who waits makes no more mistakes");

        int CountTold() =>
            manager.pQuestion!.pUserQuestionAnswer!.AnswerAttempts.Sum(attempt => attempt.Answers!.Count);
    }

    /// <summary>Help may be due while the right bubble is still on its way.</summary>
    [Test]
    public void TheHandOnlyPointsAtTheRightBubble()
    {
        using var game = HeadlessGame.Start("Tank", grade: DEZidaz.Grade.First);
        var manager = Stage.FindFirst<GameManager>()!;
        for (var seed = 1; seed <= 5; seed++)
        {
            Chance.Seed(seed);
            manager.OnQuestionLoaded(manager.pQuestion);
            manager._HintManager!.HintSoon();
            game.RunUntil(() => manager._HintManager.pCurrentStep != null, "the hand");
            var (bubble, _) = manager.FindMove(true)!.Value;
            var hand = manager._HintManager.pCurrentStep!._HintSubSteps[0]._StartValue;
            game.Run(1);
            Assert.That(Vector2.Distance(Finger.Place(bubble), hand.AsVector2()), Is.LessThan(20));
            manager._HintManager.Stop();
            manager._HintManager.pCurrentStep = null;
        }
    }

    /// <summary>A small child doesn't wait between two taps.</summary>
    [TestCase(.3f)]
    [TestCase(1.1f)]
    public void WhoTapsAgainAndAgainTakesABubbleOutOfTheRow(float pause)
    {
        using var game = HeadlessGame.Start("Tank", grade: DEZidaz.Grade.Kindergarten);
        game.RunUntil(() => FindMove(false) is { Where: not null }, "the bubbles");
        game.Run(3);
        var (bubble, gap) = FindMove(false)!.Value;
        game.Tap(Finger.Place(bubble));
        game.Run(1);
        Assert.That(gap!.Tag, Is.Not.Empty, "it lies there");
        for (var end = Clock.Game + 3; gap.Tag.Length > 0; game.Run(pause))
        {
            Assert.That(Clock.Game, Is.LessThan(end));
            game.Tap(Finger.Place(gap));
        }
    }

    [Test]
    public void BubblesThatMeetDisturbNobodysShuffling()
    {
        using var game = HeadlessGame.Start("Tank");
        game.RunUntil(() => FindMove(true) is { Where: not null }, "the bubbles");
        Chance.Seed(3);
        var next = Chance.Value;
        Chance.Seed(3);
        var bubble = Stage.FindFirst<Bubble>()!;
        bubble.pSeed = 9;
        bubble.ReInitiateInvoke(4);
        Assert.That(Chance.Value, Is.EqualTo(next));
    }

    [Test]
    public void NobodyIsToldWhatIsMissing()
    {
        using var game = HeadlessGame.Start("Tank", grade: DEZidaz.Grade.First);
        game.RunUntil(() => FindMove(true) is { Where: not null }, "the bubbles");
        var missing = Stage
            .FindFirst<GameManager>()!
            .pQuestion!.Answers!.FindAll(answer => answer.IsCorrectAnswer)
            .Select(answer => answer.GetSound("SFX"))
            .ToArray();
        Assert.That(missing, Has.All.Not.Null);
        for (var end = Clock.Game + 8; Clock.Game < end; Stage.Tick())
            Assert.That(DEZidaz.Speech.IsSaying(missing), Is.False);
    }

    [Test]
    public void WhoTakesABubbleDuringTheQuestionHearsNoOtherNumber()
    {
        using var game = HeadlessGame.Start("Tank", grade: DEZidaz.Grade.Second);
        game.RunUntil(() => FindMove(true) is { Where: not null }, "the bubbles");
        game.Run(1);
        var question = DEZidaz.SoundChannel.FindChannel(DEZidaz.Speech.Pool, "VOChannel")!.pClip;
        Finger.Press(Finger.Place(FindMove(true)!.Value.What));
        game.RunUntil(() => !DEZidaz.Speech.IsSaying(question), "the end of the question");
        Assert.That(DEZidaz.Speech.pIsSpeaking, Is.False);
    }

    private static (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        Stage.FindFirst<GameManager>()?.FindMove(isRight);

    private static Vector2 PlaceOf(Bubble bubble) => bubble.Transform.Position.AsVector2();
}
