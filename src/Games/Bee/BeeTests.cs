namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.LaneCross;
using ZVQMiniGames.LaneCross.Bee;
using GameManager = ZVQMiniGames.LaneCross.Bee.GameManager;

public class BeeTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Bee");

    [TestCase(Play.Right)]
    [TestCase(Play.Wrong)]
    [TestCase(Play.Impatiently)]
    public void WhoHopsArrives(Play way) => GamePlayer.Play(way, "Bee", Grade.First);

    [Test]
    public void BumpsMakeItEasier()
    {
        using var game = HeadlessGame.Start("Bee");
        var manager = Stage.FindFirst<GameManager>()!;
        var bee = Stage.FindFirst<Bee>()!;
        var lanes = Stage.FindFirst<LaneController>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the first question");
        manager.pLevel = 2;
        foreach (var factor in new[] { 1, .5f, .5f, .5f })
        {
            game.RunUntil(() => bee.pIsSteered, "the bee");
            Stage.FindFirst<Obstacle>()!.Transform.Position = bee.Transform.Position += Vector3.UnitY;
            game.RunUntil(() => !bee.pIsSteered, "a bump");
            Assert.That(lanes.pSpeedIncreaseFactor, Is.EqualTo(factor));
        }
        game.RunUntil(() => bee.pIsSteered, "the bee once more");
        Assert.That(Stage.FindAll<Obstacle>(), Is.Empty);
        manager.OnGameComplete();
        Assert.That(manager.pLevel, Is.EqualTo(1), "for the next game");
    }

    /// <summary>Whoever listens isn't distracted. Whoever already knows the answer needn't wait.</summary>
    [Test]
    public void TheLanesStandStillUntilTheQuestionHasBeenSpokenOrTouched([Values] bool isTouched)
    {
        using var game = HeadlessGame.Start("Bee");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.pIsListening, "the question");
        game.Run(.1f);
        var snail = Stage.FindFirst<Obstacle>()!.Transform;
        var place = snail.Position;
        game.Run(.5f);
        Assert.That(snail.Position, Is.EqualTo(place));
        if (isTouched)
            game.Tap(Finger.Place(manager.FindMove(true)!.Value.What));
        game.RunUntil(() => snail.Position != place, "the next step");
        Assert.That(Speech.pIsSpeaking, Is.EqualTo(isTouched));
    }

    [Test]
    public void AfterATumbleItArrivesUpright()
    {
        using var game = HeadlessGame.Start("Bee", grade: Grade.First);
        var bee = Stage.FindFirst<Bee>()!;
        game.RunUntil(() => bee.pIsSteered, "the bee");
        bee.Transform.Position += new Vector3(1, 2, 0);
        bee.ResetToOnScreenPosition(1);
        var last = Vector3.UnitY;
        game.RunUntil(
            () =>
            {
                Assert.That(Maths.Angle(last, bee.Transform.Up), Is.LessThan(30));
                last = bee.Transform.Up;
                return bee.pIsSteered;
            },
            "its place"
        );
    }

    [Test]
    public void WhoIsSweptAwayIsNotFollowed()
    {
        using var game = HeadlessGame.Start("Bee");
        var lanes = Stage.FindFirst<LaneController>()!;
        game.RunUntil(() => Stage.FindFirst<Obstacle>() != null, "the lanes");
        game.Run(1);
        var isSwept = false;
        lanes.Reset(() => isSwept = true);
        game.RunUntil(() => isSwept, "the end");
        Assert.That(
            Stage.FindAll<Obstacle>().Where(obstacle => MathF.Abs(obstacle.Transform.Position.X) < 6.4f),
            Is.Empty
        );
    }

    [Test]
    public void AFingerThatRestsLeadsAlsoAfterABump()
    {
        using var game = HeadlessGame.Start("Bee", grade: Grade.First);
        var manager = Stage.FindFirst<GameManager>()!;
        var bee = Stage.FindFirst<Bee>()!;
        game.Run(.5f);
        Finger.Press(new Vector2(300, 50));
        game.RunUntil(() => bee.Transform.Position.X < -2, "the bee, to who came too early");
        game.RunUntil(() => manager.FindMove(true) != null, "the first question");
        Stage.FindFirst<Obstacle>()!.Transform.Position = bee.Transform.Position;
        game.RunUntil(() => !bee.pIsSteered, "a bump");
        game.RunUntil(() => bee.pIsSteered && bee.Transform.Position.X > -1, "its place");
        game.RunUntil(() => bee.Transform.Position.X < -2, "the bee once more");
    }

    [Test]
    public void AThumbThatHoldsTheDeviceDoesNotLead()
    {
        using var game = HeadlessGame.Start("Bee", grade: Grade.First);
        var manager = Stage.FindFirst<GameManager>()!;
        var bee = Stage.FindFirst<Bee>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the first question");
        Stage.FindFirst<LaneController>()!.DestroyLanes();
        Finger.Press(new Vector2(10, 50));
        game.Run(.5f);
        Finger.Press(new Vector2(900, 50), 1);
        Finger.Lift(1);
        game.RunUntil(() => bee.Transform.Position.X > 1, "the place that was tapped");
        Finger.Move(new Vector2(200, 50));
        game.RunUntil(() => bee.Transform.Position.X < -2, "the thumb, which shows the way now");
    }

    [Test]
    public void ATapCountsBeforeTheBeeIsThere([Values(Grade.Preschool, Grade.First)] Grade grade)
    {
        using var game = HeadlessGame.Start("Bee", grade: grade);
        var manager = Stage.FindFirst<GameManager>()!;
        var bee = Stage.FindFirst<Bee>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the first question");
        Stage.FindFirst<LaneController>()!.DestroyLanes();
        for (var tap = 0; tap < 3; tap++)
        {
            var question = manager.pQuestion;
            game.Tap(Finger.Place(manager.mAnswerBoxes.Find(flower => flower.pAnswerContent!.IsCorrectAnswer)!.Owner));
            game.RunUntil(() => manager.pQuestion != question, "the next question");
            game.RunUntil(
                () => manager.mAnswerBoxes[0].pIsVisible && bee.Transform.Position.Y < -4,
                "the bee, which isn't there yet"
            );
        }
    }

    /// <param name="flower">The one that is tapped while the bee is passing the second one on its way to the first.</param>
    [TestCase(0)]
    [TestCase(1)]
    public void OnlyTheTappedFlowerCounts(int flower)
    {
        using var game = HeadlessGame.Start("Bee", grade: Grade.First);
        var manager = Stage.FindFirst<GameManager>()!;
        var bee = Stage.FindFirst<Bee>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the first question");
        Stage.FindFirst<LaneController>()!.DestroyLanes();
        var flowers = manager.mAnswerBoxes.OrderBy(one => one.Transform.Position.X).ToArray();
        bee.Transform.Position = new Vector3(1.65f, .5f, 0);
        game.Tap(Finger.Place(flowers[0].Owner));
        game.RunUntil(() => bee.Transform.Position.X < .3f, "the second flower");
        game.Tap(Finger.Place(flowers[flower].Owner));
        game.RunUntil(() => !bee.pIsSteered, "an answer");
        var reached = flowers.MinBy(one => Vector3.Distance(one.Transform.Position, bee.Transform.Position));
        Assert.That(reached, Is.EqualTo(flowers[flower]));
    }

    [Test]
    public void WhoTriesTheBeeOutDuringTheIntroductionHasNotAnswered()
    {
        using var game = HeadlessGame.Start("Bee", grade: Grade.First);
        var manager = Stage.FindFirst<GameManager>()!;
        var bee = Stage.FindFirst<Bee>()!;
        game.RunUntil(() => bee.pIsSteered, "the bee");
        Stage.FindFirst<LaneController>()!.DestroyLanes();
        game.Tap(Finger.Place(manager.mAnswerBoxes[1].Owner));
        game.RunUntil(() => manager.mAnswerBoxes[1].pIsVisible, "the first question");
        var question = manager.pQuestion;
        game.Run(4);
        Assert.That(manager.pQuestion, Is.SameAs(question));
        Assert.That(manager.mAnswerBoxes.TrueForAll(flower => flower.pIsVisible));
    }

    [Test]
    public void ABumpDoesNotKeepTheAnswerBack()
    {
        using var game = HeadlessGame.Start("Bee", grade: Grade.First);
        var manager = Stage.FindFirst<GameManager>()!;
        var bee = Stage.FindFirst<Bee>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the first question");
        game.Run(.5f);
        var question = manager.pQuestion;
        for (var misses = 0; misses < 2; misses++)
        {
            game.RunUntil(() => manager.FindMove(false) != null, "a wrong flower");
            bee.Transform.Position = manager.FindMove(false)!.Value.What.Transform.Position;
            game.RunUntil(() => !bee.pIsSteered, "the way back");
        }
        game.RunUntil(() => !bee.Enabled, "the name of the right answer");
        // Make the bee collide while the right answer is being named.
        bee._AnimSpeed = .3f;
        Stage.FindFirst<Obstacle>()!.Transform.Position = bee.Transform.Position += Vector3.UnitY;
        game.RunUntil(() => manager.pQuestion != question, "the next question");
    }

    [Test]
    public void AFlowerCanBeTappedAtItsPetals()
    {
        using var game = HeadlessGame.Start("Bee");
        var manager = Stage.FindFirst<GameManager>()!;
        var bee = Stage.FindFirst<Bee>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the first question");
        var flower = manager.FindMove(true)!.Value.What;
        game.Tap(Finger.Place(flower) + new Vector2(0, Screen.Height * .115f));
        Assert.That(bee.pIsSteered, Is.False);
    }
}
