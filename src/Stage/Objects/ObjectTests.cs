namespace Zidaz.Tests;

using System.Collections;

/// <summary>Tests of the update order within a tick, and of the lifecycle hooks when objects are created, activated and destroyed.</summary>
public class ObjectTests
{
    private static readonly List<string> Heard = [];

    private class Recorder : Component
    {
        public string _Word = "";

        protected override void OnCreate() => Heard.Add($"{Name} create");

        protected override void OnEnable() => Heard.Add($"{Name} enable");

        protected override void Start() => Heard.Add($"{Name} start");

        protected override void Update() => Heard.Add($"{Name} update");

        protected override void LateUpdate() => Heard.Add($"{Name} late");

        protected override void OnDisable() => Heard.Add($"{Name} disable");

        protected override void OnDestroy() => Heard.Add($"{Name} destroy");

        private void Ring(int times) => Heard.Add($"{Name} ring {times}");

        private void Ring() => Heard.Add($"{Name} ring");
    }

    private sealed class Pointing : Component
    {
        public SceneObject? _Target;
        public List<Recorder> _Others = [];
        public object? Loose;
    }

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        Heard.Clear();
    }

    [Test]
    public void HooksRunInOrder()
    {
        var parent = new SceneObject("A") { Active = false };
        parent.Add<Recorder>();
        new SceneObject("B", parent).Add<Recorder>();
        Assert.That(Heard, Is.Empty);

        parent.Active = true;
        Stage.Tick();
        Assert.That(
            Heard,
            Is.EqualTo(
                new[]
                {
                    "A create",
                    "B create",
                    "A enable",
                    "B enable",
                    "A start",
                    "B start",
                    "A update",
                    "B update",
                    "A late",
                    "B late",
                }
            )
        );

        Heard.Clear();
        StageObject.Destroy(parent);
        Assert.Multiple(() =>
        {
            Assert.That(parent == null);
            Assert.That(Stage.Find("B") == null);
            Assert.That(Heard, Is.Empty);
        });
        Stage.Tick();
        Assert.That(Heard, Is.EqualTo(new[] { "A disable", "B disable", "A destroy", "B destroy" }));
    }

    [Test]
    public void RoutinesWaitAtLeastUntilTheNextTick()
    {
        var host = new SceneObject("Host").Add<Recorder>();
        Stage.Tick();
        Heard.Clear();
        IEnumerator Steps()
        {
            Heard.Add("begun");
            yield return Wait.Seconds(0);
            Heard.Add("next");
            yield return Wait.EndOfFrame;
            Heard.Add("end");
            yield return Wait.Seconds(2f / Clock.Rate);
            Heard.Add("two later");
        }
        host.StartRoutine(Steps());
        Stage.Tick();
        Assert.That(Heard, Is.EqualTo(new[] { "begun", "Host update", "next", "Host late", "end" }));
        Stage.Tick();
        Assert.That(Heard, Has.No.Member("two later"));
        Stage.Tick();
        Assert.That(Heard, Has.Member("two later"));
    }

    [Test]
    public void ARoutineEndsWithItsObject([Values("deactivate", "destroy", "stop")] string end, [Values(0, 1)] int step)
    {
        var host = new SceneObject("Host").Add<Recorder>();
        Stage.Tick();
        Heard.Clear();
        IEnumerator Steps()
        {
            for (var i = 0; ; i++)
            {
                Heard.Add($"step {i}");
                if (i == step && end == "deactivate")
                    host.Owner.Active = false;
                else if (i == step && end == "destroy")
                    StageObject.Destroy(host.Owner);
                else if (i == step)
                    host.StopRoutines();
                yield return null;
            }
        }
        var routine = host.StartRoutine(Steps());
        for (var tick = 0; tick < 3; tick++)
            Stage.Tick();
        Assert.That(routine.IsDone);
        Assert.That(Heard.FindAll(line => line.StartsWith("step")), Has.Count.EqualTo(step + 1));
    }

    [Test]
    public void MessagesChooseTheOperationByTheArgument()
    {
        var bell = new SceneObject("Bell");
        bell.Add<Recorder>();
        Heard.Clear();
        bell.Send("Ring");
        bell.Send("Ring", 3);
        bell.Send("Ring", "text");
        bell.Send("Nothing");
        Assert.That(Heard, Is.EqualTo(new[] { "Bell ring", "Bell ring 3", "Bell ring" }));
    }

    [Test]
    public void CopiesPointInsideThemselves()
    {
        var original = new SceneObject("Door");
        var handle = new SceneObject("Handle", original);
        var pointing = original.Add<Pointing>();
        pointing._Target = handle;
        pointing._Others.Add(handle.Add<Recorder>());
        pointing._Others[0]._Word = "creak";
        pointing.Loose = "not set by scenes";
        handle.Transform.LocalPosition = new Vector3(1, 2, 3);

        var copy = original.Copy(new Vector3(10, 0, 0), Quaternion.Identity).Get<Pointing>()!;
        Assert.Multiple(() =>
        {
            Assert.That(copy._Target, Is.SameAs(copy.Owner.GetChild(0)));
            Assert.That(copy._Others, Has.Count.EqualTo(1));
            Assert.That(copy._Others[0].Owner, Is.SameAs(copy._Target));
            Assert.That(copy._Others[0]._Word, Is.EqualTo("creak"));
            Assert.That(copy.Loose, Is.Null);
            Assert.That(copy._Target!.Transform.Position, Is.EqualTo(new Vector3(11, 2, 3)));
        });
    }

    [Test]
    public void ParentsCarryTheirChildren()
    {
        var parent = new SceneObject("Parent");
        parent.Transform.Position = new Vector3(0, 0, 5);
        parent.Transform.Euler = new Vector3(0, 90, 0);
        var child = new SceneObject("Child");
        child.Transform.Position = new Vector3(2, 0, 5);
        child.SetParent(parent);
        Assert.That(Vector3.Distance(child.Transform.LocalPosition, new Vector3(0, 0, 2)), Is.LessThan(1e-5f));
        parent.Transform.Euler = Vector3.Zero;
        Assert.That(Vector3.Distance(child.Transform.Position, new Vector3(0, 0, 7)), Is.LessThan(1e-5f));

        var panel = new SceneObject("Panel", rect: true);
        panel.Rect!.SizeDelta = new Vector2(400, 200);
        var inner = new SceneObject("Inner", panel, rect: true).Rect!;
        inner.AnchorMin = Vector2.Zero;
        inner.AnchorMax = Vector2.One;
        inner.SizeDelta = new Vector2(-20, -20);
        Assert.That(inner.Size, Is.EqualTo(new Vector2(380, 180)));
        panel.Rect.SizeDelta = new Vector2(600, 200);
        Assert.That(inner.Size, Is.EqualTo(new Vector2(580, 180)));
    }

    [TestCase(-1, 1, 1)]
    [TestCase(1, -1, -1)]
    [TestCase(-2, -2, -2)]
    public void RotationsBelowAMirroredParentAreThoseThatAreDrawn(float x, float y, float z)
    {
        var root = new SceneObject("Root");
        root.Transform.LocalScale = new Vector3(1, -1, 1);
        var parent = new SceneObject("Mirrored", root);
        parent.Transform.LocalScale = new Vector3(x, y, z);
        parent.Transform.LocalEuler = new Vector3(10, 50, 0);
        var child = new SceneObject("Child", parent).Transform;
        child.LocalEuler = new Vector3(20, 30, 40);
        var drawn = child.World;

        void Check()
        {
            for (var axis = 0; axis < 3; axis++)
            {
                var unit = Vector3.Zero;
                unit[axis] = 1;
                var stated = child.DirectionToWorld(unit) * child.WorldScale[axis];
                Assert.That(Vector3.Distance(Vector3.TransformNormal(unit, drawn), stated), Is.LessThan(1e-5f));
                Assert.That(Vector3.Distance(Vector3.TransformNormal(unit, child.World), stated), Is.LessThan(1e-5f));
            }
        }
        Check();
        child.Owner.SetParent(null);
        Check();
        child.Owner.SetParent(parent);
        Check();
    }

    [Test]
    public void LookingNeedsNoFittingUp([Values(0, 1, 2)] int forward, [Values(0, 1, 2)] int up)
    {
        var (direction, top) = (Vector3.Zero, Vector3.Zero);
        direction[forward] = top[up] = 1;
        Assert.That(
            Vector3.Distance(Vector3.Transform(Vector3.UnitZ, Maths.Look(direction, top)), direction),
            Is.LessThan(1e-5f)
        );
    }

    [Test]
    public void OnlyTheGameThreadChangesTheScene()
    {
        Stage.Tick();
        Assert.That(
            () => Task.Run(() => new SceneObject("Stray")).Wait(),
            Throws.InnerException.TypeOf<InvalidOperationException>()
        );
    }
}
