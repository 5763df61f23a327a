namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.FreePlay;

public class FreePlayTests
{
    [Test]
    public void AChildFindsAGameByPicturesAndComesBackToTheSamePage()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        Open(game);
        Shots.Save("free-play");
        for (var page = 0; page < 3; page++)
        {
            Choose(game);
            game.Run(.5f);
        }
        Shots.Save("free-play-lessons");
        var steps = Stage.FindFirst<UINavigationStackMenu>()!.pChildWidgets.ConvertAll(step => step.Name);
        Assert.That(steps, Has.Count.EqualTo(3));
        Choose(game);
        game.RunUntil(() => Stage.Scene.Name != "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the game");
        Assert.That(Map.pIsFreePlayMode);
        Map.OnGameExit();
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the harbour");
        if (Stage.FindFirst<UIFreePlay>() == null) Open(game);
        game.RunUntil(() => Stage.FindFirst<UINavigationStackMenu>()!.pChildWidgets.Count == 3, "the page that was left");
        Assert.That(Stage.FindFirst<UINavigationStackMenu>()!.pChildWidgets.ConvertAll(step => step.Name), Is.EqualTo(steps));
    }

    private static void Open(HeadlessGame game)
    {
        ObjectTemplateLoader.Load(GameConfig.GetKeyData("FreePlay"), null, true, false);
        game.RunUntil(() => Stage.FindFirst<UIFreePlay>() is { } screen && screen._UICategoriesMenu.pChildWidgets.Count > 0, "free play");
        game.Run(1);
    }

    private static void Choose(HeadlessGame game)
    {
        var menu = Stage.FindAll<DEZidaz.FreePlay.UISelectableMenu>().Find(menu => menu.pVisibleInHierarchy)!;
        game.Tap(Finger.Place(menu.pChildWidgets[0].Owner));
    }
}
