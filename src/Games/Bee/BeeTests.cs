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
        var (manager, bee, lanes) = (Stage.FindFirst<GameManager>()!, Stage.FindFirst<Bee>()!, Stage.FindFirst<LaneController>()!);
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
}
