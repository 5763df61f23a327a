/*
 * Changes the level in a headless game and checks one pixel of the load screen, to prove that a
 * picture is drawn meanwhile.
 */
namespace Zidaz.Tests;

using DEZidaz;

public class UILoadingTests
{
    [Test]
    public void APictureStandsBeforeAChangingLevel()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => !ResourceManager.pLevelLoadingScreen, "the village");
        ResourceManager.LoadLevel("AvatarCreator");
        game.RunUntil(() => Stage.FindFirst<UILoading>() != null, "the load screen");
        game.Run(.05f);
        var sky = Shots.Save("load-screen").GetPixel(640, 600);
        // Pure white fails, because its red of 1 isn't below .95.
        Assert.That(sky.R, Is.LessThan(sky.B - .05f), "blue, not an empty white");
    }
}
