/*
 * Moves a walker through small scenes of boxes, a mesh and a ball, and checks where it ends, which
 * sides were blocked and which contacts were reported. Begin rebuilds the same scene before each
 * test: a walker at the origin, an Ears component that records its contacts, and a floor whose top
 * lies at height 0. Run then ticks the stage and moves the walker, so expected positions follow
 * from ticks times distance, with a tolerance that leaves room for the skin gap.
 */
namespace Zidaz.Tests;

/// <summary>Tests of the character controller, with a capsule of 1.2 meters.</summary>
public class WalkerTests
{
    private sealed class Ears : Component
    {
        public List<WalkerContact> Heard { get; } = [];
        public Action<WalkerContact> Answer { get; set; }

        protected override void OnWalkerContact(WalkerContact contact)
        {
            Heard.Add(contact);
            Answer?.Invoke(contact);
        }
    }

    private Walker mWalker;
    private Ears mEars;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mWalker = new SceneObject("Child").Add<Walker>();
        mWalker.Radius = .25f;
        mWalker.Height = 1.2f;
        // Half the height, so that the feet are at the object's position and Position.Y reads as
        // height above the floor.
        mWalker.Center = new Vector3(0, .6f, 0);
        mEars = mWalker.Owner.Add<Ears>();
        Box("Floor", new Vector3(0, -.5f, 0), new Vector3(60, 1, 60));
        Run(5, default);
    }

    private Vector3 Position => mWalker.Transform.Position;

    private static SceneObject Box(string name, Vector3 position, Vector3 size, Vector3 turn = default)
    {
        var o = new SceneObject(name);
        o.Transform.Position = position;
        o.Transform.Euler = turn;
        o.Add<BoxCollider>().Size = size;
        return o;
    }

    /// <summary>Moves by the given distance in each tick, while gravity pulls down by a few millimeters.</summary>
    private WalkerSides Run(int ticks, Vector3 way, float fall = .003f)
    {
        var sides = WalkerSides.None;
        for (; ticks > 0; ticks--)
        {
            Stage.Tick();
            // Cleared before each move, so that after the loop Heard holds the contacts of the
            // last tick alone, matching the returned sides.
            mEars.Heard.Clear();
            sides = mWalker.Move(way - new Vector3(0, fall, 0));
        }
        return sides;
    }

    [Test]
    public void ItStandsWalksAndSlidesAlongAWall()
    {
        using (Assert.EnterMultipleScope())
        {
            Assert.That((int)Run(60, default), Is.EqualTo(4), "the floor is told to who stands still");
            Assert.That(mEars.Heard.Single().Object.Name, Is.EqualTo("Floor"));
            Assert.That(Position.Length(), Is.LessThan(.02f));
        }

        // The near face is at z = 1.9, so with a radius of .25 the walker stops near 1.65, while
        // 60 ticks of .05 still take it 3 m along x.
        Box("Wall", new Vector3(0, 1, 2), new Vector3(60, 4, .2f));
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Run(60, new Vector3(.05f, 0, .05f)), Is.EqualTo(WalkerSides.Below | WalkerSides.Around));
            Assert.That(Position.X, Is.EqualTo(3).Within(.05f), "keeps its speed along the wall");
            Assert.That(Position.Z, Is.EqualTo(2 - .1f - .25f).Within(.03f));
        }
        var wall = mEars.Heard.Find(contact => contact.Object.Name == "Wall");
        Assert.That(Vector3.Distance(wall.Normal, -Vector3.UnitZ), Is.LessThan(.01f));
        // Going up skips the downward sweep, so the result is empty even though the walker stood
        // on the floor.
        Assert.That((int)mWalker.Move(new Vector3(0, 1, 0)), Is.Zero);
        Box("Ceiling", new Vector3(0, 3.5f, 0), new Vector3(60, .2f, 60));
        Assert.That((int)mWalker.Move(new Vector3(0, 9, 0)), Is.EqualTo(2));
    }

    [TestCase(.25f, true)]
    [TestCase(.35f, false)]
    public void ItClimbsStepsUpToItsHeight(float height, bool climbs)
    {
        // Step i has its top at height * (i + 1) and its front at z = 1.5 + .4 * i. Three meters
        // of walking pass the last front at 2.7; steps above the StepHeight of .3 stop it near
        // 1.24.
        for (var i = 0; i < 4; i++)
            Box("Step", new Vector3(0, height * (i + .5f), 1.5f + i * .4f + 5), new Vector3(3, height, 10));
        Run(60, new Vector3(0, 0, .05f));
        Assert.That(Position.Y, climbs ? Is.EqualTo(4 * height).Within(.02f) : Is.LessThan(.02f));
        Assert.That(Position.Z, climbs ? Is.EqualTo(3).Within(.06f) : Is.LessThan(1.3f));
    }

    [Test]
    public void ItClimbsSlopesUpToItsLimit([Values] bool ofMesh, [Values(40, 50)] int slope)
    {
        var climbs = slope < mWalker.SlopeLimit;
        var ramp = Box("Ramp", new Vector3(0, 0, 4), new Vector3(4, 1, 20), new Vector3(-slope, 0, 0));
        if (ofMesh)
        {
            StageObject.DestroyNow(ramp.Get<BoxCollider>());
            ramp.Transform.LocalScale = new Vector3(4, 1, 20);
            ramp.Add<MeshCollider>().Mesh = RayTests.Cube();
        }
        Run(120, new Vector3(0, 0, .05f));
        Assert.That(Position.Y, climbs ? Is.GreaterThan(1.5f) : Is.LessThan(.1f));
        if (climbs)
            Assert.That(Position.Z, Is.EqualTo(6).Within(.1f), "keeps its speed over ground");
        // The limit's cosine is clamped to .02, so now the 50 degree ramp is walkable too: 1.5 m
        // forwards lifts it by about 1.8 m.
        mWalker.SlopeLimit = 90;
        Run(30, new Vector3(0, 0, .05f));
        Assert.That(Position.Y, Is.GreaterThan(.8f));
    }

    /// <summary>On uneven ground, it touches several surfaces at once.</summary>
    [Test]
    public void ItWalksAroundABallThatLiesInAHollow()
    {
        StageObject.DestroyNow(Stage.Find("Floor")!);
        var start = new Vector3(0, 0, .64f);
        // The tops of both boxes pass close to the start point at different tilts, which forms the
        // hollow.
        Box("Slope", start - Vector3.UnitY / 2, new Vector3(60, 1, 60), new Vector3(24, 0, 0));
        Box("Other slope", start - Vector3.UnitY / 2, new Vector3(60, 1, 60), new Vector3(-6, 0, 20));
        var ball = new SceneObject("Ball");
        ball.Transform.Position = new Vector3(0, .6f, 0);
        ball.Add<SphereCollider>().Radius = .4f;
        mWalker.Transform.Position = start + Vector3.UnitY * .1f;
        mWalker.SlopeLimit = 90;
        mWalker.StepHeight = .65f;
        Run(5, default, .05f);
        Run(60, new Vector3(.0171f, 0, -.047f));
        // Beyond the ball, whose far side is at z = -.4.
        Assert.That(Position.Z, Is.LessThan(-.5f));
    }

    [Test]
    public void ItRidesOnWhatItsHandlerMakesItsParent()
    {
        var platform = Box("Platform", new Vector3(0, -.45f, 0), new Vector3(2, 1, 2));
        mEars.Answer = contact =>
        {
            if (contact.Object == platform)
                mWalker.Owner.SetParent(platform);
        };
        for (var i = 0; i < 120; i++)
        {
            // The first shift comes before the contact that makes the walker a child; the later
            // ones carry it along. 120 shifts add up to 3.6 and 1.2, on top of the platform's
            // initial height of .05.
            platform.Transform.Position += new Vector3(.03f, .01f, 0);
            Assert.That(Run(1, default), Is.EqualTo(WalkerSides.Below), $"tick {i}");
        }
        Assert.That(Vector3.Distance(Position, new Vector3(3.6f, 1.25f, 0)), Is.LessThan(.05f));
        StageObject.DestroyNow(platform.Get<BoxCollider>());
        Assert.That(Run(1, default), Is.EqualTo(WalkerSides.None));
    }

    [Test]
    public void ItGetsOutOfWhatItStandsInAndPassesWhatIgnoresIt()
    {
        // Starts .2 deep in the floor; a move first pushes the capsule out of obstacles.
        mWalker.Transform.Position = new Vector3(0, -.2f, 0);
        Run(2, default);
        Assert.That(Position.Y, Is.EqualTo(0).Within(.02f));

        var door = Box("Door", new Vector3(0, 1, 1), new Vector3(2, 2, .2f)).Get<BoxCollider>()!;
        Run(40, new Vector3(0, 0, .05f));
        Assert.That(Position.Z, Is.LessThan(.7f));
        PhysicsWorld.Ignore(door, mWalker);
        // From about z = .64, two more meters lead through the door to 2.64.
        Run(40, new Vector3(0, 0, .05f));
        Assert.That(Position.Z, Is.GreaterThan(2));
        mWalker.Enabled = false;
        Assert.That(Run(1, new Vector3(0, 0, 1)), Is.EqualTo(WalkerSides.None));
        Assert.That(Position.Z, Is.LessThan(3));
    }
}
