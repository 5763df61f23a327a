namespace DEZidaz.Pet;

using Zidaz.Tests;

/// <summary>Tests of a pet's body in the debug scene: following, swimming, eating, petting and riding.</summary>
public class PetBodyTests
{
    private HeadlessGame mGame = null!;
    private PetPlayground mPlayground = null!;
    private AvatarController mChild = null!;

    private static RaisedPet pPet => RaisedPetManager.pCurPetInstance!;

    [SetUp]
    public void Begin()
    {
        mGame = HeadlessGame.Start("PetPlayground");
        mPlayground = Stage.FindFirst<PetPlayground>()!;
        Bring(1);
        mChild = AvAvatar.pObject!.Get<AvatarController>()!;
    }

    [TearDown]
    public void End() => mGame.Dispose();

    [TestCase("Behind the house", false)]
    [TestCase("Pond", true)]
    public void FollowsItsChild(string place, bool swims)
    {
        var goal = Stage.Find($"Places/{place}")!.Transform.Position;
        mChild.MoveTo(goal);
        mGame.RunUntil(() => Flat(mChild.transform.Position, goal) < 1, "the child");
        var wades = false;
        mGame.RunUntil(
            () =>
            {
                wades |= pPet.pWaterObject != null && !pPet.IsAnimationPlaying("Swim");
                return pPet.mState == Character_State.idle
                    && Flat(pPet.transform.Position, mChild.transform.Position) < 2;
            },
            "the pet"
        );
        using (Assert.EnterMultipleScope())
        {
            Assert.That(wades, Is.False);
            Assert.That(pPet.IsSwimming(), Is.EqualTo(swims));
            Assert.That(pPet.pWaterObject != null, Is.EqualTo(swims));
            Assert.That(pPet.pAIActor!.GetThoughts(), Does.Contain("Company"), "it wanted to");
        }
        if (swims)
            Assert.That(
                (pPet.transform.Position.Y, pPet.mLastAnimName),
                Is.EqualTo((pPet.pWaterObject!.Transform.Position.Y, "Swim"))
            );
    }

    /// <summary>
    /// The path leads through a trigger, over planks with gaps, past an obstacle and down to the pet's place again.
    /// </summary>
    [Test]
    public void ComesWithoutAJolt()
    {
        for (var plank = 0; plank < 8; plank++)
            Put(new Vector3(0, .1f, -2 - plank * .5f), new Vector3(6, .2f, .4f));
        Put(new Vector3(0, 0, -1), new Vector3(6, 1, .6f)).IsTrigger = true;
        mGame.Run(1);
        mChild.MoveTo(new Vector3(0, 0, -8));
        var last = pPet.transform.Position;
        var jolts = 0;
        var isMet = false;
        mGame.RunUntil(
            () =>
            {
                var place = pPet.transform.Position;
                jolts += Vector3.Distance(place, last) > .12f ? 1 : 0;
                last = place;
                if (!isMet && place.Z < -3)
                    Put(place with { Y = 1 }, new Vector3(.3f, 1.8f, .3f));
                isMet = place.Z < -3;
                return place.Z < -6.5f && pPet.mState == Character_State.idle;
            },
            "the pet"
        );
        Assert.That(jolts, Is.Zero);

        static BoxCollider Put(Vector3 place, Vector3 size)
        {
            var box = new SceneObject("Box").Add<BoxCollider>();
            box.Size = size;
            box.Transform.Position = place;
            return box;
        }
    }

    [Test]
    public void FliesOutOfAWalk()
    {
        mChild.MoveTo(Stage.Find("Places/Pond")!.Transform.Position);
        mGame.RunUntil(() => pPet.IsAnimationPlaying("WalkTrot"), "a pet that follows");
        var goal = new SceneObject("Goal");
        goal.Transform.Position = pPet.transform.Position + new Vector3(3, 1, 6);
        pPet.DoMoveTo(goal.Transform, false, true);
        mGame.RunUntil(() => pPet.mFlyStage == Character_FlyStage.fly, "the air");
        mGame.Run(.2f);
        Assert.That(pPet.IsAnimationPlaying(pPet.GetFlyAnim()));
    }

