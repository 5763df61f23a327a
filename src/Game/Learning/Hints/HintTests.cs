/*
 * Runs hints from the PfHints template in simulated time and checks what the player would see and
 * which events the manager raises. Begin builds a new manager for each test and records its events
 * in mHeard as "due", "done" with the name of the step, or "interrupted". The tests then start a
 * hint, let time pass or touch the screen through Finger, and compare mHeard and the state of the
 * objects. Nothing moves on between two Finger calls, so the numbers of ticks have to fit the
 * durations given to the effects.
 */
namespace Zidaz.Tests;

using DEZidaz.Tween;
using ZVQMiniGames;

public class HintTests
{
    private readonly List<string> mHeard = [];
    private HintManager mHints = null!;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mHeard.Clear();
        mHints = Library.Load<Template>("PfHints")!.Copy().Get<HintManager>()!;
        // The tests that wait for "due" depend on this delay: they let just enough time pass for a
        // wait of 1 to run out.
        mHints._HintShowDelay = 1;
        mHints.OnHintPlay += () => mHeard.Add("due");
        mHints.OnHintComplete += step => mHeard.Add("done " + step._Name);
        mHints.OnHintInterrupt += () => mHeard.Add("interrupted");
        Finger.Ticks(2);
    }

    [Test]
    public void GroupsPlayOneAfterAnother()
    {
        var first = new SceneObject("First");
        var last = new SceneObject("Last");
        var step = new HintStep { _Name = "Show" };
        // The effects are added out of order, 2 before 0, so the test also covers the sorting.
        // None has an animator, which makes this a drag hint, shown with the cursor object and not
        // the animated one.
        step.AddSubStep(
            last,
            HintEffect.Scale,
            Vector3.Zero,
            Vector3.One * 3,
            new TweenParam(.5f),
            2,
            false,
            null,
            null
        );
        step.AddSubStep(
            first,
            HintEffect.Position,
            Vector3.Zero,
            Vector3.UnitX,
            new TweenParam(.2f),
            0,
            false,
            null,
            null
        );
        // Shares order 2 with the scaling and ends at once, so the group must still wait for the
        // scaling. It needs no TweenParam because nothing is tweened.
        step.AddSubStep(last, HintEffect.Deactivate, Vector3.Zero, Vector3.Zero, null, 2, false, null, null);
        mHints.Play(step, null);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mHints._CursorObject!.Active);
            Assert.That(mHints._AnimObject!.Active, Is.False);
            Assert.That(last.Active);
        }
        // Has to last longer than the .2 of the move but less than the .7 of both groups together:
        // the second group has begun, which deactivates the object, and the step isn't done.
        Finger.Ticks(20);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(first.Transform.Position, Is.EqualTo(Vector3.UnitX));
            Assert.That(last.Active, Is.False);
            Assert.That(mHeard, Is.Empty);
        }
        Finger.Ticks(30);
        using (Assert.EnterMultipleScope())
        {
            // Only the first entry is compared, since "due" may follow once the step is done.
            Assert.That(mHeard.FirstOrDefault(), Is.EqualTo("done Show"));
            Assert.That(last.Transform.LocalScale, Is.EqualTo(Vector3.One * 3));
            Assert.That(mHints._CursorObject.Active, Is.False);
        }
        Finger.Ticks(70);
        Assert.That(mHeard, Does.Contain("due"), "the next one comes by itself");
    }

    [Test]
    public void AScreenOnTopHasHintsOfItsOwn()
    {
        var onTop = Library.Load<Template>("PfHints")!.Copy();
        Finger.Ticks(2);
        Assert.That(onTop != null);
        // The second manager comes and goes before the first one plays, so a callback that it took
        // over or cleared would keep "done Tap" from being heard.
        StageObject.Destroy(onTop);
        Finger.Ticks(2);
        mHints.ShowTap(Vector3.Zero, null);
        Finger.Run(4);
        Assert.That(mHeard, Does.Contain("done Tap"), "the ones below still end");
    }

    /// <summary>Also if the game has already enabled the next hint.</summary>
    [Test]
    public void ATouchEndsIt([Values] bool isNextAwaited)
    {
        var shown = new SceneObject("Shown");
        var step = new HintStep();
        // A duration of -1 blinks until stopped, so the step can't end by itself and the tap is
        // what ends it.
        step.AddSubStep(shown, HintEffect.Blink, 0, -1, .1f);
        mHints.Play(step, null);
        Finger.Ticks(2);
        Assert.That(shown.Active, Is.False);
        if (isNextAwaited)
            mHints.EnableHint(true);
        Finger.Tap(new Vector2(10, 10));
        // Single also fails on a second event, so neither "done" nor "due" may accompany the
        // interruption. The object must be visible again although the blinking had hidden it.
        Assert.That((mHeard.Single(), shown.Active), Is.EqualTo(("interrupted", true)));
    }

    [Test]
    public void AHandThatOnlyRestsOnTheScreenPutsNothingOff()
    {
        mHints.EnableHint(true);
        // No release follows this press, so the wait has to run out while the finger is still
        // down.
        Finger.Press(new Vector2(10, 300), 1);
        Finger.Tap(new Vector2(600, 300));
        Finger.Run(1.1f);
        Assert.That(mHeard, Does.Contain("due"));
    }

    /// <summary>
    /// PointingHand asks for 85 pixels to the right of the fingertip and 130 below it. At (1204,
    /// 72) both are missing and both axes are mirrored; at (76, 72) only the room below is missing,
    /// at (1240, 680) only that on the right.
    /// </summary>
    [TestCase(640, 360, 1, 1)]
    [TestCase(1204, 72, -1, -1)]
    [TestCase(76, 72, 1, -1)]
    [TestCase(1240, 680, -1, 1)]
    public void AHandIsSeenWholeInEachCorner(float x, float y, float across, float upwards)
    {
        mHints.ShowTap(new Vector3(x, y, 0), mHints.Transform);
        Finger.Ticks(2);
        Assert.That(mHints._AnimObject!.Transform.LocalScale, Is.EqualTo(new Vector3(across, upwards, 1)));
    }

    [Test]
    public void AHandNeitherLeapsNorTurnsOverOnItsWay([Values] bool draws)
    {
        // The section from height 72 to 90 would mirror the hand upwards if judged alone. The
        // whole way reaches up to 650, where a mirrored hand has no room, so the scale must stay
        // at one throughout.
        var (first, last) = (new Vector3(1100, 72, 0), new Vector3(300, 650, 0));
        if (draws)
            mHints.ShowWay([first, new Vector3(700, 90, 0), last], mHints.Transform);
        else
            mHints.ShowTaps(first, last, mHints.Transform);
        var hand = (draws ? mHints._CursorObject : mHints._AnimObject)!.Transform;
        var longest = 0f;
        // Starting from the first point makes a leap in the very first tick count as well.
        for (var before = first; hand.Owner.Active; before = hand.Position)
        {
            Assert.That(hand.LocalScale, Is.EqualTo(Vector3.One));
            Finger.Ticks(1);
            longest = Math.Max(longest, Vector3.Distance(hand.Position, before));
        }
        Assert.That((longest, hand.Position.X), Is.LessThan((80f, 301f)));
    }

    [Test]
    public void AShortLineIsDrawnSlowlyAndTheNextOneIsnt()
    {
        var first = new Vector3(300, 300, 0);
        Assert.That(Draw(first, new Vector3(305, 300, 0)), Is.GreaterThan(.8f));
        Vector3[] curve = [.. Enumerable.Range(0, 40).Select(i => first + new Vector3(i * 10, 0, 0))];
        // The curve has 40 points that are 10 apart. It is timed before and after a short line, so
        // slowness left over from that line would show as a difference.
        var time = Draw(curve);
        Draw(first, new Vector3(305, 300, 0));
        Assert.That(Draw(curve), Is.EqualTo(time).Within(.05f));

        // Returns the game time from the call until the cursor disappears.
        double Draw(params Vector3[] places)
        {
            mHints.ShowWay(places, mHints.Transform);
            var start = Clock.Game;
            while (mHints._CursorObject!.Active)
                Finger.Ticks(1);
            return Clock.Game - start;
        }
    }

    /// <summary>Happens when the child taps the light bulb during a hint that input doesn't interrupt.</summary>
    [Test]
    public void AHandThatIsShownAnewBeginsAgainAndGoesToTheEnd([Values] bool draws)
    {
        var (first, last) = (new Vector3(300, 300, 0), new Vector3(700, 500, 0));
        var hand = mHints._CursorObject!;
        // The second round starts the hint again 1.2 after the first, without waiting for its end.
        // The hand must be back at the first point right after the call, before any tick.
        for (var time = 0; time < 2; time++)
        {
            if (draws)
                mHints.ShowWay([first, new Vector3(700, 300, 0), last], mHints.Transform);
            else
                mHints.ShowDrag(first, last, mHints.Transform);
            Assert.That(hand.Transform.Position, Is.EqualTo(first));
            Finger.Run(1.2f);
        }
        while (hand.Active)
            Finger.Ticks(1);
        Assert.That(Vector3.Distance(hand.Transform.Position, last), Is.LessThan(10));
    }
}
