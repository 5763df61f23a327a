namespace Zidaz.Tests;

using ZVQMiniGames.Recognition.Letters;

public class BalloonsTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Balloons", right => Stage.FindAll<AnswerWidget>()
        .Find(balloon => right && balloon.pInteractableInHierarchy && !balloon.pPopped && balloon.pPosition.Y is > 100 and < 560)?.Owner);

    [Test]
    public void AfterFourBalloonsTheChildMayGoOn()
    {
        using var game = HeadlessGame.Start("Balloons");
        var (screen, bursts) = (Stage.FindFirst<UIMain>()!, 0);
        while (!screen._NextButton!.pInteractableInHierarchy)
        {
            AnswerWidget? balloon = null;
            game.RunUntil(() => (balloon = screen.pWidgetPool.Find(one => one.pInteractableInHierarchy && !one.pPopped && one.pPosition.Y is > 100 and < 560)) != null, "a balloon");
            game.Tap(Finger.Place(balloon!.Owner));
            bursts++;
            game.RunUntil(() => !balloon.pVisible, "its end");
        }
        Assert.That(bursts, Is.EqualTo(4));
        game.Tap(Finger.Place(screen._NextButton.Owner));
        game.RunUntil(() => Stage.FindFirst<DEZidaz.UIRewardsDBZVQ>() is { pVisible: true }, "the reward");
    }
}
