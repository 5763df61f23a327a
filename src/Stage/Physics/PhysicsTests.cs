/*
 * Tests collisions through the ray queries and through the trigger messages of a running stage.
 * Begin resets the stage before each test, and most scenes are then built with Put. The query
 * tests do not tick, so they also show that rays see new and moved colliders at once. The trigger
 * test has to tick after each change, because its messages are raised during the tick.
 */
namespace Zidaz.Tests;

public class PhysicsTests
{
    /// <summary>
    /// Records trigger messages as text in order of arrival, so that one comparison checks their
    /// kind, number and order.
    /// </summary>
    private sealed class Witness : Component
    {
        public List<string> Heard { get; } = [];

        protected override void OnTriggerEnter(Collider other) => Heard.Add("enter " + other.Name);
        protected override void OnTriggerStay(Collider other) => Heard.Add("stay " + other.Name);
        protected override void OnTriggerExit(Collider other) => Heard.Add("exit " + other.Name);
    }

    [SetUp]
    public void Begin() => Stage.Reset();

    private static T Put<T>(string name, Vector3 place) where T : Collider
    {
        var collider = new SceneObject(name).Add<T>();
        collider.Transform.Position = place;
        return collider;
    }

    [Test]
    public void ARayMeetsTheNearestFromOutside()
    {
        // Turned by 45 degrees, the box points an edge at the ray: 10 - √0.5 gives about 9.3. The
        // doubled ball has radius 1 and is met at 5 - 1 = 4.
        Put<BoxCollider>("Box", new Vector3(0, 0, 10)).Transform.Rotation = Quaternion.CreateFromYawPitchRoll(MathF.PI / 4, 0, 0);
        Put<SphereCollider>("Ball", new Vector3(0, 0, 5)).Transform.LocalScale = new Vector3(2);
        Put<CapsuleCollider>("Post", new Vector3(3, 0, 5));
        var ground = Put<MeshCollider>("Ground", new Vector3(0, -2, 0));
        ground.Mesh = new Mesh
        {
            Positions = [new(-9, 0, -9), new(-9, 0, 9), new(9, 0, 9), new(9, 0, -9)],
            TextureCoordinates = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Triangles = [0, 1, 2, 0, 2, 3],
            Box = new Bounds(Vector3.Zero, new Vector3(18, 0, 18)),
        };

        Assert.That(PhysicsWorld.RayAll(new Ray(Vector3.Zero, new Vector3(0, 0, 3))).Select(hit => $"{hit.Collider.Name} {hit.Distance:0.0}"), Is.EqualTo(new[] { "Ball 4.0", "Box 9.3" }));
        // This ray starts in the center of the ball, where the entry point lies behind the origin.
        // The ball is therefore passed over and the box is met.
        Assert.That(PhysicsWorld.Ray(new Ray(new Vector3(0, 0, 5), Vector3.UnitZ), out var fromWithin) ? fromWithin.Collider.Name : "", Is.EqualTo("Box"));
        // The ray passes 0.4 above the center of the upper cap, whose radius is 0.5: √(0.25 -
        // 0.16) = 0.3, and 5 - 0.3 = 4.7.
        Assert.That(PhysicsWorld.Ray(new Ray(new Vector3(3, .9f, 0), Vector3.UnitZ), out var post) ? post.Distance : 0, Is.EqualTo(4.7f).Within(.01f));
        Assert.That(PhysicsWorld.Ray(new Ray(new Vector3(4.5f, 0, -4.5f), -Vector3.UnitY), out var down), Is.True);
        // The ground spans -9 to 9, so x = 4.5 gives 13.5 / 18 = 0.75 and z = -4.5 gives 4.5 / 18
        // = 0.25.
        Assert.That((down.Distance, down.Normal, down.TextureCoordinate), Is.EqualTo((2f, Vector3.UnitY, new Vector2(.75f, .25f))));
        Assert.That(PhysicsWorld.Ray(new Ray(new Vector3(0, -5, -5), Vector3.UnitY), out _), Is.False, "from behind");
        Assert.That(PhysicsWorld.Ray(new Ray(Vector3.Zero, Vector3.UnitZ), out _, mask: LayerMask.Nothing), Is.False);
        ground.Transform.Position = new Vector3(0, -3, 0);
        Assert.That(PhysicsWorld.Ray(new Ray(Vector3.Zero, -Vector3.UnitY), out down) ? down.Distance : 0, Is.EqualTo(3f), "moved just now");
    }

    [Test]
    public void EveryOneOfManyIsMet()
    {
        Chance.Seed(5);
        // The fixed seed repeats the same scene. Boxes may cover each other, which is why RayAll
        // is searched for each box.
        for (var i = 0; i < 60; i++) Put<BoxCollider>("Box", new Vector3(Chance.Range(-20f, 20), Chance.Range(-3f, 3), Chance.Range(-20f, 20)));
        foreach (var box in Stage.FindAll<BoxCollider>())
            Assert.That(PhysicsWorld.RayAll(new Ray(box.Transform.Position + Vector3.UnitY * 9, -Vector3.UnitY)).Exists(hit => hit.Collider == box));
    }

    [Test]
    public void AZoneHearsWhoComesAndGoes()
    {
        var zone = Put<SphereCollider>("Zone", Vector3.Zero);
        zone.IsTrigger = true;
        var witness = zone.Owner.Add<Witness>();
        var walker = Put<CapsuleCollider>("Walker", new Vector3(5, 0, 0));
        // Both radii are 0.5, so the two overlap below a distance of 1: nothing at 5, enter at
        // 0.5, stay at 0.4, exit at the second 5.
        foreach (var x in new[] { 5f, .5f, .4f, 5f })
        {
            walker.Transform.Position = new Vector3(x, 0, 0);
            Stage.Tick();
        }
        walker.Transform.Position = Vector3.Zero;
        Stage.Tick();
        // Deactivating the walker inside the zone must also end the overlap, with an exit on the
        // next tick.
        walker.Owner.Active = false;
        Stage.Tick();
        Assert.That(witness.Heard, Is.EqualTo(new[] { "enter Walker", "stay Walker", "exit Walker", "enter Walker", "exit Walker" }));
    }

    [Test]
    public void FlatThingsAreFoundByTheirOutline()
    {
        var triangle = new SceneObject("Triangle").Add<FlatPolygonCollider>();
        triangle.Points = [new(0, 0), new(0, 2), new(2, 0)];
        Assert.That(FlatWorld.At(new Vector2(.5f, .5f)), Is.EqualTo(triangle));
        // This point is within the bounding box but beyond the slanted edge, where x + y = 2.
        Assert.That(FlatWorld.At(new Vector2(1.5f, 1.5f)), Is.Null);
        Assert.That(FlatWorld.Ray(new Vector2(-3, 1), Vector2.UnitX, out var hit) ? hit.Distance : 0, Is.EqualTo(3f));
    }
}
