/*
 * Runs small physics scenes for a counted number of ticks and compares positions, speeds and
 * reported contacts with what the laws of motion give. Make builds objects with one collider, the
 * tests add a body to what should move, and Bump records what it touches. The numbers rest on 60
 * ticks per second and on shapes that are one unit wide at scale 1.
 */
namespace Zidaz.Tests;

using static Finger;

/// <summary>Tests of rigid bodies that fall, land and are pushed.</summary>
public class BodyTests
{
    /// <summary>
    /// Overrides the hooks for both 3D and flat contacts, so that one test can serve both kinds.
    /// Names are kept in the order of the calls, with repetitions.
    /// </summary>
    private sealed class Bump : Component
    {
        public List<string> Heard { get; } = [];

        protected override void OnContact(Collider other) => Heard.Add(other.Name);

        protected override void OnFlatContact(FlatCollider other) => Heard.Add(other.Name);
    }

    [SetUp]
    public void Begin() => Stage.Reset();

    /// <summary>
    /// Each case gives the falling collider, the ground and the body, all 3D or all flat. A new
    /// shape must rest with its center .5 above the ground, or the test needs another height for
    /// it.
    /// </summary>
    private static IEnumerable<TestCaseData> Falling()
    {
        yield return new TestCaseData(typeof(BoxCollider), typeof(BoxCollider), typeof(Body)).SetName("A box on a box");
        yield return new TestCaseData(typeof(SphereCollider), typeof(MeshCollider), typeof(Body)).SetName(
            "A ball on a mesh"
        );
        yield return new TestCaseData(typeof(CapsuleCollider), typeof(BoxCollider), typeof(Body)).SetName(
            "A capsule on a box"
        );
        yield return new TestCaseData(typeof(MeshCollider), typeof(BoxCollider), typeof(Body)).SetName(
            "A mesh on a box"
        );
        yield return new TestCaseData(typeof(FlatBoxCollider), typeof(FlatBoxCollider), typeof(FlatBody)).SetName(
            "A flat box on a flat box"
        );
        yield return new TestCaseData(
            typeof(FlatCircleCollider),
            typeof(FlatPolygonCollider),
            typeof(FlatBody)
        ).SetName("A circle on a polygon");
        yield return new TestCaseData(typeof(FlatPolygonCollider), typeof(FlatBoxCollider), typeof(FlatBody)).SetName(
            "A polygon on a flat box"
        );
    }

    [TestCaseSource(nameof(Falling))]
    public void WhatFallsLandsAndTellsItOnce(Type faller, Type ground, Type body)
    {
        // Ten units high with its center at -5, the floor has its top at 0.
        var floor = Make("Floor", ground, new Vector3(0, -5, 0));
        floor.Transform.LocalScale = new Vector3(10, 10, 10);
        var thing = Make("Thing", faller, new Vector3(0, 3, 0));
        thing.Add(body);
        var bump = thing.Add<Bump>();
        // Height of the resting center: half of the capsule's default height of 2, or half a unit
        // for the other shapes.
        var height = faller == typeof(CapsuleCollider) ? 1 : .5f;
        Ticks(30);
        Assert.That(
            thing.Transform.Position.Y,
            Is.EqualTo(3 - 9.81f * .5f * .5f / 2).Within(.1f),
            "falls freely for half a second"
        );
        Ticks(200);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(thing.Transform.Position.Y, Is.EqualTo(height).Within(.03f), "lies on the floor");
            Assert.That(bump.Heard.Distinct(), Is.EqualTo(new[] { "Floor" }));
            Assert.That(bump.Heard, Has.Count.LessThan(3));
        }

