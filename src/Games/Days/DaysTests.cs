/*
 * Plays whole rounds of the day planner, and a few other games, without a screen, and checks what
 * state they reach. A test starts a game for a grade, confirms the level menu with its OK button,
 * then steers through simulated taps and drags. Where the second phase is needed, PlayUntil first
 * completes the page by repeating the move that the game's manager suggests. FindMove serves as
 * driver and as probe: after a check, its next suggestion shows what the game still counts as
 * missing.
 */
namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames;
using ZVQMiniGames.Calendar.Bosko;

public class DaysTests
{
    /// <summary>
    /// Values without arguments makes one test for each member of Play; the test passes when the
    /// round ends without an exception.
    /// </summary>
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Days", Grade.Kindergarten);

    /// <summary>The highest grade has the most gaps and the most questions.</summary>
    [Test]
    public void TheFullestPageEnds([Range(1, 6)] int seed)
    {
        // The seed has to be set before Reset, and both before the game starts, so that the
        // round's random draws depend on it.
        Chance.FirstSeed = seed;
        Chance.Reset();
        GamePlayer.Play(Play.Right, "Days", Grade.Second);
    }

    /// <summary>Each level has its own number of gaps and questions.</summary>
    [TestCase("BtnLevel01", 6, 3)]
    [TestCase("BtnLevel03", 9, 5)]
    [TestCase(null, 8, 5, Description = "what is usual in this school year")]
    public void TheChildChoosesALevel(string? level, int missing, int questions)
    {
        using var game = HeadlessGame.Start("Days", grade: Grade.First);
        // Null leaves the level with which the menu opened, which GameManager reads from the level
        // table.
        if (level != null)
            game.Tap(level);
        // Needed in all cases: until the menu is confirmed, the manager holds back the loading of
        // the questions.
        game.Tap("OKBtn");
        var page = Stage.FindFirst<UIMain>()!;
        Assert.That((page.pNumStickersToPlace, page.pNumQuestions), Is.EqualTo((missing, questions)));
    }

    /// <summary>Children who can't read have to find what is asked for by its picture.</summary>
    [Test]
    public void AllPicturesAreInSight()
    {
        using var game = HeadlessGame.Start("Days", grade: Grade.Second);
        game.Tap("OKBtn");
        var page = Stage.FindFirst<UIMain>()!;
        // Enters the planning phase directly, which GameManager otherwise does once the page is
        // complete.
        page.StartMode2();
        game.Run(.1f);
        Assert.That(
            page.mStickerMenu.pChildWidgets,
            Is.All.Matches<UIWidget>(item => page.mStickerMenu.IsInView(item!))
        );
    }

    /// <summary>A wrong picture lies on one of the days that are asked for.</summary>
    [Test]
    public void WhatIsMissingCanStillBeTaken()
    {
        using var game = HeadlessGame.Start("Days", grade: Grade.Kindergarten);
        game.Tap("OKBtn");
        var manager = Stage.FindFirst<MiniGameManager>()!;
        var page = Stage.FindFirst<UIMain>()!;
        // Completing the page (mode 1) has moves of its own, so a suggested move alone would stop
        // the loop too early.
        PlayUntil(game, () => page.pMode == 2 && manager.FindMove(true) != null);
        var asked = manager.FindMove(true)!.Value.What;
        var days = page
            ._Page.pChildWidgets.OfType<StickerText>()
            .Where(day => day.pStickerID == asked.Get<StickerActivity>()!.pStickerID)
            .ToList();
        // Any picture but the wanted one will do; it takes the first wanted day, and the others
        // are filled correctly.
        var other = page.mStickerMenu.pChildWidgets.Find(picture => picture.Owner != asked)!;
        game.Drag(Finger.Place(other.Owner), Finger.Place(days[0].Owner));
        foreach (var day in days.Skip(1))
            game.Drag(Finger.Place(asked), Finger.Place(day.Owner));
        game.Tap("BtnKnDone");
        game.Run(1);
        using (Assert.EnterMultipleScope())
        {
            // The first day is asked for again, so the wrong picture no longer occupies it. With
            // no earlier miss and pWasOtherDay false, OnChecked passes no spoken line.
            Assert.That(manager.FindMove(true), Is.EqualTo((asked, days[0].Owner)));
            Assert.That(Speech.IsSaying(Library.Load<SoundClip>("days-other-day")), Is.False);
        }
    }

