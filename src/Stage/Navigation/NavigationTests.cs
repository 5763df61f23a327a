namespace Zidaz.Tests;

/// <summary>Tests of pathfinding with pets that walk through rooms.</summary>
public class NavigationTests
{
    private NavigationAgent mPet;

    /// <summary>Two adjacent rooms of six by six meters, each with a surface, and a pet in the left one.</summary>
    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        Room("Left", -3.1f);
        Room("Right", 3.1f);
        mPet = new SceneObject("Pet").Add<NavigationAgent>();
        mPet.Transform.Position = new Vector3(-5, 0, 0);
        mPet.Speed = 3;
        mPet.Acceleration = 100;
    }

    private static SceneObject Room(string name, float x)
    {
        var room = new SceneObject(name);
        room.Transform.Position = new Vector3(x, 0, 0);
        Box("Floor", new Vector3(x, -.5f, 0), new Vector3(6, 1, 6));
        room.Add<NavigationSurface>().Size = new Vector3(6, 2, 6);
        return room;
    }

    private static SceneObject Box(string name, Vector3 position, Vector3 size)
    {
        var o = new SceneObject(name);
        o.Transform.Position = position;
        o.Add<BoxCollider>().Size = size;
        return o;
    }

    private float Walk(int ticks)
    {
        var length = 0f;
        for (; ticks > 0; ticks--)
        {
            var before = mPet.Transform.Position;
            Stage.Tick();
            length += Vector3.Distance(before, mPet.Transform.Position);
        }
        return length;
    }

    [Test]
    public void ItWalksRoundAWallAndStopsExactlyAtTheGoal()
    {
        Box("Wall", new Vector3(-3.1f, .5f, -1), new Vector3(.2f, 1, 4.2f));
        Box("Table", new Vector3(-1.5f, .35f, 2), new Vector3(.8f, .7f, .8f));
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mPet.HasPath, Is.False);
            Assert.That(mPet.Status, Is.EqualTo(NavigationStatus.Complete));
            Assert.That(mPet.RemainingDistance, Is.EqualTo(0f));
        }
        mPet.Destination = new Vector3(-1, 0, 0);
        using (Assert.EnterMultipleScope())
        {
            Assert.That((mPet.Status, mPet.RemainingDistance), Is.EqualTo((NavigationStatus.Complete, 5f)).Within(.3f));
            Assert.That(Walk(60), Is.EqualTo(3).Within(.1f));
            Assert.That(mPet.Transform.Position.Z, Is.GreaterThan(.8f), "round the end of the wall");
            Assert.That(Vector3.Dot(mPet.Transform.Forward, Vector3.UnitX), Is.GreaterThan(.5f));
            Assert.That(Walk(120), Is.EqualTo(2).Within(.3f));
            Assert.That(mPet.Transform.Position, Is.EqualTo(new Vector3(-1, 0, 0)));
            Assert.That(mPet.RemainingDistance, Is.EqualTo(0f));
            Assert.That(mPet.HasPath);
            Assert.That(
                Navigation.Nearest(new Vector3(-1.5f, .7f, 2), out var near, 3) && near.Y < .1f,
                "table tops are no ground"
            );
            Assert.That(Navigation.Nearest(new Vector3(-1.5f, 0, 2), out _, 0), Is.False);
        }
    }

    [Test]
    public void ItEndsAsNearAsItCanUntilADoorOpensInTheSameTick()
    {
        var door = new SceneObject("Door").Add<NavigationLink>();
        door.From = new Vector3(-.4f, 0, 1);
        door.To = new Vector3(.4f, 0, 1);
        door.Enabled = false;
        mPet.Destination = new Vector3(5, 0, 0);
        Assert.That((mPet.Status, mPet.RemainingDistance), Is.EqualTo((NavigationStatus.Partial, 4.9f)).Within(.1f));
        door.Enabled = true;
        Assert.That((mPet.Status, mPet.RemainingDistance), Is.EqualTo((NavigationStatus.Complete, 10.2f)).Within(.2f));
        Walk(130);
        Assert.That(mPet.Ground!.Name, Is.EqualTo("Right"));
        Walk(200);
        Assert.That(mPet.Transform.Position, Is.EqualTo(new Vector3(5, 0, 0)));

        mPet.CrossesLinks = false;
        mPet.Destination = new Vector3(-5, 0, 0);
        Walk(200);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mPet.IsOnLink);
            Assert.That(mPet.Ground!.Name, Is.EqualTo("Door"));
            Assert.That(mPet.LinkEnd.X, Is.EqualTo(-.4f).Within(.01f));
        }
        mPet.Transform.Position = new Vector3(0, 2, 1);
        Walk(3);
        Assert.That(mPet.Transform.Position, Is.EqualTo(new Vector3(0, 2, 1)), "whoever crosses for it moves it alone");
        mPet.Destination = new Vector3(-4, 0, -2);
        mPet.CompleteLink();
        Assert.That((mPet.IsOnLink, mPet.Transform.Position.Y), Is.EqualTo((false, 0f)));
        Walk(200);
        Assert.That(
            mPet.Transform.Position,
            Is.EqualTo(new Vector3(-4, 0, -2)),
            "where it was sent on the way through"
        );
        mPet.CompleteLink();
        Assert.That(mPet.Transform.Position, Is.EqualTo(new Vector3(-4, 0, -2)));
    }

    [Test]
    public void AreasRoomsAndOtherPeopleDecideWhereItGoes()
    {
        var garden = Room("Garden", -9.3f).Get<NavigationSurface>()!;
        garden.Area = "Garden";
        var gate = new SceneObject("Gate").Add<NavigationLink>();
        gate.From = new Vector3(-6, 0, 0);
        gate.To = new Vector3(-6.5f, 0, 0);
        mPet.Destination = new Vector3(-9, 0, 0);
        Assert.That(mPet.Status, Is.EqualTo(NavigationStatus.Complete));
        mPet.ResetPath();
        mPet.AreaMask = ~(1 << Navigation.Area("Garden"));
        mPet.Destination = new Vector3(-9, 0, 0);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mPet.Status, Is.EqualTo(NavigationStatus.Partial));
            Assert.That(Navigation.Area("Walkable"), Is.EqualTo(0));
            Assert.That(Navigation.Area("Moon"), Is.EqualTo(-1));
        }

        mPet.Speed = 0;
        mPet.Destination = new Vector3(-3, 0, 0);
        mPet.Transform.Position = new Vector3(-4, 0, 0);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mPet.RemainingDistance, Is.EqualTo(1).Within(.01f), "from wherever it stands");
            Assert.That(mPet.Warp(new Vector3(-5, 3, 20)), Is.True);
            Assert.That((mPet.Transform.Position.Z, mPet.HasPath), Is.EqualTo((3f, false)).Within(.3f));
        }
        foreach (var surface in Stage.FindAll<NavigationSurface>())
            StageObject.Destroy(surface);
        Assert.That((mPet.Status, mPet.Ground), Is.EqualTo((NavigationStatus.Invalid, default(SceneObject))));
    }

    [Test]
    public void EveryWayThroughAFullRoomEndsAndKeepsOffTheFurniture()
    {
        Chance.Seed(5);
        for (var i = 0; i < 12; i++)
            Box(
                "Chair",
                new Vector3(Chance.Range(-5.5f, -.7f), .4f, Chance.Range(-2.5f, 2.5f)),
                new Vector3(.4f, .8f, .4f)
            );
        for (var i = 0; i < 100; i++)
        {
            mPet.Warp(new Vector3(Chance.Range(-6f, 0f), 0, Chance.Range(-3f, 3f)));
            mPet.Destination = new Vector3(Chance.Range(-6f, 0f), 0, Chance.Range(-3f, 3f));
            Assert.That(mPet.RemainingDistance, Is.LessThan(12));
            for (var tick = 0; tick < 30; tick++)
            {
                NavigationAgent.MoveAll(Clock.Delta);
                Assert.That(PhysicsWorld.Overlap(mPet.Transform.Position + new Vector3(0, .5f, 0), .05f), Is.Empty);
            }
        }
    }
}