        thing.Transform.Position += new Vector3(0, 2, 0);
        Stage.Tick();
        Assert.That(thing.Transform.Position.Y, Is.EqualTo(height + 2).Within(.05f), "goes where code puts it");
        StageObject.Destroy(floor);
        // Two seconds of free fall cover about 19.6 units, which leads far below -5.
        Ticks(120);
        Assert.That(thing.Transform.Position.Y, Is.LessThan(-5), "nothing holds it any more");
    }

    [Test]
    public void ABodyTakesItsChildrenWithItAndRestsWhenToldTo()
    {
        var cart = new SceneObject("Cart");
        cart.Transform.Position = new Vector3(0, 10, 0);
        var load = Make("Load", typeof(BoxCollider), new Vector3(0, 11, 0));
        load.SetParent(cart);
        var body = cart.Add<Body>();
        body.Velocity = new Vector3(2, 0, 0);
        body.UsesGravity = false;
        Ticks(30);
        Assert.That(Vector3.Distance(load.Transform.Position, new Vector3(1, 11, 0)), Is.LessThan(.03f));
        Assert.That(PhysicsWorld.Ray(new Ray(new Vector3(1, 20, 0), -Vector3.UnitY), out _), "rays find it there");

        var position = cart.Transform.Position;
        // So far out, IsMoving is false and the body isn't simulated. BodyBase keeps the speed in
        // its own field meanwhile and hands it to the next simulated body.
        cart.Transform.Position = new Vector3(0, float.MinValue, 0);
        Stage.Tick();
        cart.Transform.Position = position;
        Assert.That(body.Velocity.X, Is.EqualTo(2).Within(.1f), "rests while it is hidden far away");

        body.IsKinematic = true;
        Ticks(30);
        Assert.That(cart.Transform.Position.X, Is.EqualTo(1).Within(.03f));
        body.IsKinematic = false;
        Stage.Tick();
        Assert.That(body.Velocity.X, Is.EqualTo(2).Within(.1f), "keeps its speed");
    }

    [Test]
    public void AThrownBallFliesHitsAndIsIgnoredByTheHand()
    {
        var hand = Make("Hand", typeof(BoxCollider), Vector3.Zero);
        var wall = Make("Wall", typeof(BoxCollider), new Vector3(3, 0, 0));
        wall.Transform.LocalScale = new Vector3(1, 20, 5);
        var ball = Make("Ball", typeof(SphereCollider), Vector3.Zero);
        var body = ball.Add<Body>();
        var bump = ball.Add<Bump>();
        body.UsesGravity = false;
        // Ball and hand start at the same place, so without this they would collide at once.
        PhysicsWorld.Ignore(hand.Get<Collider>()!, ball.Get<Collider>()!);
        body.Velocity = new Vector3(4, 0, 0);
        body.AddTorque(new Vector3(0, 20, 0));
        Stage.Tick();
        Assert.That((body.Velocity.X, ball.Transform.Position.X), Is.EqualTo((4f, 4f / Clock.Rate)).Within(.01f));
        Stage.Tick();
        var spin = body.Spin.Y;
        Assert.That(spin, Is.GreaterThan(10));
        Ticks(5);
        Assert.That(body.Spin.Y, Is.EqualTo(spin).Within(5), "a torque lasts one tick");
        // The wall's face is at 2.5, so the ball of radius .5 touches it at 2, after about 30
        // ticks.
        Ticks(55);
        Assert.That(bump.Heard.Distinct(), Is.EqualTo(new[] { "Wall" }));

        var disc = Make("Disc", typeof(FlatBoxCollider), Vector3.Zero).Add<FlatBody>();
        disc.GravityScale = 0;
        disc.Drag = 1;
        disc.Velocity = new Vector2(0, 6);
        disc.Spin = 90;
        // Each tick divides the speed by 1 + 1/60. Over 60 ticks that makes a divisor of about
        // 2.70, close to e, and leaves about 2.23 of 6.
        Ticks(60);
        Assert.That(disc.Velocity.Y, Is.EqualTo(6 / MathF.E).Within(.1f), "drag slows it");
        Assert.That(disc.Spin, Is.EqualTo(90).Within(10));
    }

    [Test]
    public void WhatFallsFastStaysAboveThinGround([Values] bool ofMesh, [Values(5, 20, 40)] int height)
    {
        var kind = ofMesh ? typeof(MeshCollider) : typeof(BoxCollider);
        // The ground's top is at 0 and the mattress's at .3. From 40 units a ball arrives at about
        // 28 units per second, or .47 per tick, more than either is thick.
        Make("Ground", kind, new Vector3(0, -.05f, 0)).Transform.LocalScale = new Vector3(60, .1f, 60);
        Make("Mattress", kind, new Vector3(0, .15f, 0)).Transform.LocalScale = new Vector3(4, .3f, 3);
        var balls = new[] { 0, 1.9f, 2.1f, 5 }.Select(x => Make("Ball", typeof(SphereCollider), new(x, height, 0)));
        // Select is lazy: without the array, each pass over it would make new balls.
        var falling = balls.ToArray();
        foreach (var ball in falling)
        {
            ball.Get<SphereCollider>()!.Radius = .1f;
            ball.Add<Body>();
        }
        for (var i = 0; i < 240; i++)
            Stage.Tick();
        // Centers rest at .1 on the ground and at .4 on the mattress.
        Assert.That(falling.Select(ball => ball.Transform.Position.Y), Has.All.InRange(.08f, .45f));
    }

    [Test]
    public void BodiesGrowFromNothing(
        [Values(typeof(SphereCollider), typeof(MeshCollider), typeof(FlatPolygonCollider))] Type kind
    )
    {
        var thing = Make("Thing", kind, Vector3.Zero);
        thing.Add(typeof(FlatCollider).IsAssignableFrom(kind) ? typeof(FlatBody) : typeof(Body));
        // Zero and flat scales leave a shape without volume. The body stays the same through the
        // whole list, so each scale changes the shape of an existing body.
        foreach (var scale in new Vector3[] { default, new(.001f), new(1, 0, 1), new(1, .001f, 1), new(1) })
        {
            thing.Transform.LocalScale = scale;
            Assert.DoesNotThrow(PhysicsStep.Run, $"{scale}");
        }
        Assert.That(thing.Transform.Position.Y, Is.LessThan(0));
    }

    private static SceneObject Make(string name, Type kind, Vector3 position)
    {
        var o = new SceneObject(name);
        o.Transform.Position = position;
        // A mesh collider gets its shape from a mesh, here a cube; the other kinds keep their
        // default size.
        if (o.Add(kind) is MeshCollider mesh)
            mesh.Mesh = RayTests.Cube();
        return o;
    }
}
