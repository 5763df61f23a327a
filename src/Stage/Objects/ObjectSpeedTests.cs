namespace Zidaz.Tests;

using System.Diagnostics;

/// <summary>
/// Benchmarks of ticks, messages, copies and scene files. Run by hand: dotnet test tests/Stage -c Release --filter
/// "FullyQualifiedName~ObjectSpeed" --logger "console;verbosity=detailed"
/// </summary>
[Explicit]
public class ObjectSpeedTests
{
    private sealed class Busy : Component
    {
        public int Count;

        protected override void Update() => Count++;

        private void Hear(int number) => Count += number;
    }

    private sealed class Idle : Component;

    [Test]
    public void Costs()
    {
        Stage.Reset();
        Tell("empty tick", Stage.Tick);
        for (var i = 0; i < 10_000; i++)
            new SceneObject("Idle").Add<Idle>();
        Tell("tick of 10,000 components without a hook", Stage.Tick);
        var busy = new List<Busy>();
        for (var i = 0; i < 5_000; i++)
            busy.Add(new SceneObject("Busy").Add<Busy>());
        Tell("tick of 5,000 with one", Stage.Tick);
        object number = 3;
        Tell("1,000 messages", () =>
        {
            for (var i = 0; i < 1000; i++)
                busy[i].Owner.Send("Hear", number);
        });

        Stage.Reset();
        var dialog = Library.Load<Template>("PfUIGenericDB")!;
        Tell($"copy of {dialog.Root.GetAllBelow<Transform>(inactive: true).Count} objects, and its end", () =>
            StageObject.DestroyNow(dialog.Copy())
        );
        foreach (var scene in new[] { "Startup", "Gallery", "MainMenuZVQ" })
        {
            var file = Library.Find(scene, null, null)!;
            Tell($"reading {scene}", () => SceneReader.ReadScene(file));
        }
        Stage.Reset();
    }

    private static void Tell(string what, Action action)
    {
        var times = new List<double>();
        for (var i = 0; i < 400; i++)
        {
            var began = Stopwatch.GetTimestamp();
            action();
            times.Add(Stopwatch.GetElapsedTime(began).TotalMilliseconds);
        }
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        action();
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        times.Sort();
        TestContext.Out.WriteLine($"{what}: {times[0]:0.000} to {times[times.Count / 2]:0.000} ms, {bytes} bytes");
    }
}
