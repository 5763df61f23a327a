namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Cutscene;
using MyFriends;

/// <summary>Tests of the friends' place, with its films and books.</summary>
public class FriendsTests
{
    private static CutsceneManager Films => Stage.FindFirst<CutsceneManager>()!;

    private static FilmPlayer? Playing => Stage.FindAll<FilmPlayer>().Find(player => player.IsPlaying);

    [Test]
    public void FriendsIntroduceThemselvesAndReadABook()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => UserState.pIsReady, "the child's record");
        ResourceManager.LoadLevel("NPCWelcomeZVQ");
        game.RunUntil(
            () => Stage.FindFirst<CutsceneManager>() is { pIsCutSceneActive: true },
            "Pip, who begins by herself the first time"
        );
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
        game.Tap("Crab");
        game.Run(.2f);
        Assert.That(Stage.Find("Crab")!.Get<ZVAnimator>()!.IsPlaying("Dance"), "who is tapped dances");
        game.Tap("BtnBooks");
        game.RunUntil(
            () =>
                Stage.FindFirst<UIStorybook>() is { pVisible: true }
                && Stage.Find("Books")!.Get<UIMenu>()!.pChildWidgets.Count == 6,
            "the books"
        );
        game.Run(2);
        Shots.Save("friends-books");
        game.Tap(Finger.Place(Stage.Find("Books")!.Get<UIMenu>()!.pChildWidgets[2].Owner));
        game.RunUntil(() => Stage.Scene.Name == "RtlStorybookZVQ" && !ResourceManager.pLevelLoading, "the book");
        game.RunUntil(
            () =>
                Stage.FindFirst<OrvaloContentManager>()!.pQuestionResponse?.GameSetup?.GameContentName
                == "K.ST.1-Story",
            "a book of another year"
        );
        Map.OnGameExit();
        game.RunUntil(
            () => Stage.Scene.Name == "NPCWelcomeZVQ" && Stage.FindFirst<UIStorybook>() is { pVisible: true },
            "the shelf that was left"
        );
        game.RunUntil(() => !Speech.pIsSpeaking, "the end of the invitation");
        game.RunUntil(() => Speech.pIsSpeaking, "another one to whoever does nothing");
        Finger.Strike(KeyCode.Escape);
        game.Run(.5f);
        Assert.That(Stage.FindFirst<UIMyFriends>()!.pVisible, "the back key closes the shelf first");
        Assert.That(Speech.pIsSpeaking, Is.False, "nobody offers books that are no longer in sight");
        Finger.Strike(KeyCode.Escape);
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the way home");
    }

    [Test]
    public void WhoReadsFirstMeetsTheFriendsAfterwards()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        new SceneObject("Steps").Add<FUEManager>()._FUESteps = [];
        game.RunUntil(
            () => FUEManager.pIsComplete && Stage.FindFirst<CommonLevel>() is { pInitialized: true },
            "a child that knows the game"
        );
        ResourceManager.LoadLevel("NPCWelcomeZVQ");
        game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>("friends-first")), "the words before Pip's film");
        game.Tap("BtnBooks");
        game.Run(1);
        game.Tap("BtnBack");
        game.Run(1);
        game.Tap("Hopper");
        game.RunUntil(() => Films.pIsCutSceneActive, "the first film");
    }

    [Test]
    public void NobodyCallsFromBelowTheTrophyRoom()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => UserState.pIsReady, "the child's record");
        foreach (var key in new[] { "MyFriendsTutorial", "FIRST_INRODUCTION_COMPLETE" })
            UserState.AddTutorial(key);
        ResourceManager.LoadLevel("NPCWelcomeZVQ");
        game.RunUntil(() => Stage.FindFirst<UIMyFriends>() != null && !ResourceManager.pLevelLoading, "the friends");
        TrophyRoomZVQ.Open();
        game.RunUntil(() => Stage.FindFirst<TrophyRoomZVQ>() != null, "the trophy room");
        for (var second = 0; second < 20; second++)
        {
            game.Run(1);
            Assert.That(Speech.IsSaying(Library.Load<SoundClip>("friends-tap")), Is.False);
        }
    }

    /// <summary>The child hasn't seen the first of a land's three films, so the second is the first that it can play.</summary>
    [Test]
    public void FilmsThatWereSeenOnTheWayPlayAgain()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => UserState.pIsReady, "the child's record");
        string[] seen = ["CutsceneHarbour1_Preschool", "CutsceneHarbour2", "CutsceneMountain0_First"];
        foreach (var key in seen.Append("FIRST_INRODUCTION_COMPLETE"))
            UserState.AddTutorial(key);
        ResourceManager.LoadLevel("NPCWelcomeZVQ");
        game.RunUntil(() => Stage.FindFirst<UICutscene>() != null && !ResourceManager.pLevelLoading, "the friends");
        var tour = Stage.FindFirst<TutorialManager>()!;
        Assert.That(Stage.FindFirst<UIMyFriends>()!.IsTutorialComplete(), Is.False, "the place is explained first");
        game.RunUntil(() => tour == null, "the end of the tour");
        var screen = Stage.FindFirst<UICutscene>()!;
        var land = screen._CutsceneConfig.pCurGradeCutsceneData!._MapData[0];
        var own = land._Cutscenes;
        try
        {
            land._Cutscenes =
            [
                own[0],
                new CutsceneData { _DisplayName = "Harbour", _CutsceneURL = "films/FilmWeek.play" },
                new CutsceneData { _CutsceneURL = "films/FilmYear.play" },
            ];
            game.Tap("BtnFilms");
            game.RunUntil(() => screen._CutscenesMenu.pChildWidgets.Count == 3, "the films");
            game.Run(1);
            Shots.Save("friends-seen");
            Assert.That(
                screen._MapsMenu.pChildWidgets.ConvertAll(item => item.pState == WidgetState.INTERACTIVE),
                Is.EqualTo(new[] { true, false, false, true }),
                "and the land that was reached in another year"
            );
            Assert.That(
                screen._CutscenesMenu.pChildWidgets.ConvertAll(item => item.pState == WidgetState.INTERACTIVE),
                Is.EqualTo(new[] { false, true, true })
            );
            Assert.That(
                screen._CutscenesMenu.pChildWidgets.ConvertAll(item =>
                    item.Owner.FindBelow("Play")!.Get<Image>()!.Color.A
                ),
                Is.EqualTo(new[] { 0f, 1, 1 }),
                "what can't be played has no play button"
            );
            foreach (var closed in new[] { screen._MapsMenu.pChildWidgets[1], screen._CutscenesMenu.pChildWidgets[0] })
            {
                game.RunUntil(() => !Speech.pIsSpeaking, "silence");
                game.Tap(Finger.Place(closed.Owner));
                game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>("map-opens")!), "how it opens");
            }
            game.Tap(Finger.Place(screen._CutscenesMenu.pChildWidgets[1].Owner));
            game.RunUntil(() => Playing?.Address == "films/FilmWeek.play", "the film");
            var panel = Stage.FindFirst<DEZidaz.Video.UIVideoController>()!;
            Assert.That(panel._PrevButton!.pState, Is.EqualTo(WidgetState.DISABLED));
            Assert.That(panel._NextButton!.pState, Is.EqualTo(WidgetState.INTERACTIVE));
            game.Tap("BtnNextFilm");
            game.RunUntil(() => Playing?.Address == "films/FilmYear.play", "the next film");
            game.Run(1);
            Shots.Save("friends-seen-film");
            game.Tap("BtnWhole");
            game.Run(1);
            Assert.That(panel._FullScreenDisplay!.IsActive, "the film fills the screen");
            Assert.That(panel._DefaultScreenDisplay!.IsActive, Is.False);
            Shots.Save("friends-seen-whole");
            game.Tap("BtnWhole");
            game.Run(1);
            Assert.That(panel._DefaultScreenDisplay!.IsActive);
            game.Tap("BtnWhole");
            Playing!.Time = 1000;
            game.RunUntil(() => screen._MapsMenu.pVisible, "the list after the film");
            Assert.That(UI._GlobalExclusiveUI == null, "nothing lies over it");
            game.RunUntil(
                () => Speech.IsSaying(Library.Load<SoundClip>("friends-films")),
                "the invitation to whoever does nothing"
            );
            game.Tap(Finger.Place(screen._CutscenesMenu.pChildWidgets[1].Owner));
            game.RunUntil(() => Playing?.Address == "films/FilmWeek.play", "the film again");
            Assert.That(Speech.pIsSpeaking, Is.False, "nobody speaks into it");
        }
        finally
        {
            land._Cutscenes = own;
        }
    }
}
