namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Cutscene;
using MyFriends;

public class FriendsTests
{
    private static CutsceneManager Films => Stage.FindFirst<CutsceneManager>()!;

    [Test]
    public void FriendsIntroduceThemselvesAndReadABook()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => UserState.pIsReady, "the child's record");
        ResourceManager.LoadLevel("NPCWelcomeZVQ");
        game.RunUntil(() => Stage.FindFirst<CutsceneManager>() is { pIsCutSceneActive: true }, "Pip, who begins by herself the first time");
        game.Run(2);
        Shots.Save("friends-film");
        game.RunUntil(() => !Films.pIsCutSceneActive, "the end of her film");
        game.Run(1);
        Shots.Save("friends");
        foreach (var friend in new[] { "Hopper", "Bruno", "Pip" })
        {
            game.Tap(friend);
            game.RunUntil(() => Films.pIsCutSceneActive, friend);
            game.Run(1);
            Shots.Save("friends-" + friend);
            Films.Skip();
            game.Run(.5f);
        }
        game.Tap("BtnBooks");
        game.RunUntil(() => Stage.FindFirst<UIStorybook>() is { pVisible: true } && Stage.Find("Books")!.Get<UIMenu>()!.pChildWidgets.Count > 0, "the books");
        game.Run(2);
        Shots.Save("friends-books");
        game.Tap(Finger.Place(Stage.Find("Books")!.Get<UIMenu>()!.pChildWidgets[0].Owner));
        game.RunUntil(() => Stage.Scene.Name == "RtlStorybookZVQ" && !ResourceManager.pLevelLoading, "the book");
        Map.OnGameExit();
        game.RunUntil(() => Stage.Scene.Name == "NPCWelcomeZVQ" && Stage.FindFirst<UIStorybook>() is { pVisible: true }, "the shelf that was left");
        game.Run(1);
        game.Tap("BtnBack");
        game.Run(.5f);
        game.Tap("BtnNext");
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the way home");
    }
}
