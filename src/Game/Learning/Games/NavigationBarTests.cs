namespace Zidaz.Tests;

using DEZidaz;

public class NavigationBarTests
{
    [Test]
    public void TheBarFoldsOutAndLeadsHome()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => UserState.pIsReady, "the child's state");
        UserState.AddTutorial("AvatarCreatorTutorial");
        ResourceManager.LoadLevel("AvatarCreator");
        game.RunUntil(
            () => Stage.FindFirst<UIAvatarCustomizationZVQ>() is { pInteractableInHierarchy: true },
            "the changing room"
        );
        game.Run(2);
        var toggle = Stage.Find("BtnWays")!.Rect!;
        var home = Stage.Find("BtnHome")!.Rect!;
        Assert.That(home.AnchoredPosition, Is.EqualTo(toggle.AnchoredPosition), "it begins folded");
        game.Tap("BtnWays");
        game.Run(1);
        Shots.Save("navigation");
        Assert.That((home.AnchoredPosition.X, Stage.Find("RayHome")!.Transform.LocalScale.Y), Is.EqualTo((300f, 1f)));
        game.Tap("BtnWays");
        game.Run(1);
        Assert.That(home.AnchoredPosition, Is.EqualTo(toggle.AnchoredPosition));
        game.Tap("BtnWays");
        game.Run(1);
        game.Tap("BtnHome");
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the harbour");
    }
}
