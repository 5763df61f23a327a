namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.LaneCross.OneToOne;

public class ShipsTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Ships");

    [Test]
    public void ALevelInTheSceneComesFirst()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var (level, isLaidOut) = (new SceneObject(GameManager.LevelInScene), false);
        new LevelLoader().InstantiateLevelByIndex(level, "RS_DATA/levels/ships", 0, isLoaded => isLaidOut = isLoaded);
        game.RunUntil(() => isLaidOut, "a level");
        level.Keep();
        ResourceManager.LoadLevel("Ships");
        game.RunUntil(() => Stage.FindFirst<LevelManager>() is { pQuestions.Count: > 0 }, "ships");
        Assert.That(Stage.FindFirst<LevelManager>()!.pQuestions, Has.All.Matches<Ship>(ship => ship.Owner.Parent == level));
    }
}