    [Test]
    public void ItsHeadTurnsBackLittleByLittle()
    {
        var head = pPet.pHeadBonesLookAtData[0];
        var thing = new SceneObject("Thing", pPet.Owner);
        thing.Transform.LocalPosition = new Vector3(1, .3f, 2);
        pPet.SetLookAtObject(thing.Transform, true, default);
        mGame.Run(2);
        Assert.That(FromRest(), Is.GreaterThan(15));
        pPet.StopLookAtObject();
        var longest = 0f;
        for (var (tick, last) = (0, FromRest()); tick < 60; tick++)
        {
            Finger.Ticks(1);
            longest = Math.Max(longest, last - FromRest());
            last = FromRest();
        }
        Assert.That((longest < 5, FromRest() < .1f), Is.EqualTo((true, true)));

        float FromRest() => Maths.Angle(head.mHeadBone.LocalRotation, head.mOldHeadBoneRotation);
    }

    [Test]
    public void ClimbsToAChildThatStandsHigher()
    {
        var rock = new SceneObject("Rock").Add<BoxCollider>();
        rock.Size = new Vector3(12, 2, 8);
        rock.Transform.Position = new Vector3(0, 0, -7);
        mGame.Run(1);
        mChild.transform.Position = new Vector3(0, 1, -6);
        mGame.RunUntil(
            () => pPet.mState == Character_State.idle && Flat(pPet.transform.Position, mChild.transform.Position) < 2,
            "the pet"
        );
        Assert.That(pPet.transform.Position.Y, Is.EqualTo(1).Within(.01f));
    }

    [Test]
    public void ArrivesWhereItIsSentAndSaysSo()
    {
        var ear = new SceneObject("Ear").Add<Ear>();
        pPet._ActionDoneMessageObject = ear.Owner;
        pPet._FollowAvatar = false;
        var goal = new SceneObject("Goal");
        goal.Transform.Position = new Vector3(3, 0, 8);
        goal.Transform.Euler = new Vector3(0, 200, 0);
        mGame.Run(1);
        Assert.That(pPet.DoMoveTo(goal.Transform, true, false), Is.False);
        Assert.That(pPet.mState, Is.EqualTo(Character_State.move));
        var facing = pPet.transform.Forward;
        var turn = 0f;
        mGame.RunUntil(
            () =>
            {
                turn = Math.Max(turn, Maths.Angle(facing, pPet.transform.Forward));
                facing = pPet.transform.Forward;
                return ear.pArrived == goal;
            },
            "the message"
        );
        Assert.That(turn, Is.LessThan(15), "it turns round bit by bit");
        Assert.That(Flat(pPet.transform.Position, goal.Transform.Position), Is.LessThan(.01f));
    }

    [Test]
    public void ASkinCoversItsOwnCoatForAWhile()
    {
        var coat = pPet.mRendererMap.Values.SelectMany(renderer => renderer.Materials).ToArray();
        var names = (pPet.m_ColorMapMaterialName, pPet.m_SkinMaterialsName[0]);
        for (var time = 0; time < 2; time++)
        {
            var skin = new SceneObject("Tiger").Add<PetSkin>();
            skin._BabyMaterials = [new Material(Shader.Find("Pet")!) { Name = "Stripes" }];
            skin._Materials = skin._BabyMaterials;
            skin._RenderersToChange = [""];
            pPet.SetAccessory(RaisedPetAccType.Materials, skin.Owner, null);
            Assert.That(pPet.mRendererMap.Values.First().Materials[0].Name, Does.StartWith("Stripes"));
            pPet.SetAccessory(RaisedPetAccType.Materials, null, null);
            Assert.That(pPet.mRendererMap.Values.SelectMany(renderer => renderer.Materials), Is.EqualTo(coat));
            Assert.That((pPet.m_ColorMapMaterialName, pPet.m_SkinMaterialsName[0]), Is.EqualTo(names));
        }
    }

