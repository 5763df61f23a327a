/*
 * Checks where rays, swept spheres and overlap spheres meet colliders, with expected distances
 * that follow from simple geometry. The 3D tests get their objects from Make, which gives mesh
 * colliders the mesh from Cube, so that one set of assertions fits different shapes. The 2D test
 * builds a scene with three depths to separate queries that ignore z from the pointer query, which
 * follows a 3D ray. No test ticks the stage, so each query has to take in the preceding changes by
 * itself.
 */
namespace Zidaz.Tests;

/// <summary>Tests of raycasts, sweeps and overlap tests in 3D and 2D.</summary>
public class RayTests
{
    [SetUp]
    public void Begin() => Stage.Reset();

    /// <summary>
    /// Supplies the collider type and scale for each run. One set of expected values can serve them
    /// because each shape reaches 0.5 from its center along the tested axes.
    /// </summary>
    private static IEnumerable<TestCaseData> Shapes()
    {
        yield return new TestCaseData(typeof(BoxCollider), 2f).SetName("Box");
        yield return new TestCaseData(typeof(SphereCollider), 2f).SetName("Sphere");
        yield return new TestCaseData(typeof(CapsuleCollider), 2f).SetName("Capsule");
        yield return new TestCaseData(typeof(MeshCollider), 2f).SetName("Mesh");
    }

    /// <summary>The shape extends half a meter from its center, is rotated and scaled by two, and stands at z = 5.</summary>
    [TestCaseSource(nameof(Shapes))]
    public void ARayMeetsTheFrontOfAShape(Type kind, float scale)
    {
        // Scaled by two, the shape reaches 1 meter from its center at z = 5, so its front is at z
        // = 4. The quarter turn keeps the flat faces square to the ray.
        var (o, collider) = Make(kind, new Vector3(1, 0, 5));
        o.Transform.LocalScale = new Vector3(scale);
        o.Transform.Euler = new Vector3(0, 90, 0);
        Assert.Multiple(() =>
        {
            // The direction has length 7, yet the expected distance is 4: the query normalizes the
            // direction and measures in meters.
            Assert.That(PhysicsWorld.Ray(new Ray(new Vector3(1, 0, 0), new Vector3(0, 0, 7)), out var hit));
            Assert.That(hit.Collider, Is.SameAs(collider));
            Assert.That(hit.Distance, Is.EqualTo(4).Within(1e-4f));
            Assert.That(Vector3.Distance(hit.Point, new Vector3(1, 0, 4)), Is.LessThan(1e-4f));
            Assert.That(Vector3.Distance(hit.Normal, -Vector3.UnitZ), Is.LessThan(1e-3f));
            // At x = 2.1 the ray passes 1.1 from the center, just outside the reach of 1.
            Assert.That(
                PhysicsWorld.Ray(new Ray(new Vector3(2.1f, 0, 0), Vector3.UnitZ), out _),
                Is.False,
                "beside it"
            );
            Assert.That(
                PhysicsWorld.Ray(new Ray(new Vector3(1, 0, 0), Vector3.UnitZ), out _, 3.9f),
                Is.False,
                "too short"
            );
            Assert.That(PhysicsWorld.Ray(new Ray(new Vector3(1, 0, 0), -Vector3.UnitZ), out _), Is.False, "behind it");
            // A 3D ray that starts inside a shape does not report that shape, unlike the 2D ray
            // tested further down.
            Assert.That(PhysicsWorld.Ray(new Ray(new Vector3(1, 0, 5), Vector3.UnitZ), out _), Is.False, "from inside");
            // A zero vector cannot be normalized, so the query returns false before it searches
            // for colliders.
            Assert.That(
                PhysicsWorld.Ray(new Ray(new Vector3(1, 0, 0), Vector3.Zero), out _),
                Is.False,
                "without a direction"
            );
            // The ray at x = 2.1 missed, but a radius of 0.5 closes the gap of 0.1.
            Assert.That(
                PhysicsWorld.SphereSweep(new Ray(new Vector3(2.1f, 0, 0), Vector3.UnitZ), .5f, out hit),
                "a sphere is wider"
            );
            // The range covers the different outlines. The box edge is touched after about 3.51,
            // since √(0.25 - 0.01) = 0.49, and the sphere after about 3.98, since √(2.25 - 1.21) =
            // 1.02.
            Assert.That(hit.Distance, Is.InRange(3.5f, 5));
            Assert.That(hit.Point.Z, Is.InRange(3.99f, 5.01f));
            // The swept sphere passes on the side of greater x, and the normal points from the
            // shape toward it.
            Assert.That(hit.Normal.X, Is.Positive);
            Assert.That(
                PhysicsWorld.SphereSweep(new Ray(new Vector3(1, 0, 4), Vector3.UnitZ), .5f, out _),
                Is.False,
                "a sphere that begins in it"
            );
            // The sphere reaches z = 4.1 here and overlaps the front at z = 4. In the next check
            // it ends at 3.9.
            Assert.That(PhysicsWorld.Overlap(new Vector3(1, 0, 3.6f), .5f), Is.EqualTo(new[] { collider }));
            Assert.That(PhysicsWorld.Overlap(new Vector3(1, 0, 3.4f), .5f), Is.Empty);
        });
    }

