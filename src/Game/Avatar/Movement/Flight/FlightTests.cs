namespace Zidaz.Tests;

/// <summary>Tests of how a flight reacts to stick, wings and brakes.</summary>
public class FlightTests
{
    private const float Tick = 1f / 60;

    private readonly Flight mFlight = new();
    private Vector3 mVelocity;

    [SetUp]
    public void TakeOff()
    {
        mFlight.Data = new AvatarFlyingData();
        mFlight.IsGliding = false;
        mFlight.TakeOff(new Vector3(0, 5, 5));
        mFlight.Phase = FlyingState.Normal;
    }

    [TestCase(false, 1, -40)]
    [TestCase(false, -1, 50)]
    [TestCase(true, 1, -30)]
    public void ItTiltsAsFarAsItsRecordAllows(bool isGliding, float ahead, float pitch)
    {
        mFlight.IsGliding = isGliding;
        Fly(5, new FlightControls { Ahead = ahead, Sideways = -1 });
        Assert.That((mFlight.Attitude.X, mFlight.Attitude.Z), Is.EqualTo((pitch, 40f)).Within(.01f));
        Assert.That(mFlight.GetTurn(mVelocity, Tick), Is.Negative, "whoever rolls flies a curve");
    }

    [Test]
    public void WingsBrakesAndSlopesChangeItsSpeed()
    {
        Fly(3, new FlightControls { Brakes = true });
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mFlight.Phase, Is.EqualTo(FlyingState.Hover));
            Assert.That(mFlight.Speed, Is.EqualTo(0f));
            Assert.That(mVelocity, Is.EqualTo(Vector3.Zero));
        }
        Fly(1, new FlightControls { Flaps = true });
        Assert.That(mFlight.Phase, Is.EqualTo(FlyingState.Hover), "nobody flaps without a pet");
        Fly(2, new FlightControls { Flaps = true, HasPower = true });
        var level = mFlight.Speed;
        Assert.That((mFlight.Phase, level), Is.EqualTo((FlyingState.Normal, 16f)).Within(1));
        Fly(1, new FlightControls { Ahead = 1 });
        var above = mFlight.Speed;
        Fly(2, new FlightControls { Ahead = -1 });
        Assert.That(above, Is.LessThan(level));
        Assert.That(mFlight.Speed, Is.GreaterThan(above));
    }

    [TestCase(0, 0)]
    [TestCase(30, 2.5f)]
    [TestCase(90, 5)]
    public void AGrazeCostsLessThanAHeadOnHit(float angle, float speed)
    {
        mFlight.Speed = 5;
        mFlight.Hit(angle, 1, Tick);
        Assert.That(mFlight.Speed, Is.EqualTo(speed).Within(.001f));
    }

    [Test]
    public void WhatSlowsItLosesItsPower()
    {
        mFlight.Slow(.5f, 1);
        foreach (var share in new[] { .5f, .75f, 1, 1 })
        {
            mFlight.Speed = 4;
            var velocity = mFlight.Steer(new FlightControls(), Vector3.UnitZ, default, Tick);
            Assert.That(velocity.Z / mFlight.Speed, Is.EqualTo(share).Within(.001f));
            mFlight.Recover(.5f);
        }
    }

    private void Fly(float seconds, FlightControls controls)
    {
        for (var left = seconds; left > 0; left -= Tick)
            mVelocity = mFlight.Step(controls, Vector3.UnitZ, mVelocity, Tick);
    }
}
