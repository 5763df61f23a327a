namespace Zidaz.Tests;

using ZVQMiniGames.Recognition.Letters;

public class BalloonsTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Balloons", right => Stage.FindAll<AnswerWidget>()
        .Find(balloon => right && balloon.pInteractableInHierarchy && !balloon.pPopped && balloon.pPosition.Y is > 100 and < 560)?.Owner);
}