    /// <summary>
    /// Goes through the ways in which a collider can leave or rejoin the queries, with a ray after
    /// each change. The far sphere stands behind the near box, so it is the answer whenever the box
    /// drops out.
    /// </summary>
    [Test]
    public void RaysSeeEveryChangeAtOnce()
    {
        var ray = new Ray(Vector3.Zero, Vector3.UnitZ);
        var parent = new SceneObject("Parent");
        var (near, collider) = Make(typeof(BoxCollider), new Vector3(0, 0, 3));
        var (far, _) = Make(typeof(SphereCollider), new Vector3(0, 0, 9));
        near.SetParent(parent);
        void Expect(SceneObject? o, string when) =>
            Assert.That(PhysicsWorld.Ray(ray, out var hit) ? hit.Collider.Owner : null, Is.SameAs(o), when);

        Expect(near, "made");
        collider.Enabled = false;
        Expect(far, "switched off");
        collider.Enabled = true;
        parent.Transform.Position = new Vector3(5, 0, 0);
        Expect(far, "parent moved");
        // This is close to the lowest float value, and squaring it overflows to infinity. Such a
        // position must neither hide the far collider nor prevent the near one from coming back.
        parent.Transform.Position = new Vector3(0, -3.4e38f, 0);
        Expect(far, "parent hidden");
        parent.Transform.Position = Vector3.Zero;
        Expect(near, "back");
        parent.Active = false;
        Expect(far, "parent inactive");
        parent.Active = true;
        near.Layer = Layers.IgnoreRaycast;
        Expect(far, "on a layer that rays ignore");
        // Without a mask, the query uses the default layers. A mask passed by the caller replaces
        // them, even an empty one.
        Assert.That(PhysicsWorld.Ray(ray, out _, mask: LayerMask.Of("Ignore Raycast")), "with its own mask");
        Assert.That(PhysicsWorld.Ray(ray, out _, mask: LayerMask.Nothing), Is.False, "with an empty mask");
        near.Layer = 0;
        Assert.That(PhysicsWorld.RayAll(ray).ConvertAll(hit => hit.Collider.Owner), Is.EqualTo(new[] { near, far }));
        // Destroyed objects must be gone from queries at once, without waiting for a tick.
        StageObject.Destroy(near);
        Expect(far, "destroyed");
        StageObject.Destroy(far);
        Expect(null, "nothing left");
    }

