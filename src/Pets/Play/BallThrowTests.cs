/*
 * Checks that Aim leaves a slow throw alone and cuts a fast one to Farthest without changing its
 * upward speed.
 */
namespace DEZidaz.Pet.Activity;

/// <summary>Tests of the ball's trajectory.</summary>
public class BallThrowTests
{
    [TestCase(2, false)]
    [TestCase(10, true)]
    public void ABallIsNeverThrownOutOfSight(float speed, bool isShortened)
    {
        const float Height = .8f;
        var thrown = BallThrow.Aim(Vector3.UnitZ, speed, Height);
        var way = thrown.Z * BallThrow.TimeInAir(thrown.Y, Height);
        Assert.That(way, isShortened ? Is.EqualTo(BallThrow.Farthest).Within(.001f) : Is.LessThan(BallThrow.Farthest));
        // Aiming along Z with a lift of .35 gives .35 / √(1 + .35²) ≈ .33.
        Assert.That(thrown.Y / speed, Is.EqualTo(.33f).Within(.01f), "as high as ever");
    }
}
