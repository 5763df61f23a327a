/*
 * Checks how a follower walks a waypoint path, by running a counted number of ticks and comparing
 * its position, its progress and the points it reports. Begin builds a new path and follower but
 * doesn't connect them; a test starts the walk by assigning the path. The reported numbers go to
 * one list in order, across path changes too.
 */
namespace Zidaz.Tests;

using static Finger;

public class PathTests
{
    private readonly List<int> mReached = [];
    private WaypointPath mPath;
    private PathFollower mFollower;

    /// <summary>A straight path of ten units with points at 0, 4 and 10. The follower starts two units before it, at one unit per tick.</summary>
    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        // NUnit by default runs all tests of a class on one instance, so the numbers of the
        // previous test would still be here.
        mReached.Clear();
        mPath = new SceneObject("Path").Add<WaypointPath>();
        mPath.Points = [new(0, 0, 0), new(4, 0, 0), new(10, 0, 0)];
        mFollower = new SceneObject("Walker").Add<PathFollower>();
        mFollower.Transform.Position = new Vector3(-2, 0, 0);
        mFollower.Speed = Clock.Rate;
        mFollower.Reached += mReached.Add;
    }

    private float X => mFollower.Transform.Position.X;

    [Test]
    public void ItComesToThePathAndWalksItToTheEnd()
    {
        mFollower.Path = mPath;
        Assert.That((mPath.Length, mFollower.Duration), Is.EqualTo((10f, 10f / Clock.Rate)).Within(1e-3f));
        // One of the two units before the path is left. This approach doesn't count as progress.
        Ticks(1);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(X, Is.EqualTo(-1f));
            Assert.That(mFollower.Elapsed, Is.EqualTo(0f));
            Assert.That(mReached, Is.Empty);
        }
        Ticks(4);
        Assert.That(X, Is.EqualTo(3).Within(.01f));
        Assert.That(Vector3.Distance(mFollower.Transform.Forward, Vector3.UnitX), Is.LessThan(1e-3f));
        Ticks(20);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mReached, Is.EqualTo(new[] { 0, 1, 2 }));
            Assert.That(mFollower.IsPlaying, Is.False);
            Assert.That(mFollower.Elapsed, Is.EqualTo(1f));
        }
        mFollower.Resume();
        Assert.That(mFollower.IsPlaying, Is.False, "at the end it stays");
    }

    [Test]
    public void TurningRoundKeepsTheNumbers()
    {
        mFollower.Path = mPath;
        mFollower.GoToWaypoint(0);
        mFollower.IsReversed = true;
        mFollower.Resume();
        Assert.That(mFollower.IsPlaying, Is.False);
        Assert.That(mFollower.Elapsed, Is.EqualTo(1f), "reversed at the start, it stands at the end");
        mFollower.IsReversed = false;
        mFollower.Resume();
        // Six units from the start pass point 1 at 4, and the way back passes 1 and then 0.
        // Neither the jump to point 0 nor the restart there is reported.
        Ticks(6);
        mFollower.IsReversed = true;
        Ticks(20);
        Assert.That((mReached.ToArray(), X), Is.EqualTo((new[] { 1, 1, 0 }, 0f)));
        mFollower.Path = mPath;
        Assert.That(mFollower.Elapsed, Is.Zero, "a new walk begins at the last point");
        // Ten ticks lead from 0 to the last point at 10, and the eleventh goes one unit back.
        Ticks(11);
        Assert.That((mReached[^1], X), Is.EqualTo((2, 9f)).Within(.01f));
    }

    [Test]
    public void HandlersPauseExactlyAtAPointOrGoOnElsewhere()
    {
        mFollower.Path = mPath;
        mFollower.Speed *= 1.5f;
        mFollower.Waypoints[1].Add(mFollower.Pause);
        Ticks(20);
        Assert.That((X, mFollower.Waypoint), Is.EqualTo((4f, 1)));

        var next = new SceneObject("Next").Add<WaypointPath>();
        next.Points = [new(10, 0, 0), new(10, 5, 0)];
        // The next path starts where this one ends, so its 0 and 1 follow the 2 directly.
        mFollower.Waypoints[2].Add(() => mFollower.Path = next);
        mFollower.Resume();
        Ticks(20);
        Assert.That(mFollower.Transform.Position, Is.EqualTo(new Vector3(10, 5, 0)));
        Assert.That(mReached, Is.EqualTo(new[] { 0, 1, 2, 0, 1 }));

        // Half the time is half of five units, so y is 2.5. A jump reports no points.
        mFollower.GoToTime(mFollower.Duration / 2);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mFollower.Transform.Position.Y, Is.EqualTo(2.5f));
            Assert.That(mFollower.Waypoint, Is.EqualTo(0));
            Assert.That(mReached, Has.Count.EqualTo(5));
        }
    }
}