    /// <summary>The child has first tried out another picture, which still lies on some day.</summary>
    [Test]
    public void WithOneTooManyTheTickTakesItOffAndTheRestCounts()
    {
        using var game = HeadlessGame.Start("Days", grade: Grade.Kindergarten);
        game.Tap("OKBtn");
        var manager = Stage.FindFirst<MiniGameManager>()!;
        var page = Stage.FindFirst<UIMain>()!;
        PlayUntil(game, () => page.pMode == 2 && manager.FindMove(true) != null);
        var asked = manager.FindMove(true)!.Value.What;
        var other = page.mStickerMenu.pChildWidgets.Find(picture => picture.Owner != asked)!;
        // The lookup is built at once, before any drag: true holds the days that want the picture,
        // false the other preplaced ones.
        var days = page
            ._Page.pChildWidgets.OfType<StickerText>()
            .Where(day => day.Name == $"PrePlacedDate{day.pText}")
            .ToLookup(day => day.pStickerID == asked.Get<StickerActivity>()!.pStickerID);
        game.Drag(Finger.Place(other.Owner), Finger.Place(days[false].First().Owner));
        foreach (var day in days[true])
            game.Drag(Finger.Place(asked), Finger.Place(day.Owner));
        game.Tap("BtnKnDone");
        game.Run(1);
        // Only the button is left to press, so the correct pictures stayed and counted. The cast
        // gives the null a type, which the tuple needs.
        Assert.That(manager.FindMove(true), Is.EqualTo((page.mDoneBtn.Owner, (SceneObject?)null)));
    }

    /// <summary>
    /// A second finger holds a spare picture over a day while the first presses the tick; the
    /// picture must not add to the number placed.
    /// </summary>
    [Test]
    public void WhatTheOtherHandHoldsGoesBackWithTheTick()
    {
        using var game = HeadlessGame.Start("Days", grade: Grade.Kindergarten);
        game.Tap("OKBtn");
        var page = Stage.FindFirst<UIMain>()!;
        PlayUntil(game, () => page.pMode == 2 && page.mDoneBtn.pInteractable);
        var picture = page.mStickerMenu.pChildWidgets.Find(item => item.pInteractable)!;
        var otherDay = page
            ._Page.pChildWidgets.OfType<StickerText>()
            .First(day =>
                day.Name == $"PrePlacedDate{day.pText}" && day.pStickerID < ActivityQuestions.StickerOffsetID
            );
        // Finger 1 stays down until after the tap, so the check happens in the middle of its drag.
        Finger.Press(Finger.Place(picture.Owner), 1);
        Finger.Move(Finger.Place(otherDay.Owner), finger: 1);
        Finger.Tap(Finger.Place(page.mDoneBtn.Owner));
        Finger.Lift(1);
        Assert.That(page.pNumStickersPlaced, Is.EqualTo(page.pNumStickersToPlace));
    }

    /// <summary>Makes one right move after the other until a condition is met.</summary>
    private static void PlayUntil(HeadlessGame game, Func<bool> isSo)
    {
        // Continue still runs the loop's last part, so time passes while no move is available.
        // There is no limit: the condition must be reachable by right moves.
        for (; !isSo(); game.Run(GamePlayer.Pause))
            if (Stage.FindFirst<MiniGameManager>()!.FindMove(true) is not { } move)
                continue;
            else if (move.Where is { } place)
                game.Drag(Finger.Place(move.What), Finger.Place(place));
            else
                game.Tap(Finger.Place(move.What));
    }

    /// <summary>Games can also be opened in grades whose lessons don't include them, and for which there are no levels.</summary>
    [TestCase("Days", Grade.Preschool)]
    [TestCase("Bridge", Grade.Preschool)]
    [TestCase("Critters", Grade.Second)]
    public void WhoeverOpensItCanPlay(string scene, Grade grade)
    {
        using var game = HeadlessGame.Start(scene, grade: grade);
        // The manager may not exist at first, hence the null check. For Days the menu's OK button
        // already counts as a move; Critters offers one only after its level settings have been
        // read and the stage accepts input.
        game.RunUntil(() => Stage.FindFirst<MiniGameManager>()?.FindMove(true) != null, "something to do");
    }
}
