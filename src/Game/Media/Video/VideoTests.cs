/*
 * Plays through the cinema in a headless game with simulated taps and drags, and checks the
 * player, the speech and the achievements. The first test is one long visit: main menu, film list,
 * a film, the achievements and back out. Its steps build on the state left by the ones before, so
 * their order matters. The second opens the screen directly and checks that dragging the progress
 * bar does not count a film more than once.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Video;

/// <summary>Tests of the open-air cinema.</summary>
public class VideoTests
{
    [Test]
    public void AFilmOfTheListPlaysAndClosesAgain()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.Run(2);
        game.Tap("BtnNextPage");
        game.Run(2);
        Shots.Save("videos-jetty");
        // The greeting uses the same channel as the button's word, which is checked next, so it
        // has to be over first.
        game.RunUntil(
            () => SoundChannel.FindChannel("VO_Pool", "VOChannel") is { pIsPlaying: false },
            "the end of the greeting"
        );
        game.Tap("BtnVideos");
        Assert.That(
            SoundChannel.FindChannel("VO_Pool", "VOChannel")!.pClip?.Name,
            Is.EqualTo("button-videos"),
            "a tapped button says its word"
        );
        // The menu fills after the list has loaded, so the number of films in the first category
        // shows that the screen is ready.
        game.RunUntil(
            () => Stage.FindFirst<UIVideos>() is { } videos && videos._VideosMenu.pChildWidgets.Count == 5,
            "the films"
        );
        game.Run(1);
        Shots.Save("videos");
        Assert.That(
            Stage.FindFirst<TutorialManager>()!.GetStepName(),
            Is.EqualTo("films"),
            "the first visit is explained"
        );
        game.RunUntil(
            () => Stage.FindFirst<TutorialManager>()!.GetStepName() == "tabs",
            "the word about the other films"
        );
        game.Tap(Finger.Place(Stage.FindFirst<UIVideos>()!._VideosMenu.pChildWidgets[0].Owner));
        game.RunUntil(() => Stage.FindFirst<FilmPlayer>() is { IsPlaying: true }, "the film");
        // The tap runs EndTutorial, whose Exit has to record the tutorial as seen and remove its
        // manager.
        Assert.That(
            UserState.TutorialComplete("MyVideosTutorial") && Stage.FindFirst<TutorialManager>() == null,
            "who has found a film needs no more words"
        );
        game.Run(2);
        Shots.Save("videos-film");
        var controller = Stage.FindFirst<VideoController>()!;
        Assert.That((controller.pTimeElapsed, controller.pDuration), Is.EqualTo((2f, 16f)).Within(1f));
        controller.Seek(.5f);
        game.Run(.2f);
        // Half of 16 seconds is 8; after another 0.2 seconds the share is 8.2 / 16 = 0.51, which
        // the tolerance allows.
        Assert.That(controller.pNormalizedTime, Is.EqualTo(.5f).Within(.05f));
        // Back to the start, so that the 14 seconds of listening fit into the film; from the
        // middle it would end after 8.
        controller.Seek(0);
        var invitation = Library.Load<SoundClip>("videos-tap");
        for (var second = 0; second < 14; second++)
        {
            game.Run(1);
            Assert.That(Speech.IsSaying(invitation), Is.False, "nobody speaks during the film");
        }
        game.Tap("BtnClose");
        game.Run(1);
        Assert.That(Stage.FindFirst<UIVideoController>()!.pVisible, Is.False);
        Assert.That(controller.pIsPlaying, Is.False);
        game.RunUntil(() => Speech.IsSaying(invitation), "the invitation to whoever does nothing");

        var videos = Stage.FindFirst<UIVideos>()!;
        ObjectTemplateLoader.Load(GameConfig.GetKeyData("UIAchievement"), null);
        // UIVideos hides itself when the achievements open, so both conditions together show that
        // its handler has run.
        game.RunUntil(
            () => Stage.FindFirst<UIAchievements>() != null && !videos.pVisible,
            "the achievements in place of the films"
        );
        game.Run(1);
        game.Tap("PfUIAchievements/BtnBack");
        game.Run(1);
        // Reappearing rebuilds the menu. Five films show that it was cleared first and filled from
        // the same category.
        Assert.That((videos.pVisible, videos._VideosMenu.pChildWidgets.Count), Is.EqualTo((true, 5)));
        game.Tap(videos._BackButton!.Name);
        game.Run(1);
        Assert.That(Stage.FindFirst<UIVideos>() == null);
    }

    [Test]
    public void AFilmCountsOnceHoweverTheBarIsMoved()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => AchievementManager.pIsReady && !ResourceManager.pLevelLoadingScreen, "the titles");
        ObjectTemplateLoader.Load(GameConfig.GetKeyData("MyVideos"), null, true);
        game.Tap("The Itsy Bitsy Spider");
        game.RunUntil(() => Stage.FindFirst<FilmPlayer>() is { IsPlaying: true }, "the film");
        var bar = Finger.Place(Stage.FindFirst<VideoSlider>()!.Owner);
        Finger.Press(bar);
        // Holds the finger down throughout and drags the bar to the right and back, so that the
        // end could be reached several times in one touch.
        for (var time = 0; time < 5; time++)
        {
            Finger.Move(bar + new Vector2(400, 0));
            Finger.Move(bar);
        }
        Finger.Lift();
        // Leaves time for a late end of the film to be counted too, before the progress is read.
        game.Run(3);
        var films = AchievementNameIDMapConfig.pInstance!.GetAchievement(AchievementManagerZVQ.Video);
        // Exactly 1 proves both that the film counted and that the repeated drags added nothing.
        Assert.That(AchievementManager.GetAchievementProgress(films), Is.EqualTo(1));
    }
}
