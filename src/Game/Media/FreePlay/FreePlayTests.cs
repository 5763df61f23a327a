/*
 * Plays free play through simulated taps in a headless game and checks the trail, the visible page
 * and the voices. Every test starts the main menu, opens the screen with Open and then taps the
 * first card of whichever page is visible. Waits of half a second between taps outlast the time
 * for which the screen ignores a double tap.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.FreePlay;

/// <summary>Tests of free play.</summary>
public class FreePlayTests
{
    [Test]
    public void AChildFindsAGameByPicturesAndComesBackToTheSamePage()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        Open(game);
        Shots.Save("free-play");
        List<string> steps = [];
        while (Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading)
        {
            // Taken before the tap, so after the loop it holds the trail of the page from which
            // the game was launched. That is the page that must come back.
            steps = Steps();
            Choose(game);
            var chosen = Steps();
            // Only the first page gets a second tap at once, with no time in between for the new
            // page to accept it.
            if (steps.Count == 0)
                Choose(game);
            Assert.That(Steps(), Is.EqualTo(chosen), "an eager finger's second tap chooses nothing");
            game.Run(.5f);
        }
        Assert.That(steps, Is.Not.Empty);
        game.RunUntil(() => Stage.Scene.Name != "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the game");
        Assert.That(Map.pIsFreePlayMode);
        Map.OnGameExit();
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the harbour");
        // The menu may already have opened free play again by itself.
        if (Stage.FindFirst<UIFreePlay>() == null)
            Open(game);
        game.RunUntil(() => Steps().Count > 0, "the page that was left");
        Assert.That(Steps(), Is.EqualTo(steps));
    }

    [Test]
    public void ADoubleTapOnTheArrowGoesBackOnePage()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        Open(game);
        for (var page = 0; page < 2; page++)
        {
            Choose(game);
            game.Run(.5f);
        }
        // The place is taken once, so all three taps hit the same spot, whichever page is shown.
        var back = Finger.Place(Stage.FindFirst<UIFreePlay>()!._BackButton!.Owner);
        var last = Page();
        game.Tap(back);
        var previous = Page();
        Assert.That(previous, Is.Not.EqualTo(last));
        game.Tap(back);
        // The second tap falls into the pause and must change nothing. The third comes after it
        // and must work.
        Assert.That(Page(), Is.EqualTo(previous));
        game.Run(.5f);
        game.Tap(back);
        Assert.That(Page(), Is.Not.EqualTo(previous));
    }

    [Test]
    public void AChosenCardIsNamedDuringTheWelcomeButNoneThatOpensAGame([Values] bool isAfterTheLastLesson)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        // With no page to return to, the welcome has to play even if the flag says that a game has
        // just ended.
        Map.pIsFreePlayMode = isAfterTheLastLesson;
        Open(game);
        var screen = Stage.FindFirst<UIFreePlay>()!;
        Assert.That(Speech.IsSaying(screen._IntroVO._Clips), "the welcome");
        // Read before the tap, since the card's page is hidden afterwards.
        var name = screen._UICategoriesMenu.pChildWidgets[0]._ClickEffects._Clip._AudioClip;
        Choose(game);
        Assert.That(Speech.IsSaying(name));
        while (!ResourceManager.pLevelLoading)
        {
            game.Run(.5f);
            // Earlier voices must have ended, so that any voice found after the loop comes from
            // the last tap.
            game.RunUntil(() => !Speech.pIsSpeaking, "silence");
            var card = Card();
            // The tap is made by hand so that the loop's condition is checked one tick after the
            // finger lifts.
            Finger.Press(card);
            Inputs.ReportTouch(0, TouchPhase.Ended, card);
            Finger.Ticks(1);
        }
        Assert.That(
            SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.pIsPlaying,
            Is.False,
            "the game's own voice comes next"
        );
    }

    /// <summary>
    /// Without a trail on the stage the list is empty, just as on the first page.
    /// </summary>
    private static List<string> Steps() =>
        Stage.FindFirst<UINavigationStackMenu>()?.pChildWidgets.ConvertAll(step => step.Name) ?? [];

    private static void Open(HeadlessGame game)
    {
        ObjectTemplateLoader.Load(GameConfig.GetKeyData("FreePlay"), null, true, false);
        game.RunUntil(
            () => Stage.FindFirst<UIFreePlay>() is { } screen && screen._UICategoriesMenu.pChildWidgets.Count > 0,
            "free play"
        );
        game.Run(1);
    }

    private static void Choose(HeadlessGame game) => game.Tap(Card());

    /// <summary>
    /// Needs a visible page with at least one card.
    /// </summary>
    private static Vector2 Card() => Finger.Place(Page()!.pChildWidgets[0].Owner);

    private static DEZidaz.FreePlay.UISelectableMenu? Page() =>
        Stage.FindAll<DEZidaz.FreePlay.UISelectableMenu>().Find(menu => menu.pVisibleInHierarchy);
}
