/*
 * Plays the two calendar scenes without a screen, through simulated fingers, and asserts what the
 * child can then see, hear and do. FindMove steers most tests: with true it gives a right move,
 * with false a wrong one, and null means that there is none at the moment. A move names the object
 * to touch and the place to drop it, or no place if a tap is enough. The tests on questions drive
 * QuestionBuilder directly instead, and Understand works out the expected dates from nothing but
 * the names of the spoken clips.
 */
namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Calendar;

public class CalendarTests
{
    /// <summary>
    /// The index is the number of the weekday, Sunday being 0, because Understand compares it with
    /// DayOfWeek cast to int. Another order would shift the expected dates.
    /// </summary>
    private static readonly string[] Days =
    [
        "day-sunday",
        "day-monday",
        "day-tuesday",
        "day-wednesday",
        "day-thursday",
        "day-friday",
        "day-saturday",
    ];

    /// <summary>
    /// Values without arguments makes NUnit run this once for each member of the enum, so a new
    /// member is tested without a change here.
    /// </summary>
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Calendar", Grade.Kindergarten);

    [Test]
    public void AfterTheGuideTheTaskCanBeHeardAgain()
    {
        using var game = HeadlessGame.Start("Calendar", grade: Grade.Kindergarten);
        var manager = Stage.FindFirst<GameManager>()!;
        // Waiting for silence matters, because the child's turn begins while the guide still
        // speaks. With the move alone as condition, the assertion could pass on the guide's words,
        // without the button doing anything.
        game.RunUntil(() => manager.FindMove(true) != null && !Speech.pIsSpeaking, "the child's turn");
        game.Tap("Hud/BtnSpeaker");
        Assert.That(Speech.pIsSpeaking);
    }

