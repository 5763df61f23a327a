/*
 * Sends focus and pause notices through Stage and checks what reaches the listeners of
 * EventManager and a running stopwatch.
 */
namespace Zidaz.Tests;

using DEZidaz;

/// <summary>Loss and return of the window's focus.</summary>
public class EventManagerTests
{
    [TestCase(null)]
    [TestCase("AlphabetSoundBox")]
    public void ALostFocusIsToldInTheWholeGame(string? level)
    {
        using var game = HeadlessGame.Start(level);
        game.Run(.2f);
        var heard = new List<bool>();
        EventManager._AppFocus += heard.Add;
        Stage.NotifyFocus(false);
        Stage.NotifyFocus(true);
        Assert.That(heard, Is.EqualTo(new[] { false, true }));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void AStopwatchRestsWithoutFocusAndGoesOn(bool isMinimised)
    {
        Stage.Reset();
        new SceneObject("Events").Add<EventManager>();
        Finger.Ticks(1);
        using var watch = new TimerHandler();
        watch.Start();
        Finger.Run(1.2f);
        Stage.NotifyFocus(false);
        // A minimised window reports a pause as well, so listeners hear false twice and later true
        // twice. The stopwatch must cope with the repetition.
        if (isMinimised)
            Stage.NotifyPause(true);
        Finger.Run(10);
        if (isMinimised)
            Stage.NotifyPause(false);
        Stage.NotifyFocus(true);
        Finger.Run(1.2f);
        // It ran for 1.2 seconds before and after the break, 2.4 in all, and shows 2. With the 10
        // seconds between, it would show 12.
        Assert.That(watch.ElapsedTime, Is.EqualTo(2));
    }
}
