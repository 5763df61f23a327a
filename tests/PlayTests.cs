namespace Zidaz.Tests;

/// <summary>The game from its start, as a family plays it.</summary>
public class PlayTests
{
    [Test]
    public void AFirstStartAsksForTheName()
    {
        using var game = HeadlessGame.Start();
        game.Run(.5f);
        Shots.Save("start-title");
        game.RunUntil(() => Stage.Scene.Name == "LoginGuest" && !DEZidaz.ResourceManager.pLevelLoading, "the login");
        game.Run(3);
        Shots.Save("start-name");
    }
}
