namespace Zidaz.Tests;

using DEZidaz;

/// <summary>A family's first minutes with the game, against its real home server.</summary>
public class FirstStartTests
{
    [Test]
    public void AChildGoesFromTheFirstStartIntoTheGame()
    {
        using var game = HeadlessGame.Start();
        game.RunUntil(() => UIFUEEnterName.pInstance != null && UIFUEEnterName.pInstance.pVisibleInHierarchy, "the page for the name");
        game.Run(1);
        Shots.Save("first-name");
        game.Tap("EnterName/Panel/Name");
        game.Type("Mia");
        game.Tap("EnterName/Panel/Agree");
        Shots.Save("first-name-filled");
        game.Tap("EnterName/Panel/Start");
        game.RunUntil(() => Stage.FindFirst<UIFUEHello>() != null, "the child's own page");
        game.Run(1);
        Shots.Save("first-hello");
    }
}
