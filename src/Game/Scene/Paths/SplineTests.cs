namespace Zidaz.Tests;

using DEZidaz;
using static Finger;

public class SplineTests
{
    [SetUp]
    public void Begin() => Stage.Reset();

    [Test]
    public void AnOpenCurveIsAskedByDistance()
    {
        var line = new Spline([new(0, 0, 0), new(0, 0, 10)], null, null, false, true, true);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(line.mLinearLength, Is.EqualTo(10).Within(.01));
            Assert.That(line.GetPosQuatByDist(5, out var middle, out var turn), Is.EqualTo(5).Within(.01));
            Assert.That((middle.Z, Maths.Angle(turn, Quaternion.Identity)), Is.EqualTo((5f, 0f)).Within(.01));
            Assert.That(line.GetPosQuatByDist(99, out var end, out _), Is.EqualTo(10).Within(.01));
            Assert.That(end.Z, Is.EqualTo(10).Within(.01));
        }
    }

    [Test]
    public void AClosedCurveReturnsToItsStart()
    {
        var round = new Spline([new(0, 0, 0), new(0, 0, 4), new(4, 0, 4), new(4, 0, 0)], null, null, true, true, false);
        Assert.That((round.mNodes[0].mTime, round.mNodes[1].mTime), Is.EqualTo((1f, .25f)).Within(.01));
        round.GetPosQuatByTime(0, out var start, out _);
        round.GetPosQuatByTime(.875f, out var last, out _);
        Assert.That(start, Is.EqualTo(Vector3.Zero));
        Assert.That(last.X, Is.EqualTo(2).Within(.1), "between the last node and the first");
    }

    // A goal behind the start is reached by a turn to one side.
    [TestCase(0, 8, false)]
    [TestCase(0, -8, false)]
    [TestCase(5, 3, true)]
    public void APathTurnsToItsGoal(float x, float z, bool endAlign)
    {
        var start = new SceneObject("Start").Transform;
        var end = new SceneObject("End").Transform;
        end.Position = new Vector3(x, 3, z);
        var path = new Spline(0, false, true, false, false);
        path.GeneratePath(start, end, 1, 0, endAlign, 0);
        path.GenerateTangents();
        path.GetPosQuatByTime(1, out var last, out var turn);
        Assert.That(Vector3.Distance(last, new Vector3(x, 0, z)), Is.LessThan(.01));
        if (endAlign)
            Assert.That(Maths.Angle(turn, end.Rotation), Is.LessThan(20));
        if (z < 0)
            Assert.That(path.mNodes.Take(5).Max(node => Math.Abs(node.mPoint.X)), Is.GreaterThan(.05));
    }

    [TestCase(false, 9.5f, 1, 10, true)]
    [TestCase(false, .3f, -1, 0, true)]
    [TestCase(true, 9.5f, 1, .5f, false)]
    [TestCase(true, .3f, -1, 9.3f, false)]
    public void AMoverStopsAtTheEndOrGoesRound(bool looping, float from, float by, float to, bool ended)
    {
        var mover = new SceneObject("Mover").Add<SplineControl>();
        mover.SetSpline(
            looping
                ? new Spline([new(0, 0, 0), new(0, 0, 5)], null, null, true, true, false)
                : new Spline([new(0, 0, 0), new(0, 0, 10)], null, null, false, true, false)
        );
        mover.CurrentPos = from;
        Assert.That(mover.MoveOnSpline(by), Is.EqualTo(ended));
        Assert.That(mover.CurrentPos, Is.EqualTo(to).Within(.05));
    }

    [Test]
    public void NodesAtOnePlaceHoldTheMover([Values] bool looping)
    {
        var nodes = new SceneObject("Nodes");
        for (var i = 0; i < 3; i++)
            new SceneObject("N" + i, nodes).Transform.Position = new Vector3(1, 2, 3);
        var mover = new SceneObject("Mover").Add<SplineControl>();
        mover.SplineObject = nodes.Transform;
        mover.Looping = looping;
        mover.Speed = 1;
        Ticks(5);
        Assert.That(mover.Transform.Position, Is.EqualTo(new Vector3(1, 2, 3)));
    }

    [Test]
    public void AZoneHaltsWhoComesBy()
    {
        var mover = new SceneObject("Mover").Add<SplineControl>();
        mover.SetSpline(new Spline([new(0, 0, 0), new(0, 0, 20)], null, null, false, true, false));
        mover.Speed = 2;
        mover.Owner.Add<BoxCollider>().Size = new Vector3(.2f);
        var zone = new SceneObject("Zone");
        zone.Transform.Position = new Vector3(0, 0, 2);
        zone.Add<BoxCollider>().IsTrigger = true;
        var modifier = zone.Add<SplineControlModifier>();
        modifier._Halt._Duration = 1;
        modifier._Halt._PauseStep = true;
        modifier._Accelerate._Duration = .5f;
        modifier._Accelerate._Speed = 3;

        Run(3);
        Assert.That(mover.Speed, Is.EqualTo(0).Within(.2), "waits until somebody resumes it");
        Assert.That(mover.Transform.Position.Z, Is.EqualTo(1.5).Within(.2));
        modifier.ResumeStep(false);
        Run(1);
        Assert.That(mover.Speed, Is.EqualTo(3));
        Assert.That(modifier._Halt._PauseStep, "holds for the next one, too");
    }
}
