namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Recognition.Letters;

public class BalloonsTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Balloons");

    [TestCase(Grade.Preschool, true)]
    [TestCase(Grade.Kindergarten, false)]
    public void AfterFourBalloonsTheChildMayGoOn(Grade grade, bool isEmpty)
    {
        using var game = HeadlessGame.Start("Balloons", grade: grade);
        var screen = Stage.FindFirst<UIMain>()!;
        var bursts = 0;
        while (!screen._NextButton!.pInteractableInHierarchy)
        {
            game.RunUntil(() => screen._GameManager.FindMove(true) != null, "a balloon");
            var balloon = screen._GameManager.FindMove(true)!.Value.What.Get<AnswerWidget>()!;
            game.Tap(Finger.Place(balloon.Owner));
            bursts++;
            game.RunUntil(() => !balloon.pVisible, "its end");
        }
        Assert.That(bursts, Is.EqualTo(4));
        var first = screen._GameManager.pQuestion;
        game.Tap(Finger.Place(screen._NextButton.Owner));
        Assert.That(Speech.IsSaying(screen._GameManager._OnCompleteVO._Clips), Is.EqualTo(isEmpty), "\"all of them\"");
        game.RunUntil(() => screen._GameManager.pQuestion != first, "the next question");
    }

    [Test]
    public void TheLastBalloonIsSoonBack()
    {
        using var game = HeadlessGame.Start("Balloons");
        var balloons = Stage.FindFirst<UIMain>()!.pWidgetPool.Where(balloon => balloon.IsActive).ToArray();
        game.RunUntil(() => balloons[0].pPosition.Y > 100, "the first balloon");
        foreach (var other in balloons.Skip(1))
            other.Owner.Active = false;
        var seen = Clock.Game;
        var longest = 0d;
        for (var end = Clock.Game + 30; Clock.Game < end; Stage.Tick())
        {
            if (balloons[0].pPosition.Y < Screen.Height + balloons[0].pRectTransform!.Size.Y / 2)
                seen = Clock.Game;
            longest = Math.Max(longest, Clock.Game - seen);
        }
        Assert.That(longest, Is.InRange(.1, 1.5));
    }

    [Test]
    public void AHandCanPointAtEachThatComesAgain()
    {
        using var game = HeadlessGame.Start("Balloons");
        var play = Stage.FindFirst<GameManager>()!;
        var balloons = play._UIMain.pWidgetPool.Where(balloon => balloon.IsActive).ToArray();
        game.RunUntil(() => balloons[1].pPosition.Y > 100, "the second balloon");
        foreach (var other in balloons.Skip(2))
            other.Owner.Active = false;
        for (var way = 0; way < 6; way++)
        {
            var balloon = balloons[way % 2];
            game.RunUntil(() => balloon.pPosition.Y < 0, "its next way");
            game.RunUntil(() => balloon.pPosition.Y > Screen.Height / 2f, "the middle of the screen");
            Assert.That(play.IsWidgetInsideCircle(balloon));
        }
    }

    [Test]
    public void ABalloonAtWhichAHandPointsWaitsAndBurstsAtOneTap()
    {
        using var game = HeadlessGame.Start("Balloons");
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play._HintManager!._AnimObject!.IsActive, "the hand");
        var balloon = play.FindMove(true)!.Value.What.Get<AnswerWidget>()!;
        var place = balloon.pPosition;
        game.Run(1);
        Assert.That(balloon.pPosition, Is.EqualTo(place));
        game.Tap(Finger.Place(balloon.Owner));
        Assert.That(balloon.pPopped);
    }

    [TestCase(false, TestName = "ABalloonWaitsForAFingerThatIsSlowToLift")]
    [TestCase(true, TestName = "ABalloonWaitsForAFingerThatHasFollowedTheHand")]
    public void APressedBalloonBursts(bool isHinted)
    {
        using var game = HeadlessGame.Start("Balloons");
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(
            () => play.FindMove(true) != null && play._HintManager!._AnimObject!.IsActive == isHinted,
            "a balloon"
        );
        var balloon = play.FindMove(true)!.Value.What.Get<AnswerWidget>()!;
        Finger.Press(Finger.Place(balloon.Owner));
        game.Run(2);
        play._UIMain.HoldBalloons(true);
        foreach (var passing in play._UIMain.pWidgetPool)
            passing.pPosition = balloon.pPosition;
        game.Run(.1f);
        Finger.Lift();
        game.Run(.1f);
        Assert.That(balloon.pPopped);
    }

    [TestCase(120, 140, 0, TestName = "ABalloonIsNotCoveredByTheCornerOfAnother")]
    [TestCase(60, 40, 1, TestName = "ABalloonIsCoveredByOneInFrontOfIt")]
    public void TheBalloonThatIsSeenBursts(int left, int below, int seen)
    {
        using var game = HeadlessGame.Start("Balloons");
        var play = Stage.FindFirst<GameManager>()!;
        var balloons = play._UIMain.pWidgetPool;
        game.RunUntil(() => balloons[1].pPosition.Y > 0, "two balloons");
        play._UIMain.HoldBalloons(true);
        balloons[0].pPosition = new Vector3(640, 400, 0);
        balloons[1].pPosition = new Vector3(640 - left, 400 - below, 0);
        Assert.That(play.FindMove(true)?.What, Is.EqualTo(balloons[seen].Owner), "the hand points at what is seen");
        game.Tap(Finger.Place(balloons[0].Owner));
        Assert.That(balloons.FindIndex(balloon => balloon.pPopped), Is.EqualTo(seen));
    }

    [Test]
    public void ABurstingBalloonEndsTheQuestionSoThatItsNameDoesNot()
    {
        using var game = HeadlessGame.Start("Balloons");
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => Speech.pIsSpeaking && play.FindMove(true) != null, "a balloon while the question is asked");
        game.Tap(Finger.Place(play.FindMove(true)!.Value.What));
        Assert.That(Speech.pIsSpeaking, Is.False);
    }
}