    /// <summary>The guide speaks of the arrows while its own green arrow is there.</summary>
    [TestCase("Calendar", "Tray/Up")]
    [TestCase("Days", "BtnKnUpArrow")]
    public void TheGuidesButtonCoversNoArrow(string scene, string arrow)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Second);
        if (scene == "Days")
            game.Tap("OKBtn");
        game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>("calendar-arrows")), "the words about the arrows");
        Assert.That(Vector2.Distance(Finger.Place("BtnLeaveGuide"), Finger.Place(arrow)), Is.GreaterThan(88));
    }

    [Test]
    public void TheChildBeginsWhileTheGuideSpeaksOfTheTick()
    {
        using var game = HeadlessGame.Start("Calendar", grade: Grade.Kindergarten);
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the child's turn");
        // RunUntil has just stopped at the first available move, so a clip still playing here
        // proves that the turn didn't wait for its end.
        Assert.That(Speech.IsSaying(Library.Load<SoundClip>("calendar-done")));
    }

    [Test]
    public void NothingMovesWhileTheChildIsPraised()
    {
        using var game = HeadlessGame.Start("Calendar", grade: Grade.Kindergarten);
        var manager = Plan(game);
        game.Tap(Finger.Place(manager.m_UICalendarMain.m_Checkmark.Owner));
        Assert.That(manager.FindMove(false), Is.Null);
    }

    [Test]
    public void WhatTheOtherHandHoldsGoesBackWithTheTick()
    {
        using var game = HeadlessGame.Start("Calendar", grade: Grade.Kindergarten);
        var manager = Plan(game);
        // All the right days are filled by now, so a wrong move is a sticker and a day that
        // doesn't ask for it.
        var (sticker, otherDay) = manager.FindMove(false)!.Value;
        // Finger 1 presses and moves but doesn't lift until the tick has been tapped by the other
        // finger. A complete drag would drop the sticker before the tick, which is a different
        // case.
        Finger.Press(Finger.Place(sticker), 1);
        Finger.Move(Finger.Place(otherDay!), finger: 1);
        Finger.Tap(Finger.Place(manager.m_UICalendarMain.m_Checkmark.Owner));
        Finger.Lift(1);
        Assert.That(UICalendar.FindItem(otherDay!.Get<UIWidget>()!)!.IsContentAlreadyFilled(GameMode.QA), Is.False);
    }

    [Test]
    public void WhenOneTooManyIsOffTheRestCounts()
    {
        using var game = HeadlessGame.Start("Calendar", grade: Grade.Kindergarten);
        var manager = Plan(game);
        var (sticker, otherDay) = manager.FindMove(false)!.Value;
        game.Drag(Finger.Place(sticker), Finger.Place(otherDay!));
        var tick = manager.m_UICalendarMain.m_Checkmark.Owner;
        game.Tap(Finger.Place(tick));
        game.Run(1);
        // The tick being the right move again shows two things: the extra sticker no longer
        // counts, and the right ones stayed. Had they gone too, the right move would be a drag
        // with a place.
        Assert.That(manager.FindMove(true), Is.EqualTo((tick, (SceneObject?)null)));
    }

    [Test]
    public void ATapTakesAStickerOffAWrongDay()
    {
        using var game = HeadlessGame.Start("Calendar", grade: Grade.Kindergarten);
        var manager = Plan(game);
        var (sticker, otherDay) = manager.FindMove(false)!.Value;
        game.Drag(Finger.Place(sticker), Finger.Place(otherDay!));
        game.Run(1);
        // The right stickers are untouched by this tap, so afterwards only the tick should be left
        // to do.
        game.Tap(Finger.Place(otherDay!));
        game.Run(1);
        Assert.That(manager.FindMove(true)?.What, Is.EqualTo(manager.m_UICalendarMain.m_Checkmark.Owner));
    }

    [TestCase("Calendar")]
    [TestCase("Days")]
    public void ATapAnywhereOnARightCardLeavesItThere(string scene)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Kindergarten);
        var manager = Stage.FindFirst<ZVQMiniGames.MiniGameManager>()!;
        SceneObject? filled = null;
        // Ends at a button, but only once a card has been placed. A null move also keeps the loop
        // going, and then just a second passes. A button that comes before the first card, such as
        // one that closes an introduction, is tapped.
        while (manager.FindMove(true) is not { Where: null } || filled == null)
        {
            if (manager.FindMove(true) is { Where: { } place } move)
                game.Drag(Finger.Place(move.What), Finger.Place(filled = place));
            else if (manager.FindMove(true) is { } button)
                game.Tap(Finger.Place(button.What));
            game.Run(1);
        }
        var done = manager.FindMove(true);
        // The offset puts the tap beside the middle of the card. If the card were taken off, the
        // next right move would be to put it back, and no longer the button.
        game.Tap(Finger.Place(filled) + new Vector2(45, 10));
        game.Run(1);
        Assert.That(manager.FindMove(true), Is.EqualTo(done));
    }

    [Test]
    public void CardsMayComeInAnyOrder()
    {
        using var game = HeadlessGame.Start("Calendar", grade: Grade.Second);
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the first gap");
        game.Run(3);
        var tray = manager.m_UICalendarMain.m_UIStickersMenu;
        var month = manager.m_UICalendar;
        for (var card = 0; card < 4; card++)
        {
            // Starts from the end of the tray, among the slots in view, since a finger can't reach
            // one that is scrolled away.
            var slot = tray.pChildWidgets.FindLast(tray.IsInView)!;
            var item = UICalendar.FindItem(slot)!;
            // The menu is chosen by type first because the contents overlap: 3 is both Wednesday
            // and the third of the month.
            var gap = (item._Type is DayType ? month.pDaysMenu : (DEZidaz.UIMenu)month.pDateMenu).pChildWidgets.Find(
                place => UICalendar.FindItem(place)?.pActualContent == item.pActualContent
            )!;
            game.Drag(Finger.Place(slot.Owner), Finger.Place(gap.Owner));
            game.Run(.6f);
            Assert.That(manager._HintManager!._CursorObject!.IsActive, Is.False, $"a hand after {card + 1} cards");
        }
    }

    [TestCase("Calendar")]
    [TestCase("Days")]
    public void ACardInTheHandIsNoLongerInTheTray(string scene)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Second);
        if (scene == "Days")
            game.Tap("OKBtn");
        var manager = Stage.FindFirst<ZVQMiniGames.MiniGameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the child's turn");
        var card = manager.FindMove(true)!.Value.What.Get<DEZidaz.UIWidget>()!;
        Finger.Press(Finger.Place(card.Owner));
        Finger.Move(Finger.Place(card.Owner) - new Vector2(300, 0));
        // The finger is still down here. Lifting it away from any gap must bring the card back,
        // for which the game gets a second.
        Assert.That(card.pVisible, Is.False);
        Finger.Lift();
        game.Run(1);
        Assert.That(card.pVisible, "it has come back");
    }

    [Test]
    public void TodayStandsOut()
    {
        using var game = HeadlessGame.Start("Calendar", grade: Grade.Second);
        var month = Stage.FindFirst<UICalendar>()!;
        // FindItem can return null, and OfType drops those entries. Single also fails if two dates
        // have the color of today.
        var today = month
            .pDateMenu.pChildWidgets.Select(UICalendar.FindItem)
            .OfType<CalendarItem>()
            .Single(item => item.m_Text!.pTextColor == month._TodayColor);
        Assert.That(today.pActualContent, Is.EqualTo(ServerTime.pCurrentTime.ToLocalTime().Day));
    }

    /// <summary>Whoever follows the spoken question finds exactly the days that count, for every shape that a month can have.</summary>
    [TestCase("Calendar")]
    [TestCase("Days")]
    public void WhatIsSaidIsWhatCounts(string scene)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Second);
        if (scene == "Days")
            game.Tap("OKBtn");
        game.RunUntil(() => Stage.FindFirst<ZVQMiniGames.MiniGameManager>()!.pQuestion != null, "the first question");
        var builder = Stage.FindFirst<QuestionBuilder>()!;
        // Covers 36 months, among them February 2028 with its 29 days.
        for (var month = new DateTime(2026, 1, 1); month.Year < 2029; month = month.AddMonths(1))
        {
            builder.SetUp(month);
            for (var question = 0; question < builder.pKinds; question++)
            {
                var clips = builder.NextQuestion().ConvertAll(clip => clip.Name);
                // The last clip is left out, as the sentence does end there. Clips such as
                // "days-on" don't match, since their first part is "days".
                Assert.That(
                    clips.SkipLast(1).Where(clip => clip.Split('-')[0] is "day" or "month"),
                    Is.All.EndsWith("-mid"),
                    "the sentence doesn't end there"
                );
                var said = clips.ConvertAll(clip => clip.Replace("-mid", ""));
                var cells = builder.pMonthTemplate.SelectMany(week => week).ToList();
                // Turns cells, counted through the weeks from 0, into dates. If pFirstDayOfMonth
                // is 4, cell 4 is the 1st and cell 11 the 8th.
                var marked = Enumerable
                    .Range(0, cells.Count)
                    .Where(cell => cells[cell] == builder.pCorrectAnswerValue)
                    .Select(cell => cell - builder.pFirstDayOfMonth + 1);
                Assert.That(
                    marked,
                    Is.EqualTo(Understand(said, month)),
                    $"{month:MMMM yyyy}: {string.Join(' ', said)}"
                );
                // Such a question counts from a named date, so the child must be able to find its
                // number in the grid.
                if (said.Exists(word => word is "calendar-before" or "calendar-after"))
                    Assert.That(cells, Does.Contain(FindDate(said)), "no sticker lies on it");
            }
        }
    }

    [Test]
    public void AShortGameCanAskAnyKindOfQuestion()
    {
        using var game = HeadlessGame.Start("Calendar", grade: Grade.Kindergarten);
        var builder = Stage.FindFirst<QuestionBuilder>()!;
        // A fixed seed makes the 60 draws the same in each run.
        Chance.Seed(1);
        var asked = new HashSet<string>();
        for (var play = 0; play < 60; play++)
        {
            builder.SetUp(new DateTime(2026, 1, 1));
            var said = builder.NextQuestion().ConvertAll(clip => clip.Name);
            // Reduces a question to its kind. Days, dates and clips ending in a digit are dropped,
            // so that the same question with another distance isn't counted twice.
            asked.Add(string.Join(' ', said.Where(word => word.StartsWith("calendar-") && !char.IsDigit(word[^1]))));
        }
        Assert.That(asked, Has.Count.EqualTo(builder.pKinds));
    }

    /// <summary>Plays until the first sticker is on all its days.</summary>
    private static GameManager Plan(HeadlessGame game)
    {
        var manager = Stage.FindFirst<GameManager>()!;
        while (true)
        {
            game.Run(GamePlayer.Pause);
            if (manager.FindMove(true) is not { } move)
                continue;
            // Buttons of earlier modes are tapped to get on, but the first one in QA mode is left
            // for the caller to tap.
            if (move.Where is { } place)
                game.Drag(Finger.Place(move.What), Finger.Place(place));
            else if (manager.m_Calendar.pCurrentMode == GameMode.QA)
                return manager;
            else
                game.Tap(Finger.Place(move.What));
        }
    }

    /// <summary>
    /// Expects names without "-mid", and the first of the month as date. In January 2026
    /// "day-monday" gives 5, 12, 19 and 26. With "calendar-on" and "ordinal-2" the answer is 12;
    /// with "calendar-first" and "date-12" it is 19, as the named date itself doesn't count. In the
    /// last case the final digit of the first clip is the distance: 3 after "date-10" gives 13.
    /// </summary>
    private static IEnumerable<int> Understand(List<string> said, DateTime month)
    {
        var dates = Enumerable.Range(1, DateTime.DaysInMonth(month.Year, month.Month)).ToList();
        var days = said.Select(word => Array.IndexOf(Days, word)).Where(day => day >= 0).ToList();
        var named = dates.FindAll(date => days.Contains((int)month.AddDays(date - 1).DayOfWeek));
        var number = FindDate(said);
        return said[0] switch
        {
            "calendar-every" => named,
            "calendar-on" => [named[number - 1]],
            "calendar-first" => [named.Find(date => date > number)],
            "days-on" => [number],
            "days-day-before" => [number - 1],
            "days-day-after" => [number + 1],
            var distance => [number + (said[1] == "calendar-after" ? 1 : -1) * int.Parse(distance[^1..])],
        };
    }

    /// <summary>Returns the date that is named, or 0.</summary>
    private static int FindDate(List<string> said) =>
        said.FindLast(word => word.Split('-')[0] is "date" or "ordinal") is { } word
            ? int.Parse(word.Split('-')[1])
            : 0;
}
