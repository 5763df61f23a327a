namespace Zidaz.Tests;

using static Finger;

/// <summary>Tests of creating and destroying objects inside hooks and loops, with delayed calls, and across scene changes.</summary>
public class LifeTests
{
    private static readonly List<string> Heard = [];

    private sealed class Guest : Component
    {
        public Action<Guest>? Updated;
        public event Action? Left;

        protected override void Start() => Heard.Add($"{Name} start {Clock.Tick}");

        protected override void Update()
        {
            Heard.Add($"{Name} update {Clock.Tick}");
            Updated?.Invoke(this);
        }

        protected override void OnSceneLeft(string from, string to) => Heard.Add($"{Name} left {from} for {to}");

        protected override void OnSceneLoaded(string name, bool added) =>
            Heard.Add($"{Name} in {name}{(added ? " too" : "")}");

        public void Leave() => Left?.Invoke();

        private void Fail() => throw new InvalidOperationException("on purpose");

        private void Greet() => Heard.Add($"{Name} greets {Clock.Tick}");
    }

    [Needs(typeof(Guest))]
    private sealed class Companion : Component
    {
        private void Fail() => Heard.Add("the next one hears");
    }

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        Heard.Clear();
    }

    [Test]
    public void WhatIsMadeWhileOthersUpdateBeginsInTheNextTick()
    {
        var first = new SceneObject("First").Add<Guest>();
        first.Updated = guest =>
        {
            guest.Updated = null;
            new SceneObject("Second").Add<Guest>();
            new SceneObject("Never").Add<Guest>().Enabled = false;
        };
        Stage.Tick();
        Stage.Tick();
        Assert.That(
            Heard,
            Is.EqualTo(
                new[] { "First start 1", "First update 1", "Second start 1", "First update 2", "Second update 2" }
            )
        );
    }

    [Test]
    public void DestroyingWithinALoopSkipsNobody()
    {
        var table = new SceneObject("Table");
        for (var i = 0; i < 4; i++)
            new SceneObject($"Cup {i}", table).Add<Guest>();
        foreach (var cup in table.Children)
            StageObject.Destroy(cup);
        Assert.That((table.ChildCount, Stage.Count<Guest>()), Is.EqualTo((0, 0)));

        var seat = new SceneObject("Seat");
        var old = seat.Add<Guest>();
        old.Left += () => Heard.Add("told");
        StageObject.Destroy(old);
        StageObject.Destroy(old);
        var next = seat.Add<Guest>();
        Assert.That(old == null);
        Assert.That(seat.Get<Guest>(), Is.EqualTo(next));
        // Events of a destroyed component can still be raised.
        old!.Leave();
        Assert.That(Heard, Is.EqualTo(new[] { "told" }));
    }

    [Test]
    public void NamesPathsAndKindsAreFound()
    {
        var house = new SceneObject("House");
        var door = new SceneObject("Door", house);
        var hidden = new SceneObject("Cellar", house) { Active = false };
        hidden.Add<Guest>();
        door.Add<Companion>().Enabled = false;
        Assert.Multiple(() =>
        {
            Assert.That(Stage.Find("House/Door"), Is.SameAs(door));
            Assert.That(Stage.Find("/Door"), Is.Null);
            Assert.That(Stage.Find("door"), Is.Null);
            Assert.That(Stage.Find("Cellar"), Is.Null);
            Assert.That(Stage.FindFirst<Companion>(), Is.Not.Null);
            // The required component was added automatically; the one on the inactive object only counts on request.
            Assert.That((Stage.Count<Guest>(), Stage.FindAll<Guest>(inactive: true).Count), Is.EqualTo((1, 2)));
        });
        door.Name = "Gate";
        Assert.That((Stage.Find("Door"), Stage.Find("Gate")), Is.EqualTo(((SceneObject?)null, door)));
    }

    [Test]
    public void AFaultStopsNobodyElse()
    {
        var pair = new SceneObject("Pair");
        pair.Add<Companion>();
        pair.Send("Fail");
        Assert.That(Heard, Is.EqualTo(new[] { "the next one hears" }));
    }

    [Test]
    public void CallsWaitForALaterTick()
    {
        var host = new SceneObject("Host").Add<Guest>();
        Stage.Tick();
        Heard.Clear();
        host.CallLater("Greet");
        host.CallLater("Greet", 2f / Clock.Rate);
        host.CallLater("Greet", 9);
        Assert.That(Heard, Is.Empty);
        Ticks(4);
        Assert.That(Heard.FindAll(line => line.Contains("greets")), Has.Count.EqualTo(2));
        host.CancelCalls("Greet");
        Ticks(10 * Clock.Rate);
        Assert.That(Heard.FindAll(line => line.Contains("greets")), Has.Count.EqualTo(2));
    }

    [Test]
    public void ScenesChangeBetweenTicks()
    {
        var kept = new SceneObject("Kept").Add<Guest>();
        kept.Owner.Keep();
        var old = new SceneObject("Old");
        Stage.Tick();
        Heard.Clear();

        var broken = Stage.LoadScene("Nowhere");
        Ticks(3);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(broken.IsDone);
            Assert.That(broken.Error, Is.Not.Null);
            Assert.That(Stage.Find("Old"), Is.EqualTo(old));
        }

        Heard.Clear();
        var name = Stage.Scene.Name;
        var load = Stage.LoadScene("GalleryTexts");
        Assert.That(Stage.Find("Old"), Is.SameAs(old));
        while (!load.IsDone)
            Stage.Tick();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(
                Heard.FindAll(line => !line.Contains("update")),
                Is.EqualTo(new[] { $"Kept left {name} for GalleryTexts", "Kept in GalleryTexts" })
            );
            Assert.That(old == null);
            Assert.That(kept != null);
            Assert.That(Stage.Scene.Name, Is.EqualTo("GalleryTexts"));
        }
    }
}
