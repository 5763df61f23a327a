/*
 * Feeds a UserHand with made-up touches at a fixed height and checks its measurements and the
 * order of its down and up calls. Report drives both tests: it reports a touch, advances the stage
 * and updates the hand.
 */
namespace Zidaz.Tests;

using DEZidaz;

public class UserHandTests
{
    private readonly List<string> mHeard = [];
    private UserHand mHand = null!;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        // NUnit shares one fixture object between the tests by default, so the list must be
        // emptied.
        mHeard.Clear();
        mHand = new UserHand
        {
            pFingerDownPntr = finger => mHeard.Add("down " + finger),
            pFingerUpPntr = finger => mHeard.Add("up " + finger),
        };
    }

    [Test]
    public void TwoFingersArePulledApart()
    {
        Report(0, TouchPhase.Began, 600);
        Report(1, TouchPhase.Began, 500);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mHand.GetTouchCount(), Is.EqualTo(2));
            Assert.That(mHand.GetGap(), Is.EqualTo(100f));
            Assert.That(mHand.GetAngle(), Is.EqualTo(90f));
            Assert.That(mHand.GetAvgGap(5), Is.Zero, "nothing to compare with");
        }
        for (var x = 610; x <= 700; x += 10)
            Report(0, TouchPhase.Moved, x);
        // Both fingers need a second row in the history for a result above 0, so the resting
        // finger must have gained samples too.
        Assert.That(mHand.GetAvgGap(5), Is.GreaterThan(5));
        Report(1, TouchPhase.Ended, 500);
        Assert.That((mHand.GetTouchCount(), mHand.GetGap()), Is.EqualTo((1, 0f)));
        Assert.That(mHeard, Is.EqualTo(new[] { "down 0", "down 1", "up 1" }));
    }

    [Test]
    public void ALostFingerIsLiftedWhereItWas()
    {
        mHand.pFingerUpPntr = finger => mHeard.Add($"up at {mHand.pAvgCurrFinger[finger].position.X}");
        Report(0, TouchPhase.Began, 600);
        // The hand is not updated during these ticks and so misses the end. The next Began forces
        // it, at 600 and not at 200.
        Inputs.ReportTouch(0, TouchPhase.Ended, new Vector2(600, 300));
        Stage.Tick();
        Stage.Tick();
        Report(0, TouchPhase.Began, 200);
        Assert.That(mHeard, Is.EqualTo(new[] { "down 0", "up at 600", "down 0" }));
    }

    private void Report(int finger, TouchPhase phase, float x)
    {
        Inputs.ReportTouch(finger, phase, new Vector2(x, 300));
        Stage.Tick();
        mHand.UpdateTouch();
    }
}
