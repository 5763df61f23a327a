namespace Zidaz.Tests;

using DEZidaz;

/// <summary>Tests of an avatar's movement, on ground that is built for each of them.</summary>
public class AvatarMovementTests
{
    private AvatarController mFigure = null!;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        _ = ProductSettings.pInstance;
        Box("Ground", new Vector3(0, -.5f, 0), new Vector3(40, 1, 40));
        AvAvatar.pObject = Library.Load<Template>("PfAvatar")!.Copy();
        mFigure = AvAvatar.pObject.Get<AvatarController>()!;
        AvAvatar.SetOnlyAvatarActive(true);
        AvAvatar.SetPosition(Vector3.Zero);
        AvAvatar.pState = AvatarState.IDLE;
        Finger.Ticks(10);
    }

    [Test]
    public void KeysWalkTurnAndJump()
    {
        Assert.That((mFigure.OnGround(), mFigure.pState), Is.EqualTo((true, AvatarState.IDLE)));
        Inputs.ReportKey(KeyCode.Up, true);
        Finger.Ticks(90);
        Assert.That(mFigure.pState, Is.EqualTo(AvatarState.MOVING));
        Assert.That(mFigure.transform.Position.Z, Is.GreaterThan(2.5f));
        Inputs.ReportKey(KeyCode.Up, false);
        Finger.Ticks(60);
        Assert.That(mFigure.pState, Is.EqualTo(AvatarState.IDLE));

        mFigure.Jump(null);
        var highest = 0f;
        for (var i = 0; i < 60; i++)
        {
            Stage.Tick();
            highest = Math.Max(highest, mFigure.transform.Position.Y);
        }
        Assert.That(highest, Is.EqualTo(.7f).Within(.08f), "as high as its record says");
        Assert.That(mFigure.OnGround());
    }

    [Test]
    public void SkatesGainAndLoseSpeedEachSecond()
    {
        AvAvatar.pSubState = AvatarSubState.SKATING;
        foreach (var (pushes, speed) in new[] { (true, 3f), (true, 5), (false, 2) })
        {
            Inputs.ReportKey(KeyCode.Up, pushes);
            Finger.Ticks(60);
            Assert.That((mFigure.pVelocity with { Y = 0 }).Length(), Is.EqualTo(speed).Within(.1f));
        }
    }

    [Test]
    public void ItGoesRoundWhatStandsInItsWayAndUsesItsGoal()
    {
        Box("Wall", new Vector3(0, 1, 3), new Vector3(4, 2, .5f));
        var bell = new SceneObject("Bell");
        var rung = 0;
        bell.Add<Ear>().Heard = () => rung++;
        mFigure.MoveTo(new Vector3(0, 0, 6), bell);
        Finger.Ticks(30);
        Assert.That(rung, Is.Zero);
        for (var i = 0; i < 240; i++)
        {
            Stage.Tick();
            Assert.That(mFigure.pState, Is.Not.EqualTo(AvatarState.FALLING), "no hop at the end");
            Assert.That(mFigure.transform.Forward.Z, Is.GreaterThan(-.3f), "no step back at a corner");
        }
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Vector3.Distance(mFigure.transform.Position, new Vector3(0, 0, 6)), Is.LessThan(.3f));
            Assert.That(rung, Is.EqualTo(1));
            Assert.That(mFigure.mSpline is null);
        }
    }

    [TestCase("Wave")]
    [TestCase("Dance")]
    public void AGestureEndsWhereAWalkBegins(string gesture)
    {
        AvAvatar.PlayCannedAnim(gesture);
        Finger.Ticks(10);
        Assert.That(Pose(), Is.EqualTo(gesture));
        mFigure.MoveTo(new Vector3(0, 0, 6));
        Finger.Ticks(30);
        for (var i = 0; i < 20; i++)
        {
            Stage.Tick();
            Assert.That(Pose(), Is.EqualTo("Run"));
        }
    }

    [Test]
    public void AGestureEndsAlsoWhereOthersMoveIt()
    {
        AvAvatar.pState = AvatarState.NONE;
        foreach (var (speed, next) in new[] { (0, "Idle"), (1, "Run") })
        {
            AvAvatar.PlayCannedAnim("Wave");
            Finger.Ticks(10);
            Assert.That(Pose(), Is.EqualTo("Wave"));
            mFigure.Get<Animator>()!.Set("fSpeed", speed);
            Finger.Ticks(speed == 0 ? 90 : 5);
            for (var i = 0; i < 20; i++)
            {
                Stage.Tick();
                Assert.That(Pose(), Is.EqualTo(next));
            }
        }
    }

    /// <summary>In the next scene, the avatar may be moved by code that doesn't know what it was doing before.</summary>
    [TestCase("Run")]
    [TestCase("Ride")]
    [TestCase("SwimIdle")]
    [TestCase("Dance")]
    public void ItStandsWhereItIsShownNext(string before)
    {
        if (before == "Run")
            Inputs.ReportKey(KeyCode.Up, true);
        else if (before == "Ride")
            mFigure.SetMounted(true);
        else if (before == "SwimIdle")
            AvAvatar.pSubState = AvatarSubState.SWIMMING;
        else
            AvAvatar.PlayCannedAnim(before);
        if (before == "SwimIdle")
            AvAvatar.SetPosition(new Vector3(0, 9, 0));
        Finger.Ticks(30);
        Assert.That(Pose(), Is.EqualTo(before));
        AvAvatar.SetOnlyAvatarActive(false);
        Finger.Ticks(2);
        AvAvatar.SetOnlyAvatarActive(true);
        AvAvatar.pState = AvatarState.NONE;
        Finger.Ticks(30);
        Assert.That(Pose(), Is.EqualTo("Idle"));
    }

    [Test]
    public void WaterCarriesItAndTheBeachLetsItOut()
    {
        StageObject.DestroyNow(Stage.Find("Ground")!);
        Box("Beach", new Vector3(0, -.5f, -5), new Vector3(10, 1, 12));
        var slope = Box("Slope", new Vector3(0, -1.9f, 4), new Vector3(10, 1, 8));
        slope.Transform.LocalEuler = new Vector3(20, 0, 0);
        var water = Box("Water", new Vector3(0, -.2f, 5), new Vector3(30, 3, 12));
        water.Layer = Layers.Number("Water");
        var pool = water.Get<BoxCollider>()!;
        pool.IsTrigger = true;
        pool.Center = new Vector3(0, -1.5f, 0);
        mFigure.MoveTo(new Vector3(0, 0, 7));
        Finger.Ticks(300);
        Assert.That(mFigure.pSubState, Is.EqualTo(AvatarSubState.SWIMMING));
        Assert.That(mFigure.transform.Position.Y, Is.EqualTo(-.65f).Within(.05f));
        mFigure.MoveTo(new Vector3(0, 0, -3));
        Finger.Ticks(500);
        Assert.That(mFigure.pSubState, Is.EqualTo(AvatarSubState.NORMAL));
        Assert.That(mFigure.transform.Position.Y, Is.EqualTo(0f).Within(.05f));
    }

    [Test]
    public void TheFingerLeadsItUpAWall()
    {
        MakeWall();
        var view = new SceneObject("Camera");
        view.Transform.Position = new Vector3(0, 3, -6);
        view.Transform.LookAt(new Vector3(0, 1, 2));
        view.Add<Camera>();
        AvAvatar.pAvatarCam = view;
        foreach (var (goal, height) in new[] { (new Vector3(0, 1.4f, 2), .9f), (new Vector3(0, 2, 3.5f), 2f) })
        {
            var place = view.Get<Camera>()!.WorldToScreen(goal);
            Finger.Tap(new Vector2(place.X, place.Y));
            Finger.Ticks(300);
            Assert.That(mFigure.transform.Position.Y, Is.EqualTo(height).Within(.15f), goal.ToString());
        }
        Assert.That(mFigure.pSubState, Is.EqualTo(AvatarSubState.NORMAL));
    }

    [TestCase(false, 0)]
    [TestCase(true, 0)]
    [TestCase(true, 1)]
    public void APinchSendsItNowhere(bool isPinch, int firstUp)
    {
        var view = new SceneObject("Camera");
        view.Transform.Position = new Vector3(0, 5, -6);
        view.Transform.LookAt(new Vector3(0, 0, 2));
        view.Add<Camera>();
        AvAvatar.pAvatarCam = view;
        var place = view.Get<Camera>()!.WorldToScreen(new Vector3(0, 0, 4)).AsVector2();
        Finger.Press(place);
        if (isPinch)
            Finger.Press(place + new Vector2(100, 0), finger: 1);
        Finger.Ticks(5);
        if (isPinch)
            Finger.Lift(firstUp);
        Finger.Ticks(5);
        Finger.Lift(isPinch ? 1 - firstUp : 0);
        Finger.Ticks(60);
        Assert.That(mFigure.transform.Position.Z > .5f, Is.EqualTo(!isPinch));
    }

    /// <summary>Also when a clip flattens the eyes.</summary>
    [Test]
    public void ItsEyesAreOpenOrBehindTheirLids()
    {
        var eyes = mFigure.Owner.FindBelow("Eyes_J")!.Transform;
        var heights = new List<float>();
        for (var i = 0; i < 240; i++)
        {
            Stage.Tick();
            heights.Add(eyes.LocalScale.Y);
        }
        Assert.That(heights, Has.Some.LessThan(.9f).And.All.Matches<float>(height => height is 0 or > .5f));
    }

    [Test]
    public void ANearerViewStaysOnItsLine()
    {
        var view = new SceneObject("Camera").Add<AvatarCamera>();
        view._Speed = 2;
        Finger.Ticks(60);
        view.SetPitch(0);
        foreach (var distance in new[] { 6f, 2, 12 })
        {
            view.SetDistance(-distance);
            Finger.Ticks(120);
            var seen = view.GetCurrentLayer().GetLookAt();
            Assert.That(Vector3.Distance(view.transform.Position, seen), Is.EqualTo(distance).Within(.1f));
        }
    }

    [Test]
    public void APullingFingerTurnsTheViewAndSendsItNowhere()
    {
        var view = new SceneObject("Camera");
        view.Add<Camera>();
        view.Add<AvatarCamera>()._Speed = 1;
        Finger.Ticks(60);
        var before = view.Transform.Position;
        Finger.Press(new Vector2(400, 300));
        Finger.Move(new Vector2(800, 300), 20);
        Finger.Ticks(30);
        Finger.Lift();
        Finger.Ticks(60);
        Assert.That(
            Maths.Angle(before with { Y = 0 }, view.Transform.Position with { Y = 0 }),
            Is.EqualTo(74).Within(8)
        );
        Assert.That(mFigure.transform.Position.Length(), Is.LessThan(.1f));

        var behind = BehindIt();
        Inputs.ReportKey(KeyCode.Up, true);
        for (var i = 0; i < 60; i++)
        {
            Stage.Tick();
            Assert.That(Maths.Angle(behind, BehindIt()), Is.LessThan(2), "the view stays while it goes there");
        }
        Assert.That(Maths.Angle(-behind, mFigure.transform.Forward), Is.LessThan(2));

        Vector3 BehindIt() => (view.Transform.Position - mFigure.transform.Position) with { Y = 0 };
    }

    [Test]
    public void ItClimbsAWallAndStandsOnTopOfIt()
    {
        MakeWall();
        Inputs.ReportKey(KeyCode.Up, true);
        Finger.Ticks(60);
        Assert.That(mFigure.pSubState, Is.EqualTo(AvatarSubState.WALLCLIMB));
        for (var i = 0; i < 200 && mFigure.pState != AvatarState.PAUSED; i++)
            Stage.Tick();
        Inputs.ReportKey(KeyCode.Up, false);
        Finger.Ticks(120);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mFigure.pSubState, Is.EqualTo(AvatarSubState.NORMAL));
            Assert.That(mFigure.transform.Position.Y, Is.EqualTo(2f).Within(.05f));
            Assert.That(AvAvatar.pInputEnabled);
        }
    }

    [Test]
    public void ASoftGroundThrowsItUpAFewTimes()
    {
        Box("Mattress", new Vector3(0, .1f, 0), new Vector3(6, .2f, 6)).Tag = "Bounceable";
        mFigure._AvatarBounceParams!._BouncingAreas = [ResourceManager.pCurrentLevel];
        AvAvatar.SetPosition(new Vector3(0, 1.5f, 0));
        var rises = 0;
        var wasRising = false;
        var last = 1.5f;
        for (var i = 0; i < 600; i++)
        {
            Stage.Tick();
            var height = mFigure.transform.Position.Y;
            var isRising = height > last + .005f;
            if (isRising && !wasRising)
                rises++;
            wasRising = isRising;
            last = height;
        }
        Assert.That(rises, Is.InRange(2, 8));
        Assert.That((mFigure.pState, last), Is.EqualTo((AvatarState.IDLE, .2f)).Within(.05f));
    }

    [Test]
    public void APlatformTakesItAlongAndLeavesItAtAJump()
    {
        var lift = Box("Lift", new Vector3(0, .1f, 0), new Vector3(3, .2f, 3));
        lift.Tag = "Platform";
        AvAvatar.SetPosition(new Vector3(0, .3f, 0));
        Finger.Ticks(10);
        for (var i = 0; i < 60; i++)
        {
            lift.Transform.Position += new Vector3(.03f, 0, 0);
            Stage.Tick();
        }
        Assert.That((mFigure.transform.Position.X, mFigure.Owner.Parent), Is.EqualTo((1.8f, lift)).Within(.05f));
        mFigure.Jump(null);
        Finger.Ticks(10);
        Assert.That(mFigure.Owner.Parent, Is.Null);
    }

    [Test]
    public void LooseThingsGiveWay()
    {
        var crate = Box("Crate", new Vector3(0, .4f, 1.5f), new Vector3(.8f));
        crate.Add<Body>();
        Inputs.ReportKey(KeyCode.Up, true);
        Finger.Ticks(90);
        Assert.That(crate.Transform.Position.Z, Is.GreaterThan(2.5f));
        Assert.That(mFigure.transform.Position.Z, Is.GreaterThan(1.5f));
    }

    [Test]
    public void ALoadKeepsItsJumpsLow()
    {
        mFigure.CarryObject(Box("Melon", new Vector3(0, 5, 0), new Vector3(.2f)), false);
        mFigure.Jump(null);
        var highest = Enumerable.Range(0, 60).Max(_ => HeightAfterATick());
        Assert.That(highest, Is.EqualTo(.7f / 4).Within(.05f));

        float HeightAfterATick()
        {
            Stage.Tick();
            return mFigure.transform.Position.Y;
        }
    }

    [Test]
    public void AHeavyThingComesAlongWhenItWalksBackwards()
    {
        var cart = Box("Cart", new Vector3(0, .4f, .8f), new Vector3(.8f));
        mFigure.StartDrag(cart);
        Inputs.ReportKey(KeyCode.Down, true);
        Finger.Ticks(120);
        Inputs.ReportKey(KeyCode.Down, false);
        var figure = mFigure.transform.Position;
        var thing = cart.Transform.Position;
        Assert.That(figure.Z, Is.LessThan(-1));
        Assert.That(thing.Z - figure.Z, Is.EqualTo(.7f).Within(.2f));
    }

    [TestCase(AvatarState.CANNON)]
    [TestCase(AvatarState.SLIDING)]
    public void ItStandsUprightAfterASteepRide(AvatarState ride)
    {
        mFigure.SetSpline(
            new Spline(
                [new Vector3(0, 4, 0), new Vector3(0, 2, 1), new Vector3(0, 0, 2)],
                null,
                null,
                false,
                true,
                true
            )
        );
        mFigure.Speed = 8;
        mFigure.pState = ride;
        Finger.Ticks(90);
        Assert.That(Vector3.Distance(mFigure.transform.Position, new Vector3(0, 0, 2)), Is.LessThan(.2f));
        Assert.That(mFigure.transform.Up.Y, Is.EqualTo(1f).Within(.001f));
    }

    [Test]
    public void WhoeverIsTakenFromARideWalksOn()
    {
        mFigure.SetSpline(new Spline([new Vector3(0, 9, 0), new Vector3(0, 9, 90)], null, null, false, true, true));
        mFigure.Speed = 5;
        mFigure.pState = AvatarState.SLIDING;
        Finger.Ticks(10);
        AvAvatar.SetPosition(Vector3.Zero);
        Inputs.ReportKey(KeyCode.Up, true);
        Finger.Ticks(60);
        Assert.That(mFigure.transform.Position.Z, Is.GreaterThan(1));
    }

    [Test]
    public void ItemsChangeItsSpeedAndAnOverrideItsJumps()
    {
        AvatarData.pInstanceInfo.mInstance = new AvatarData
        {
            Part =
            [
                new AvatarDataPart("Hat")
                {
                    Attributes = [new() { Key = "Speed", Value = "0.1" }, new() { Key = "Speed", Value = "0.2" }],
                },
            ],
        };
        mFigure.OnUpdateAvatar();
        AvAvatar.pSubState = AvatarSubState.NORMAL;
        Assert.That(mFigure.pMaxForwardSpeed, Is.EqualTo(3.9f).Within(.001f), "shares add up");

        var change = AvatarStateOverride.SetOrCreate(mFigure.Owner, AvatarSubState.NORMAL, true, 1, -8, 2, 5)!;
        Assert.That((mFigure.pGravity, mFigure.GetJumpVelocity(2)), Is.EqualTo((-8f, MathF.Sqrt(32))).Within(.001f));
        change.OnStartTimer();
        Finger.Ticks(70);
        Assert.That((mFigure.pGravity, mFigure.pCurrentStateData!._JumpValues._MinJumpHeight), Is.EqualTo((-16f, .7f)));
    }

    [Test]
    public void APetTakesItIntoTheAirAndLandsWhenItBrakes()
    {
        var pet = new SceneObject("Pet").Add<Companion>();
        pet.pIsMounted = true;
        pet.pAge = 4;
        pet.pRunSpeed = 6;
        Companion.pCurrent = pet;
        mFigure.SetMounted(true);
        AvAvatar.pSubState = AvatarSubState.FLYING;
        mFigure.SetFlyingState(FlyingState.TakeOff);
        Finger.Ticks(60);
        Assert.That(mFigure.IsFlyingHover());
        Assert.That(mFigure.transform.Position.Y, Is.GreaterThan(2));

        var landings = 0;
        mFigure.Owner.Add<Ear>().Heard = () => landings++;
        Inputs.ReportKey(KeyCode.Space, true);
        Finger.Ticks(6);
        Inputs.ReportKey(KeyCode.Space, false);
        Inputs.ReportKey(KeyCode.Down, true);
        Finger.Ticks(30);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mFigure.transform.Position.Y, Is.LessThan(3), "nose down, it sinks");
            Assert.That(mFigure._MainRoot!.Forward.Y, Is.LessThan(-.3f));
            Assert.That(landings, Is.Zero);
        }
        Inputs.ReportKey(KeyCode.B, true);
        Finger.Ticks(90);
        Assert.That(landings, Is.Positive);
        Assert.That(mFigure.transform.Position.Y, Is.EqualTo(0f).Within(.05f));
    }

    [Test]
    public void AGlideBeginsInTheAirAndEndsOnTheGround()
    {
        AvAvatar.SetPosition(new Vector3(0, 12, 0));
        mFigure.InitiateGliding();
        Finger.Ticks(60);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mFigure.pSubState, Is.EqualTo(AvatarSubState.GLIDING));
            Assert.That(mFigure.pIsPlayerGliding);
            Assert.That(mFigure.transform.Position.Y, Is.GreaterThan(3));
        }
        Finger.Ticks(400);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mFigure.pSubState, Is.EqualTo(AvatarSubState.NORMAL));
            Assert.That(mFigure.pIsPlayerGliding, Is.False);
            Assert.That(mFigure._MainRoot!.Parent, Is.EqualTo(mFigure.transform));
        }
    }

    [TestCase(AvatarSubState.NORMAL)]
    [TestCase(AvatarSubState.FLYING)]
    public void ItStandsUprightWhateverEndsAGlide(AvatarSubState next)
    {
        AvAvatar.SetPosition(new Vector3(0, 12, 0));
        mFigure.InitiateGliding();
        Finger.Ticks(20);
        AvAvatar.pSubState = next;
        Finger.Ticks(20);
        Assert.That(mFigure.pIsPlayerGliding, Is.False);
        Assert.That(mFigure._MainRoot!.Parent, Is.EqualTo(mFigure.transform));
    }

    [Test]
    public void WingsAreOfferedInTheAirAndCanBeTakenOffAfterwards()
    {
        AvatarData.pInstanceInfo.mInstance = new AvatarData
        {
            Part = [new AvatarDataPart("Hand") { Textures = ["DNAGauntlet/WingSuit"] }],
        };
        AvAvatar.SetPosition(new Vector3(0, 12, 0));
        Finger.Ticks(5);
        Assert.That(Offers(), Is.EqualTo((true, false)), "it falls");
        mFigure.InitiateGliding();
        Finger.Ticks(60);
        Assert.That(Offers(), Is.EqualTo((false, false)), "it glides");
        Finger.Ticks(240);
        Assert.That(Offers(), Is.EqualTo((false, true)), "it has landed");
        Finger.Ticks((int)mFigure._RemoveButtonTimer * Clock.Rate);
        Assert.That(Offers(), Is.EqualTo((false, false)), "later");

        static (bool Wings, bool Removal) Offers() => (IsShown("Soar"), IsShown("Remove"));

        static bool IsShown(string button) => ZVInput.pInstance.GetInputTypeState(button, InputType.BUTTONS);
    }

    [Test]
    public void AHitProtectsItFromTheNextForAMoment()
    {
        mFigure._Stats._CurrentHealth = 1;
        foreach (var (wait, health) in new[] { (0, .8f), (30, .8f), (40, .6f) })
        {
            Finger.Ticks(wait);
            mFigure.TakeHit(.2f, null);
            Assert.That(mFigure._Stats._CurrentHealth, Is.EqualTo(health).Within(.001f));
        }
    }

    private string Pose() => mFigure.Get<Animator>()!.GetState().Name;

    private static void MakeWall()
    {
        Box("Wall", new Vector3(0, 1, 3), new Vector3(4, 2, 2)).Layer = Layers.Number("Wall");
        var zone = Box("Zone", new Vector3(0, .9f, 1.7f), new Vector3(4, 1.8f, .8f));
        zone.Tag = "WallClimb";
        zone.Layer = Layers.Number("IgnoreGroundRay");
        zone.Get<BoxCollider>()!.IsTrigger = true;
    }

    private static SceneObject Box(string name, Vector3 place, Vector3 size)
    {
        var box = new SceneObject(name);
        box.Transform.Position = place;
        box.Add<BoxCollider>().Size = size;
        return box;
    }

    private sealed class Ear : Component
    {
        public Action? Heard;

        public void OnActivate() => Heard?.Invoke();

        public void OnFlyLanding(SceneObject inRider) => Heard?.Invoke();
    }
}
