/*
 * Checks the slope limit between ground and walls in Footing, and the speeds that Skating returns
 * over a series of pushes.
 */
namespace Zidaz.Tests;

/// <summary>Tests of ground contacts and skating.</summary>
public class WalkingTests
{
    // Vertical part of the surface's normal, and whether it counts as ground or as a wall.
    [TestCase(1, true, false)]
    [TestCase(.41f, true, false)]
    [TestCase(.4f, false, true)]
    [TestCase(-.5f, false, false, Description = "a ceiling")]
    public void SteepGroundIsAWall(float up, bool isGround, bool isWall)
    {
        var footing = new Footing();
        // The third component gives the normal a length of 1; .41 and .4 lie on either side of the
        // limit.
        footing.Touch(new Vector3(0, up, MathF.Sqrt(1 - up * up)), isFlat: false);
        Assert.That(footing.Ground != default, Is.EqualTo(isGround));
        Assert.That(footing.Wall != default, Is.EqualTo(isWall));
    }

    [Test]
    public void SkatesGainSpeedAndCoast()
    {
        var data = new AvatarStateData
        {
            _Acceleration = 2,
            _MaxForwardSpeed = 5,
            _MaxBackwardSpeed = 2.5f,
        };
        var skating = new Skating();
        var speed = 0f;
        // Each step builds on the last: from 3, pushing back gives 5, capped at 2.5 and negated;
        // coasting then leaves -.5, and next 0.
        foreach (
            var (ahead, expected) in new[] { (1, 2f), (1, 4), (1, 5), (0, 3), (-1, -2.5f), (0, -.5f), (0, 0), (0, 0) }
        )
        {
            speed = skating.Push(ahead, MathF.Abs(speed), data, 1);
            Assert.That(speed, Is.EqualTo(expected), $"stick at {ahead}");
        }
    }
}
