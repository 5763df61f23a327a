/*
 * Runs the two writing games, "Write" and "WriteName", and checks what a child would see and hear
 * in them. A test starts a game, finds the UINameTrace screen on the stage and moves the time on
 * until a condition holds. Where letters have to be written, the condition or loop itself calls
 * TraceTests.Trace at each step, because the screen goes to the next letter only after the current
 * one is finished. The test of plain letters needs no game and only calls
 * GameManager.GetTracedName.
 */
namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames;
using ZVQMiniGames.TraceMode.Name;

public class WriteTests
{
    /// <summary>Writing begins in kindergarten.</summary>
    [Test]
    public void AlwaysEnds([Values] Play way) =>
        GamePlayer.Play(way, "Write", TraceTests.Trace<UINameTrace>, Grade.Kindergarten);

    /// <summary>
    /// Tries three ways of playing, where AlwaysEnds takes each value of Play.
    /// </summary>
    [Test]
    public void TheChildWritesItsName([Values(Play.Right, Play.Wrong, Play.AfterARest)] Play way) =>
        GamePlayer.Play(way, "WriteName", TraceTests.Trace<UINameTrace>);

    [Test]
    public void EachLetterOfTheWordIsTraced()
    {
        using var game = HeadlessGame.Start("Write", grade: Grade.Kindergarten);
        var screen = Stage.FindFirst<UINameTrace>()!;
        game.RunUntil(() => screen.pLetters.Count > 0, "a word");
        // For a word that starts with "c", the first entry is "trace:c.png", the unescaped form of
        // the picture name that LetterSheet requests.
        var word = screen.pLetters.ConvertAll(letter => $"trace:{letter.pText}.png");
        var traced = new List<string>();
        // Gives up after 60 seconds of game time. The loop doesn't fail by itself then, but the
        // comparison below does, because letters are missing.
        for (var end = Clock.Game + 60; traced.Count < word.Count && Clock.Game < end; game.Run(.1f))
        {
            TraceTests.Trace<UINameTrace>(game, true);
            // Collects the pictures visible at this step. A letter stays on the sheet for many
            // steps, so Distinct keeps its first sighting, and the list grows in the order of
            // writing.
            traced = traced
                .Concat(Stage.FindAll<RawImage>().Select(image => Uri.UnescapeDataString(image.Texture?.Name ?? "")))
                .Where(name => name.StartsWith("trace:", StringComparison.Ordinal))
                .Distinct()
                .ToList();
        }
        // Compares the order too, so a skipped or swapped letter fails.
        Assert.That(traced, Is.EqualTo(word));
    }

    /// <summary>Each sound is heard once its letter is written, and then all of them with the word.</summary>
    [Test]
    public void AWordIsSoundedOut()
    {
        using var game = HeadlessGame.Start("Write", grade: Grade.Kindergarten);
        // The manager can be there before it has a question, so both are awaited.
        game.RunUntil(() => Stage.FindFirst<GameManager>() is { pQuestion: not null }, "a word");
        var question = Stage.FindFirst<GameManager>()!.pQuestion!;
        var sounds = question.SoundOut();
        // SetTraceText pairs sounds and letters by their index, so there must be one for each
        // letter.
        Assert.That(sounds, Has.Length.EqualTo(question.Name!.Length));
        // With the sounds a and b, the expected order is a, b, a, b and then the word. Each wait
        // starts only when the line before it has been heard.
        foreach (var line in sounds.Concat(sounds).Append(question.GetVOs()[0]))
            game.RunUntil(
                () =>
                {
                    TraceTests.Trace<UINameTrace>(game, true);
                    return Speech.IsSaying(line);
                },
                line!.Name
            );
    }

