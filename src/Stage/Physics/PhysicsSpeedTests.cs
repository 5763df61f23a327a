namespace Zidaz.Tests;

using System.Diagnostics;

/// <summary>
/// Benchmark of raycasts. Run by hand: dotnet test tests/Stage -c Release --filter PhysicsSpeedTests. The target is
/// 10,000 rays among 2,000 colliders in less than 12 ms.
/// </summary>
[Explicit]
public class PhysicsSpeedTests
{
    private static readonly Type[] Kinds =
    [
        typeof(BoxCollider),
        typeof(SphereCollider),
        typeof(CapsuleCollider),
        typeof(MeshCollider),
    ];

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        Chance.Seed(1);
    }

    [Test]
    public void RaysAmongManyColliders()
    {
        var objects = Fill(2000, 100);
        var rays = new Ray[10_000];
        for (var i = 0; i < rays.Length; i++)
            rays[i] = new Ray(Place(100), Chance.InSphere());
        var hits = 0;
        Measure("10,000 rays", () =>
        {
            hits = 0;
            foreach (var ray in rays)
                if (PhysicsWorld.Ray(ray, out _))
                    hits++;
        });
        Measure("100 of 2,000 moved, then 10,000 rays", () =>
        {
            for (var i = 0; i < 100; i++)
                objects[i].Transform.Position = Place(100);
            foreach (var ray in rays)
                PhysicsWorld.Ray(ray, out _);
        });
        TestContext.Out.WriteLine($"{hits} hits");
    }

    [Test]
    public void TicksWithZonesAndBodies()
    {
        var objects = Fill(2000, 100);
        for (var i = 0; i < 200; i++)
            objects[i].Get<Collider>()!.IsTrigger = true;
        Measure("a tick at rest", Stage.Tick);
        Measure("a tick in which 200 move", () =>
        {
            for (var i = 200; i < 400; i++)
                objects[i].Transform.Position += new Vector3(.1f, 0, 0);
            Stage.Tick();
        });
        for (var i = 400; i < 500; i++)
            objects[i].Add<Body>();
        Measure("a tick with 100 bodies", Stage.Tick);
    }

    [Test]
    public void AWalkerAmongManyColliders()
    {
        foreach (var thing in Fill(2000, 100))
            thing.Transform.Position *= new Vector3(1, .05f, 1);
        new SceneObject("Land").Add<BoxCollider>().Size = new Vector3(300, .1f, 300);
        var walker = new SceneObject("Walker").Add<Walker>();
        walker.Radius = .25f;
        walker.Height = 1.2f;
        walker.Transform.Position = new Vector3(5, 1, 5);
        var garbage = GC.GetAllocatedBytesForCurrentThread();
        Measure("1,000 moves", () =>
        {
            for (var i = 0; i < 1000; i++)
                walker.Move(new Vector3(MathF.Sin(i * .01f) * .05f, -.05f, .03f * MathF.Cos(i * .017f)));
        });
        TestContext.Out.WriteLine(
            $"{(GC.GetAllocatedBytesForCurrentThread() - garbage) / 80_000} bytes of garbage a move"
        );
    }

    [Test]
    public void RaysAgainstALandscape()
    {
        const int Side = 100;
        var land = new Mesh
        {
            Positions = new Vector3[Side * Side],
            Box = new Bounds(new Vector3(Side / 2f, 0, Side / 2f), new Vector3(Side, 4, Side)),
        };
        var triangles = new List<ushort>();
        for (var i = 0; i < Side * Side; i++)
        {
            var x = i % Side;
            var z = i / Side;
            land.Positions[i] = new Vector3(x, MathF.Sin(x * .3f) + MathF.Cos(z * .2f), z);
            if (x == Side - 1 || z == Side - 1)
                continue;
            foreach (var corner in new[] { i, i + Side, i + Side + 1, i, i + Side + 1, i + 1 })
                triangles.Add((ushort)corner);
        }
        land.Triangles = [.. triangles];
        new SceneObject("Land").Add<MeshCollider>().Mesh = land;
        Measure($"{triangles.Count / 3} triangles sorted", () =>
        {
            land.Triangles = land.Triangles;
            MeshTree.Of(land);
        });
        Measure("10,000 rays to the ground", () =>
        {
            for (var i = 0; i < 10_000; i++)
                PhysicsWorld.Ray(new Ray(new Vector3(i % 97 + .5f, 20, i % 89 + .5f), -Vector3.UnitY), out _);
        });
    }

    private static List<SceneObject> Fill(int count, float width)
    {
        var mesh = RayTests.Cube();
        var objects = new List<SceneObject>();
        for (var i = 0; i < count; i++)
        {
            var o = new SceneObject("Thing");
            o.Transform.Position = Place(width);
            o.Transform.Euler = Place(360);
            if (o.Add(Kinds[i % Kinds.Length]) is MeshCollider collider)
                collider.Mesh = mesh;
            objects.Add(o);
        }
        return objects;
    }

    private static Vector3 Place(float width) =>
        new(Chance.Range(0, width), Chance.Range(0, width), Chance.Range(0, width));

    private static void Measure(string what, Action work)
    {
        for (var i = 0; i < 30; i++)
            work();
        var times = new List<double>();
        for (var i = 0; i < 50; i++)
        {
            var start = Stopwatch.GetTimestamp();
            work();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        times.Sort();
        TestContext.Out.WriteLine($"{what}: {times[0]:0.00} ms at best, {times[25]:0.00} as a rule");
    }
}
