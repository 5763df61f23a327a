namespace Zidaz.Tests;

using System.Diagnostics;

/// <summary>
/// Benchmark of pathfinding. Run by hand: dotnet test tests/Stage -c Release --filter NavigationSpeedTests. The targets
/// are 0.2 ms for a path across a house with 20 rooms, and 0.3 ms for a tick with 20 agents.
/// </summary>
[Explicit]
public class NavigationSpeedTests
{
    [Test]
    public void AHouseOfTwentyRooms()
    {
        Stage.Reset();
        Chance.Seed(1);
        for (var i = 0; i < 20; i++)
            Furnish(new Vector3(i % 5 * 6.2f, i / 5 * 3, 0), i);
        for (var i = 0; i < 5; i++)
        {
            foreach (var surface in Stage.FindAll<NavigationSurface>())
                surface.Build();
            var watch = Stopwatch.StartNew();
            Navigation.Nearest(Vector3.Zero, out _, 1);
            TestContext.Out.WriteLine(
                $"built in {watch.Elapsed.TotalMilliseconds:0.0} ms, {NavigationGraph.Count} patches"
            );
        }

        var agents = new List<NavigationAgent>();
        for (var i = 0; i < 20; i++)
        {
            var agent = new SceneObject("Pet").Add<NavigationAgent>();
            agent.Warp(new Vector3(i % 5 * 6.2f, i / 5 * 3, 0));
            agents.Add(agent);
        }
        var far = new Vector3(24.8f, 9, 1);
        Measure("a way across the house", 1, () =>
        {
            agents[0].ResetPath();
            agents[0].Destination = far;
        });
        TestContext.Out.WriteLine($"{agents[0].Status}, {agents[0].RemainingDistance:0.0} m");
        foreach (var agent in agents)
            agent.Destination = far;
        Measure("a tick with 20 agents", 1, () => NavigationAgent.MoveAll(Clock.Delta));
    }

    private static void Furnish(Vector3 position, int number)
    {
        var room = new SceneObject("Room");
        room.Transform.Position = position;
        Box(position - new Vector3(0, .1f, 0), new Vector3(6, .2f, 5));
        for (var i = 0; i < 8; i++)
            Box(
                position + new Vector3(Chance.Range(-2.7f, 2.7f), .4f, Chance.Range(-2.2f, -.8f)),
                new Vector3(Chance.Range(.3f, 1), .8f, Chance.Range(.3f, 1))
            );
        room.Add<NavigationSurface>().Size = new Vector3(6, 2, 5);
        if (number % 5 < 4)
            Link(room, new Vector3(2.9f, 0, 0), new Vector3(3.3f, 0, 0));
        if (number is 4 or 5 or 14)
            Link(room, new Vector3(0, 0, 2), new Vector3(0, 3, 1));
    }

    private static void Link(SceneObject room, Vector3 from, Vector3 to)
    {
        var link = room.Add<NavigationLink>();
        link.From = from;
        link.To = to;
    }

    private static void Box(Vector3 position, Vector3 size)
    {
        var o = new SceneObject("Box");
        o.Transform.Position = position;
        o.Add<BoxCollider>().Size = size;
    }

    private static void Measure(string what, int count, Action work)
    {
        for (var i = 0; i < 300; i++)
            work();
        var times = new List<double>();
        var garbage = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
        {
            var start = Stopwatch.GetTimestamp();
            work();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds / count);
        }
        garbage = GC.GetAllocatedBytesForCurrentThread() - garbage;
        times.Sort();
        TestContext.Out.WriteLine(
            $"{what}: {times[0]:0.000} ms at best, {times[50]:0.000} as a rule, {garbage / 100} bytes of garbage"
        );
    }
}
