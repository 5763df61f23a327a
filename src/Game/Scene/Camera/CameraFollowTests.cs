/*
 * Checks CameraFollow by moving its target, letting time run and comparing where the camera ends
 * up, and tests its ground view, Frustum2D, on a unit square. Begin puts the camera at exactly its
 * offset from a target at the origin, so each test starts with the target in the middle of the
 * view.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.CameraUtil;
using static Finger;

public class CameraFollowTests
{
    private CameraFollow mFollow = null!;
    private Transform mTarget = null!;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mTarget = new SceneObject("Child").Transform;
        mFollow = new SceneObject("Camera").Add<CameraFollow>();
        mFollow.Transform.Position = new Vector3(0, 8, 8);
        mFollow.Transform.Euler = new Vector3(45, 180, 0);
        mFollow._Target = mTarget;
        mFollow._CameraDistanceFromTarget = new Vector3(0, 8, 8);
        // Lets the camera's Start run; the tests that call its methods directly need the Camera
        // and the view that it sets up.
        Stage.Tick();
    }

    [Test]
    public void ItComesAfterTheTargetAndRests()
    {
        // Adding the offset (0, 8, 8) gives x = 3 and z = 6; y stays at 8 because the camera
        // ignores the target's height.
        mTarget.Position = new Vector3(3, 1, -2);
        mFollow.StartFollow();
        Run(10);
        Assert.That(Vector3.Distance(mFollow.Transform.Position, new Vector3(3, 8, 6)), Is.LessThan(.2));
        mFollow.OnObjectScroll(Vector2.One);
        mTarget.Position = default;
        Run(2);
        Assert.That(mFollow.Transform.Position.X, Is.EqualTo(3).Within(.2), "the child has scrolled");
        // Follows only until the squared distance is below .03, that is about .17, which is within
        // the tolerance of .2.
        mFollow.GotoTarget(false);
        Run(10);
        Assert.That((mFollow.Transform.Position.X, mFollow.pCanFollowTarget), Is.EqualTo((0f, false)).Within(.2));
    }

    // Target in the middle of the screen, halfway to the edge, at the edge and outside.
    [TestCase(.5f, 2)]
    [TestCase(.25f, 1.1f)]
    [TestCase(0, .2f)]
    [TestCase(-.2f, .5f)]
    public void ItHurriesWhenTheTargetLeavesTheMiddle(float x, float seconds)
    {
        // The small addition keeps the case at the edge from being rounded to a place off the
        // screen, which has its own lag.
        mTarget.Position = mFollow.Get<Camera>()!.ViewportToWorld(new Vector3(x + .0001f, .5f, 5));
        Assert.That(mFollow.ProcessSpeedCalculation(), Is.EqualTo(seconds).Within(.01));
    }

    [Test]
    public void WhatIsImportantStaysInView()
    {
        var near = new SceneObject("Near").Transform;
        var far = new SceneObject("Far").Transform;
        near.Position = new Vector3(-16, 0, 0);
        far.Position = new Vector3(16, 0, 0);
        mFollow.pGroupTargets.Add(new(far, 1));
        mFollow.pGroupTargets.Add(new(near, 5));
        mFollow.StartFollow();
        // The search for visible targets first waits a frame; before it has run, the center is
        // just the target at x = 0.
        Run(.1f);
        // The box around the target and Near has its center at x = -8, and the shift is added to
        // that. With both objects accepted, the box would be centered at 0.
        Assert.That(mFollow.CalculateCenterpoint().X, Is.LessThan(-4), "only the more important one fits");
    }

    [Test]
    public void ACameraThatLooksAlongTheGroundWorks()
    {
        // Looking level, the upper corner rays never meet the ground and have to end at the far
        // plane.
        mFollow.Transform.Euler = new Vector3(0, 180, 0);
        Assert.That(
            mFollow.GetFrustumCorners(mFollow.Transform.Position, mFollow.Get<Camera>()!, 0),
            Has.Count.EqualTo(4)
        );
    }

    /// <summary>
    /// The middle is equally far from all four edges; the bottom edge is checked last and wins the
    /// tie.
    /// </summary>
    [TestCase(.5f, .5f, true, .5f, 0)]
    [TestCase(1.5f, .5f, false, 1, .5f)]
    [TestCase(.5f, -1, false, .5f, 0)]
    public void TheGroundViewKnowsInsideAndOutside(float x, float z, bool inside, float nearX, float nearZ)
    {
        var view = new Frustum2D(new Vector2(0, 0), new(0, 1), new(1, 1), new(1, 0));
        Assert.That(view.Contains(new Vector2(x, z)), Is.EqualTo(inside));
        Assert.That(view.FindNearestPoint(new Vector2(x, z)), Is.EqualTo(new Vector2(nearX, nearZ)));
    }
}