    [Test]
    public void EatsWhatItIsGivenUntilItIsFull()
    {
        var ear = new SceneObject("Ear").Add<Ear>();
        pPet._ActionDoneMessageObject = ear.Owner;
        Assert.That(pPet.HasMood(Character_Mood.full));
        Assert.That(pPet.pIsSated, Is.False, "the first snack of its life");
        pPet.SetMeter(RaisedPetMeterType.HUNGER, .2f);
        var bowl = new SceneObject("Bowl");
        Assert.That(pPet.DoEatBowl(bowl.Transform), Is.True);
        mGame.RunUntil(() => ear.pDone != null, "the end of the meal");
        Assert.That(ear.pDone, Is.EqualTo(PetActions.EATBOWL));
        Assert.That(bowl == null);
        pPet.UpdateActionMeters(PetActions.EATBOWL, 1, true);
        Assert.That(pPet.GetMeterValue(RaisedPetMeterType.HUNGER), Is.EqualTo(.8f).Within(.01f));
        pPet.SetMeter(RaisedPetMeterType.HUNGER, 1);
        Assert.That(pPet.DoEatBowl(new SceneObject("Bowl").Transform), Is.False);
        mGame.RunUntil(() => ear.pDone == PetActions.REFUSE, "the refusal");
    }

    [Test]
    public void ABerryComesOutAsBubbles()
    {
        var ear = new SceneObject("Ear").Add<Ear>();
        pPet._ActionDoneMessageObject = ear.Owner;
        var berry = new SceneObject("Berry");
        Assert.That(pPet.DoEatBerry(berry.Transform), Is.True);
        mGame.RunUntil(() => pPet.Owner.GetAllBelow<Particles>().Exists(breath => breath.IsPlaying), "its breath");
        mGame.RunUntil(() => ear.pDone == PetActions.BREATHACTION, "the end");
        Assert.That(berry == null);
        Assert.That(pPet.Owner.GetAllBelow<Particles>().Exists(breath => breath.IsPlaying), Is.False);
    }

    [Test]
    public void LikesToBeStroked()
    {
        mGame.Run(1);
        pPet.SetMeter(RaisedPetMeterType.HAPPINESS, .5f);
        var head = Camera.Main!.WorldToScreen(pPet.mPettingBones[0]!.Transform.Position);
        Finger.Press(new Vector2(head.X, head.Y));
        mGame.Run(.2f);
        Assert.That((pPet.mState, pPet.mLastAnimName), Is.EqualTo((Character_State.petting, "GlassDownPetHead")));
        Finger.Lift();
        mGame.RunUntil(() => pPet.mState == Character_State.idle, "its end");
        Assert.That(pPet.GetMeterValue(RaisedPetMeterType.HAPPINESS), Is.EqualTo(.6f).Within(.001f));
        Assert.That(pPet.pClickCollider!.Radius, Is.EqualTo(.001f).Within(.001f));
        Finger.Press(new Vector2(20, 20));
        foreach (var part in pPet.mPettingBones.OfType<SceneObject>().Take(3))
        {
            var place = Camera.Main.WorldToScreen(part.Transform.Position);
            Finger.Move(new Vector2(place.X, place.Y), 1);
            mGame.Run(.2f);
            Finger.Move(new Vector2(place.X, place.Y + 150), 1);
            mGame.Run(1);
            Assert.That(pPet.mState, Is.EqualTo(Character_State.petting), "the finger only missed it");
        }
        Finger.Move(new Vector2(20, 20), 1);
        mGame.RunUntil(() => pPet.mState != Character_State.petting, "its end");
        Finger.Lift();
        Assert.That(pPet.GetMeterValue(RaisedPetMeterType.HAPPINESS), Is.EqualTo(.7f).Within(.002f), "one stroke");
    }