    [Test]
    public void AMeshTellsTheTextureCoordinate()
    {
        var mesh = new Mesh
        {
            Positions = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)],
            TextureCoordinates = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Triangles = [0, 1, 2, 0, 2, 3],
            Box = new Bounds(Vector3.Zero, new Vector3(2, 2, 0)),
        };
        var wall = new SceneObject("Wall");
        wall.Add<MeshRenderer>().Mesh = mesh;
        // The collider gets no mesh of its own here, so the hit depends on it using the mesh of
        // the renderer.
        wall.Add<MeshCollider>();
        wall.Transform.LocalScale = new Vector3(2, 1, 1);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(PhysicsWorld.Ray(new Ray(new Vector3(1, -.5f, -5), Vector3.UnitZ), out var hit));
            // The wall is twice as wide, so x = 1 is 0.5 in the mesh: (0.5 + 1) / 2 = 0.75. The
            // height is not scaled: (-0.5 + 1) / 2 = 0.25.
            Assert.That(Vector2.Distance(hit.TextureCoordinate, new Vector2(.75f, .25f)), Is.LessThan(1e-4f));
            Assert.That(
                PhysicsWorld.Ray(new Ray(new Vector3(1, -.5f, 5), -Vector3.UnitZ), out _),
                Is.False,
                "from behind"
            );
        }
    }

    [Test]
    public void TheFlatWorldIgnoresDepthButForThePointer()
    {
        var back = new SceneObject("Back");
        back.Transform.Position = new Vector3(0, 0, 50);
        back.Add<FlatBoxCollider>().Size = new Vector2(4, 4);
        var front = new SceneObject("Front");
        front.Transform.Position = new Vector3(1, 0, -2);
        front.Add<FlatCircleCollider>().Radius = 1;
        var arrow = new SceneObject("Arrow");
        arrow.Transform.Position = new Vector3(10, 0, 7);
        // Concave on its left side.
        arrow.Add<FlatPolygonCollider>().Points = [new(-1, -1), new(0, 0), new(-1, 1), new(2, 0)];

        Assert.Multiple(() =>
        {
            Assert.That(FlatWorld.At(new Vector2(.5f, 0))?.Owner, Is.SameAs(front), "the smallest z");
            // With a zero direction, the 2D ray tests just its starting point, where the 3D ray
            // finds nothing.
            Assert.That(
                FlatWorld.Ray(new Vector2(-1, 0), Vector2.Zero, out var hit) ? hit.Collider.Owner : null,
                Is.SameAs(back)
            );
            Assert.That(
                FlatWorld.Ray(new Vector2(-1, 0), Vector2.UnitX, out hit) && hit.Distance == 0,
                "it starts inside"
            );
            Assert.That(FlatWorld.Ray(new Vector2(-5, 1), Vector2.UnitX, out hit) && hit.Normal == -Vector2.UnitX);
            Assert.That(hit.Distance, Is.EqualTo(3).Within(1e-4f));
            // The notch runs from x = 9 at the corners to its tip at x = 10, so 9.5 lies within
            // the bounding box but outside the outline.
            Assert.That(FlatWorld.At(new Vector2(9.5f, 0)), Is.Null, "in the hollow");
            Assert.That(
                FlatWorld.Ray(new Vector2(9.5f, 0), Vector2.UnitX, out hit) ? hit.Point.X : 0,
                Is.EqualTo(10).Within(1e-4f)
            );

            var seen = FlatWorld.OnRay(new Ray(new Vector3(.5f, 0, -10), Vector3.UnitZ));
            Assert.That(seen.ConvertAll(collider => collider.Owner), Is.EqualTo(new[] { front, back }));
            // At the depth of the rear collider, this ray is already outside the sides of the front one.
            seen = FlatWorld.OnRay(new Ray(new Vector3(1, 0, -10), new Vector3(-1, 0, 30)));
            // The ray crosses z = -2 at x = 0.73, inside the circle, and z = 50 at x = -1, inside
            // the box. Each collider must be tested at its own depth.
            Assert.That(seen.ConvertAll(collider => collider.Owner), Is.EqualTo(new[] { front, back }));
            // Here x is 1.6 at the depth of the circle but 12 at that of the box, which ends at x
            // = 2.
            Assert.That(
                FlatWorld
                    .OnRay(new Ray(new Vector3(0, 0, -10), new Vector3(1, 0, 5)))
                    .ConvertAll(collider => collider.Owner),
                Is.EqualTo(new[] { front })
            );
        });
    }

    /// <summary>
    /// Creates an object with one collider of the given type. A mesh collider needs a mesh before
    /// rays can meet it, so it gets the cube.
    /// </summary>
    private static (SceneObject Object, Collider Collider) Make(Type kind, Vector3 position)
    {
        var o = new SceneObject(kind.Name);
        o.Transform.Position = position;
        var collider = (Collider)o.Add(kind);
        if (collider is MeshCollider mesh)
            mesh.Mesh = Cube();
        return (o, collider);
    }

    internal static Mesh Cube()
    {
        var corners = new Vector3[8];
        // The bits of the index choose the side on x, y and z. Corner 5 is binary 101, which gives
        // (0.5, -0.5, 0.5).
        for (var i = 0; i < 8; i++)
            corners[i] = new Vector3((i & 1) - .5f, (i >> 1 & 1) - .5f, (i >> 2) - .5f);
        // Each group of six indices is one face, in the order -z, +z, -x, +x, -y, +y. The winding
        // makes the cross product of the first two edges point outward. Reversed triangles would
        // be missed by rays from outside.
        return new Mesh
        {
            Positions = corners,
            Triangles =
            [
                0,
                2,
                3,
                0,
                3,
                1,
                4,
                5,
                7,
                4,
                7,
                6,
                0,
                4,
                6,
                0,
                6,
                2,
                1,
                3,
                7,
                1,
                7,
                5,
                0,
                1,
                5,
                0,
                5,
                4,
                2,
                6,
                7,
                2,
                7,
                3,
            ],
            Box = new Bounds(Vector3.Zero, Vector3.One),
        };
    }
}
