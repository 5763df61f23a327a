namespace Zidaz.Tests;

using DEZidaz;
using static Finger;

public class ObjectScrollerTests
{
    [Test]
    public void AMapIsPulledAndGlidesOn([Values] bool inverted)
    {
        Stage.Reset();
        var map = new SceneObject("Map").Add<ObjectScroller>();
        map._Horizontal = true;
        map._IsInverted = inverted;
        map._Senstivity = 1;
        for (var i = 0; i < 10; i++)
            Touch(i == 0 ? TouchPhase.Began : TouchPhase.Moved, 500 + 12 * i);
        var pulled = map.Transform.Position.X;
        Assert.That(MathF.Sign(pulled), Is.EqualTo(inverted ? 1 : -1));
        Touch(TouchPhase.Ended, 610);
        Run(1);
        Assert.That(MathF.Abs(map.Transform.Position.X), Is.GreaterThan(MathF.Abs(pulled)));
        Assert.That(map.pVelocity.X, Is.Not.Zero);
        Run(2);
        Assert.That(map.pVelocity, Is.EqualTo(Vector2.Zero));
    }

    [Test]
    public void AThumbThatHoldsTheScreenPullsNothing()
    {
        Stage.Reset();
        var map = new SceneObject("Map").Add<ObjectScroller>();
        map._Horizontal = true;
        Press(new Vector2(60, 300));
        Ticks(5);
        Press(new Vector2(900, 300), 1);
        Ticks(5);
        Lift(1);
        Assert.That(map.Transform.Position, Is.EqualTo(Vector3.Zero), "a tap beside it");
        Press(new Vector2(900, 300), 1);
        Move(new Vector2(700, 300), finger: 1);
        Assert.That(map.pIsPulled);
        Assert.That(map.Transform.Position.X, Is.Positive);
        Lift(1);
        Assert.That(map.pIsPulled, Is.False);
    }

    private static void Touch(TouchPhase phase, float x)
    {
        Inputs.ReportTouch(1, phase, new Vector2(x, 300));
        Stage.Tick();
    }
}