    /// <summary>First, the letters of the name are counted, which takes its time.</summary>
    [Test]
    public void WhoWantsToLeaveWhenTheNameIsCompleteStillGetsTheReward()
    {
        using var game = HeadlessGame.Start("WriteName");
        game.Tap("BtnSkip");
        var screen = Stage.FindFirst<UINameTrace>()!;
        var isWritten = false;
        // Subscribed before the first trace, so that the event can't be missed.
        screen.onGameComplete += () => isWritten = true;
        game.RunUntil(
            () =>
            {
                TraceTests.Trace<UINameTrace>(game, true);
                return isWritten;
            },
            "the whole name"
        );
        game.Run(1);
        game.Tap("BtnBack");
        game.RunUntil(() => Stage.FindFirst<UIRewardsDBZVQ>() is { pVisible: true }, "the reward");
    }

    [Test]
    public void ALongWordDoesntHideTheFriendThatDancesBelow()
    {
        using var game = HeadlessGame.Start("WriteName");
        game.Tap("BtnSkip");
        var screen = Stage.FindFirst<UINameTrace>()!;
        game.RunUntil(() => screen._TutorialManager == null, "the child's turn");
        // Seven letters at the greatest width of 130 make a board of 950, which may grow only by
        // 1000 / 950, about 1.05, instead of 1.25.
        screen.SetTraceText("pumpkin");
        game.Run(1);
        screen._StartMarker.pVisible = false;
        screen._Friend!.Dance();
        screen.ShowWholeWord();
        // The board moves and grows for half a second, so it has come to rest when it is measured.
        game.Run(2);
        Span<Vector3> corners = stackalloc Vector3[4];
        screen._WordBoard.Rect!.GetWorldCorners(corners);
        var friend = screen._Friend.Owner.GetAllBelow<Renderer>().Max(part => part.WorldBox.Max.Y);
        // The highest point of all the friend's parts must not be above the board's corner, nor
        // below 200.
        Assert.That(friend, Is.InRange(200, corners[0].Y));
    }

    [Test]
    public void TheGuideGoesOnAfterADot()
    {
        // Nothing is traced here: the guide has to get past the dot of the j by itself until the
        // tutorial is gone.
        using var game = HeadlessGame.Start("Write", grade: Grade.First);
        var screen = Stage.FindFirst<UINameTrace>()!;
        game.RunUntil(() => screen.pLetters.Count > 0, "a word");
        screen.SetTraceText("jam");
        game.RunUntil(() => screen._TutorialManager == null, "the child's turn");
    }

    [Test]
    public void TheGuidesFingerDoesntLeapFromStrokeToStroke()
    {
        using var game = HeadlessGame.Start("WriteName");
        var finger = Stage.FindFirst<UINameTrace>()!._AnimatedFingerUI;
        game.RunUntil(() => finger.pVisible, "the finger");
        var longest = 0f;
        for (var end = Clock.Game + 5; Clock.Game < end && finger.pVisible; )
        {
            // Read before the tick, so that the distance below is the way of a single tick.
            var place = finger._IndexFinger.pPosition;
            Stage.Tick();
            longest = Math.Max(longest, Vector3.Distance(place, finger._IndexFinger.pPosition));
        }
        Assert.That(longest, Is.LessThan(60));
    }

    /// <summary>
    /// Hyphens, spaces and digits are dropped, accents removed and letters such as Æ written as
    /// two. Two names are joined if the result is short, as with the 12 letters of "Stefannguyen",
    /// but of "Maximiliane Charlotte" only the first is left. A name without any usable letter
    /// becomes "Child".
    /// </summary>
    [TestCase("mia", "Mia")]
    [TestCase("Anne-Sophie 2", "Annesophie")]
    [TestCase("Zoë", "Zoe")]
    [TestCase("Łucja", "Lucja")]
    [TestCase("Æsa Þóra", "Aesathora")]
    [TestCase("Ștefan Nguyễn", "Stefannguyen")]
    [TestCase("王", "Child")]
    [TestCase("Maximiliane Charlotte", "Maximiliane")]
    public void ANameIsWrittenWithPlainLetters(string name, string traced) =>
        Assert.That(GameManager.GetTracedName(name), Is.EqualTo(traced));
}
