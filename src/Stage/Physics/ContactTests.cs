/*
 * Runs small scenes tick by tick and compares everything the objects hear with an exact, ordered
 * list. Ear components write each event into the shared list Heard, which is emptied before each
 * test and at the start of each Expect. Zone and Ball build the usual partners, a trigger box and
 * a solid sphere, and a test then moves, switches or destroys them between ticks.
 */
namespace Zidaz.Tests;

/// <summary>Tests of trigger and contact events: who receives them, when and in which order.</summary>
public class ContactTests
{
    private static readonly List<string> Heard = [];

    private sealed class Ear : Component
    {
        /// <summary>
        /// Runs after the event is recorded, in any phase, so a test can change the scene from
        /// inside a handler.
        /// </summary>
        public Action<string>? Answer;

        protected override void OnTriggerEnter(Collider other) => Hear("enters", other);

        protected override void OnTriggerStay(Collider other) => Hear("stays with", other);

        protected override void OnTriggerExit(Collider other) => Hear("leaves", other);

        protected override void OnContact(Collider other) => Hear("bumps into", other);

        protected override void OnFlatTriggerEnter(FlatCollider other) => Hear("enters", other);

        protected override void OnFlatTriggerExit(FlatCollider other) => Hear("leaves", other);

        protected override void OnFlatContact(FlatCollider other) => Hear("bumps into", other);

        private void Hear(string what, Component other)
        {
            Heard.Add($"{Name} {what} {other.Name}");
            Answer?.Invoke(what);
        }
    }

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        Heard.Clear();
    }

    [Test]
    public void CrossingFromZoneToZoneEndsInTheNewOne()
    {
        var left = Zone("Left", 0);
        Zone("Right", 4);
        var ball = Ball("Ball", 0);
        Expect("Left enters Ball", "Ball enters Left");
        Expect("Left stays with Ball", "Ball stays with Left");
        ball.Transform.Position = new Vector3(4, 0, 0);
        Expect("Left leaves Ball", "Ball leaves Left", "Right enters Ball", "Ball enters Right");
        // Far from both zones but still within the world's edge of 100,000, so the ball stays in
        // the tree and simply no longer overlaps.
        ball.Transform.Position = new Vector3(0, -10000, 0);
        Expect("Right leaves Ball", "Ball leaves Right");
        Expect();
        ball.Transform.Position = Vector3.Zero;
        // Brings the ball back into Left; these events are not under test and are thrown away.
        Stage.Tick();
        Heard.Clear();
        // The destroyed zone is no longer notified, so only the ball hears the exit.
        StageObject.Destroy(left);
        Expect("Ball leaves Left");
    }

    [Test]
    public void SwitchingOnInsideAndOffAgainIsTold()
    {
        var zone = Zone("Zone", 0).Get<Collider>()!;
        var ball = Ball("Ball", 0);
        ball.Active = false;
        Expect();
        ball.Active = true;
        Expect("Zone enters Ball", "Ball enters Zone");
        // Without a trigger the two can't form a pair, so it ends although nothing has moved.
        zone.IsTrigger = false;
        Expect("Zone leaves Ball", "Ball leaves Zone");
        zone.IsTrigger = true;
        Expect("Zone enters Ball", "Ball enters Zone");
        zone.Enabled = false;
        Expect("Zone leaves Ball", "Ball leaves Zone");
    }

    [Test]
    public void StoppedTimeTellsNothingUntilItGoesOn()
    {
        Zone("Zone", 0);
        Ball("Ball", 0);
        Clock.Scale = 0;
        Expect();
        Clock.Scale = 1;
        // Time runs again here, but a step of zero must keep events back as well; the overlap is
        // reported once both are positive.
        PhysicsWorld.FixedStep = 0;
        Expect();
        PhysicsWorld.FixedStep = 1f / Clock.Rate;
        Expect("Zone enters Ball", "Ball enters Zone");
    }

    [Test]
    public void WhoEndsItselfInANoticeHearsNoMore()
    {
        // Looks the ball up when called, as it is created only afterwards. Destroyed during the
        // zone's enter event, it hears neither that nor the exit.
        Zone("Zone", 0).Get<Ear>()!.Answer = _ => StageObject.Destroy(Stage.Find("Ball"));
        Ball("Ball", 0);
        Expect("Zone enters Ball");
        Expect("Zone leaves Ball");
        Expect();

        // A coin that deactivates itself when it is collected: the child gets neither an enter nor an exit event.
        Zone("Coin", 50).Get<Ear>()!.Answer = _ => Stage.Find("Coin")!.Active = false;
        Ball("Child", 50);
        Expect("Coin enters Child");
        Expect();
    }

    /// <summary>
    /// Box half width .5 plus circle radius .5 makes 1: at x = .9 they overlap, at 1.1 they don't,
    /// and z = 300 plays no part. Only Other has an Ear, so one line is heard per event.
    /// </summary>
    [Test]
    public void FlatZonesMeetWhateverTheDepth()
    {
        var zone = new SceneObject("Zone");
        zone.Add<FlatBoxCollider>().IsTrigger = true;
        var other = new SceneObject("Other");
        other.Transform.Position = new Vector3(.9f, 0, 300);
        other.Add<FlatCircleCollider>();
        other.Add<Ear>();
        Expect("Other enters Zone");
        other.Transform.Position = new Vector3(1.1f, 0, 300);
        Expect("Other leaves Zone");
    }

    /// <summary>
    /// Advances exactly one tick; without arguments it demands silence.
    /// </summary>
    private static void Expect(params string[] heard)
    {
        Heard.Clear();
        Stage.Tick();
        Assert.That(Heard, Is.EqualTo(heard));
    }

    private static SceneObject Zone(string name, float x)
    {
        var zone = new SceneObject(name);
        zone.Transform.Position = new Vector3(x, 0, 0);
        zone.Add<BoxCollider>().IsTrigger = true;
        zone.Add<Ear>();
        return zone;
    }

    private static SceneObject Ball(string name, float x)
    {
        var ball = new SceneObject(name);
        ball.Transform.Position = new Vector3(x, 0, 0);
        ball.Add<SphereCollider>();
        ball.Add<Ear>();
        return ball;
    }
}