    [TestCase(Character_Mood.happy, true)]
    [TestCase(Character_Mood.sad, false)]
    [TestCase(Character_Mood.angry, false)]
    public void LeapsOnlyForJoy(Character_Mood mood, bool leaps)
    {
        pPet.SetMood(mood, true);
        var fidgets = new HashSet<string>();
        for (var i = 0; i < 30; i++)
        {
            pPet.DoFidget();
            fidgets.Add(pPet.mLastAnimName);
        }
        Assert.That(fidgets, Does.Contain("BathShakeFur"));
        Assert.That(fidgets.Contains("Trick360"), Is.EqualTo(leaps));
    }

    [Test]
    public void PullsARopeUntilTheChildLetsGo()
    {
        var ear = new SceneObject("Ear").Add<Ear>();
        pPet._ActionDoneMessageObject = ear.Owner;
        Assert.That(pPet.SetTOW(new SceneObject("Rope").Transform), Is.True);
        mGame.RunUntil(() => ear.pDone == PetActions.TOW, "the end of a game that nobody began");
        Assert.That(pPet.mTOWObj == null, Is.True);
        pPet.SetMood(Character_Mood.angry, true);
        Assert.That(pPet.SetTOW(new SceneObject("Rope").Transform), Is.False);
    }

    [Test]
    public void CarriesItsRiderOnTheGroundAndThroughTheAir()
    {
        Bring(2);
        pPet.Mount(mChild.Owner, null);
        mGame.Run(.5f);
        var body = mChild._MainRoot!;
        Assert.That(Vector3.Distance(body.Position, pPet.mSeatBone!.Position), Is.LessThan(.01f));
        Assert.That(pPet.mLastAnimName, Is.EqualTo("IdleStand"));
        AvAvatar.pSubState = AvatarSubState.FLYING;
        mChild.SetFlyingState(FlyingState.TakeOff);
        mGame.Run(1);
        Assert.That(pPet.transform.Position.Y, Is.GreaterThan(2));
        Assert.That(pPet.mLastAnimName, Is.EqualTo("Flutter02"));
        mChild.transform.Position -= Vector3.UnitY / 2;
        mGame.Run(.1f);
        Assert.That(Vector3.Distance(body.Position, pPet.mSeatBone!.Position), Is.LessThan(.01f));
        mChild.InitiateGliding();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mChild.pFlyingGlidingMode, Is.False, "who leaves a grown pet in the air flies on by itself");
            Assert.That(mChild.pPlayerMounted, Is.False);
            Assert.That(pPet.pIsMounted, Is.False);
            Assert.That(pPet.Owner.Parent == null);
        }
    }

    [Test]
    public void WearsWhatItIsGivenAndShowsItsDirt()
    {
        var first = new SceneObject("Hat1");
        var second = new SceneObject("Hat2");
        pPet.SetAccessory(RaisedPetAccType.Hat, first, null);
        pPet.SetAccessory(RaisedPetAccType.Hat, second, null);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(pPet.GetAccessoryObject(RaisedPetAccType.Hat), Is.EqualTo(second));
            Assert.That(first.Parent, Is.Null);
            Assert.That(first.Transform.Position.Y, Is.EqualTo(-5000f));
            Assert.That(second.IsBelow(pPet.Owner), Is.True);
        }
        pPet.SetMeter(RaisedPetMeterType.CLEANESS, .3f);
        mGame.Run(.5f);
        Assert.That(pPet.mDirtyIdx, Is.EqualTo(1));
        Assert.That(Utilities.GetObjectTexture(pPet.Owner, 0) != null);
    }

    private void Bring(int age)
    {
        mGame.RunUntil(() => mPlayground.pPet is { mPetLoadDone: true }, "the first pet");
        mPlayground.Choose(0, age);
        mGame.RunUntil(() => mPlayground.pPet is { mPetLoadDone: true }, "the pet");
    }

    private static float Flat(Vector3 a, Vector3 b) => Vector3.Distance(a with { Y = 0 }, b with { Y = 0 });

    private sealed class Ear : Component
    {
        public PetActions? pDone { get; private set; }
        public SceneObject? pArrived { get; private set; }

        public void OnActionDone(PetActions inAction) => pDone = inAction;

        public void MoveToDone(SceneObject inGoal) => pArrived = inGoal;
    }
}
