/*
 * Checks tweens from outside, by starting them, letting a number of ticks pass and looking at the
 * object. A tick is 1/60 second, from which the expected values follow. Covered are loops, delays
 * and the way back, tweens without a duration, tweens begun by routines or by callbacks of others,
 * repeated shakes, and the ends of all easing curves.
 */
namespace Zidaz.Tests;

using System.Collections;
using DEZidaz;
using DEZidaz.Tween;
using static Zidaz.Tests.Finger;

public class TweenTests
{
    private SceneObject mBall;

    /// <summary>
    /// Each test gets a fresh stage and a new ball, so no tween of an earlier test can write to it.
    /// </summary>
    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mBall = new SceneObject("Ball");
    }

    // Position and number of callbacks after some ticks, with runs of half a second.
    [TestCase(1, false, 0, 15, .5f, 0)]
    [TestCase(1, false, 0, 31, 1, 1)]
    [TestCase(0, false, 0, 31, 1, 1)]
    [TestCase(1, true, 0, 45, .5f, 0)]
    [TestCase(1, true, 0, 61, 0, 1)]
    [TestCase(2, false, 0, 45, .5f, 0)]
    [TestCase(-1, true, 0, 615, .5f, 0)]
    [TestCase(1, false, .5f, 45, .5f, 0)]
    public void LegsRunOnceAgainOrBack(int loops, bool pingPong, float delay, int ticks, float place, int told)
    {
        // Counts the callbacks, to show that one comes after the last leg and none in between.
        var heard = 0;
        Tween.MoveTo(
            mBall,
            Vector3.Zero,
            Vector3.UnitX,
            new TweenParam(.5f, delay, loops, pingPong, EaseType.Linear, _ => heard++)
        );
        // 615 ticks are 10.25 seconds: ten trips there and back of one second each, then half of a
        // leg, hence .5.
        Ticks(ticks);
        // Rounded to one decimal because the position is a sum of many float steps.
        Assert.That((MathF.Round(mBall.Transform.Position.X, 1), heard), Is.EqualTo((place, told)));
    }

    [Test]
    public void WithoutADurationItIsThereAtOnce()
    {
        // Time stands still, so arriving can't depend on any time passing.
        Clock.Scale = 0;
        Tween.MoveTo(mBall, Vector3.Zero, Vector3.UnitX, new TweenParam(0));
        Ticks(2);
        Assert.That(mBall.Transform.Position, Is.EqualTo(Vector3.UnitX));
    }

    /// <summary>
    /// Otherwise an object that grows would flash at full size for one frame, as would a dialog that a routine opens. This includes the
    /// first tween of a scene.
    /// </summary>
    [Test]
    public void WhatARoutineBeginsIsNeverSeenAsItWasBefore([Values] bool inStart)
    {
        // The first round covers the first tween of the scene, the second one a stage where tweens
        // have already run.
        for (var time = 0; time < 2; time++)
        {
            RoutineRunner.RunRoutine(Begin());
            Ticks(1);
            // One tick of a growth that takes a second. A value of 1 would be the flash at full
            // size, 0 a tween that missed its first tick.
            Assert.That(mBall.Transform.LocalScale.X, Is.EqualTo(1f / 60).Within(.0001f));
            // Otherwise the growth of the first round would go on during the second.
            Tween.Stop(mBall);
        }

        IEnumerator Begin()
        {
            // Puts the rest off, so that the tween begins in the middle of a tick and not before
            // it.
            yield return null;
            mBall.Transform.LocalScale = Vector3.One;
            if (inStart)
                mBall.Add<Growing>();
            else
                Grow(mBall);
        }
    }

    [Test]
    public void HandlersMayStartAndStopTweens()
    {
        var other = new SceneObject("Other");
        var third = new SceneObject("Third");
        // At 60 runs per second this tween ends in the first tick. Its callback then stops a tween
        // that was added later and hasn't had its turn, and adds a new one while the updater is at
        // work.
        Tween.MoveBy(mBall, Vector3.Zero, new Vector3(3, 0, 0), new TweenParam(180, _ =>
            {
                Tween.Stop(other);
                Tween.ScaleTo(mBall, Vector3.One, Vector3.Zero, new TweenParam(1));
            }));
        Tween.MoveTo(other, Vector3.Zero, new Vector3(60, 0, 0), new TweenParam(1));
        Tween.MoveTo(third, Vector3.Zero, new Vector3(60, 0, 0), new TweenParam(1));
        Ticks(1);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mBall.Transform.Position.X, Is.EqualTo(3f), "a speed of 180 takes one tick for 3");
            Assert.That(other.Transform.Position.X, Is.EqualTo(0f));
            Assert.That(third.Transform.Position.X, Is.EqualTo(1f));
            Assert.That(
                mBall.Transform.LocalScale.X,
                Is.EqualTo(59f / 60).Within(.0001f),
                "what begins meanwhile joins in"
            );
        }
        // A destroyed object must lose its tween without a call to Stop.
        StageObject.Destroy(third);
        Ticks(2);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Tween.IsRunning(other), Is.False);
            Assert.That(Tween.IsRunning(third), Is.False);
            Assert.That(Tween.IsRunning(mBall));
        }
    }

    /// <summary>Happens when the child keeps tapping the wrong answer.</summary>
    [Test]
    public void WhatIsShakenAgainAndAgainReturnsToItsPlace()
    {
        for (var time = 0; time < 5; time++)
        {
            // A shake lasts 30 ticks but a new one begins every 10, so they overlap, and each has
            // to take its resting place from one before it.
            Tween.Shake2D(mBall, .5f, 8, null);
            Ticks(10);
        }
        // More than the 30 ticks that the last shake needs to end.
        Ticks(40);
        Assert.That(mBall.Transform.LocalPosition, Is.EqualTo(Vector3.Zero));
    }

    [Test]
    public void EveryCurveGoesFromEndToEnd()
    {
        foreach (var type in Enum.GetValues<EaseType>())
        {
            var curve = Tween.GetCustomCurve(type);
            // The tolerance allows for curves that only come very close to their ends.
            Assert.That((curve(2, 4, 0), curve(2, 4, 1)), Is.EqualTo((2f, 4f)).Within(.003f), type.ToString());
        }
    }

    private static void Grow(SceneObject thing) => Tween.ScaleTo(thing, Vector3.Zero, Vector3.One, new TweenParam(1));

    private sealed class Growing : Component
    {
        /// <summary>
        /// Begins the growth from the start of a component, which comes later than the call that
        /// adds it.
        /// </summary>
        protected override void Start() => Grow(Owner);
    }
}
