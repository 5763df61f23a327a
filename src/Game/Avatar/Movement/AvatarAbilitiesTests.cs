/*
 * Checks abilities of the avatar by running the real components and comparing what they leave
 * behind. Begin gives each test a fresh stage with a paused avatar, which mFigure and AvAvatar
 * both refer to. Most tests then build the few objects they need by hand and advance time with
 * Stage.Tick or Finger.Ticks. Two of them start the "AvatarPlayground" scene instead and wait
 * until its figure is ready. The helpers at the end make flight suits, look up the remembered one
 * and record animation events.
 */
namespace Zidaz.Tests;

using AvatarMapData;
using DEZidaz;
using DEZidaz.Item;
using DEZidaz.Store;

/// <summary>Tests of what an avatar can do apart from walking, such as console commands, taxis and flight suits.</summary>
public class AvatarAbilitiesTests
{
    private AvatarController mFigure = null!;

    [SetUp]
    public void Begin()
    {
        // Comes first because resetting clears the static state of AvAvatar, including its object.
        // After the avatar is created, this would take it away again.
        Stage.Reset();
        _ = ProductSettings.pInstance;
        // Assigned before the calls below: SetOnlyAvatarActive does nothing without an object, and
        // the message about the new state would reach nobody.
        AvAvatar.pObject = Library.Load<Template>("PfAvatar")!.Copy();
        mFigure = AvAvatar.pObject.Get<AvatarController>()!;
        AvAvatar.SetOnlyAvatarActive(true);
        AvAvatar.pState = AvatarState.PAUSED;
    }

    [Test]
    public void TheConsoleMovesAndExplainsIt()
    {
        var console = Library.Load<Template>("PfConsole")!.Copy().GetBelow<UIConsole>(true)!;
        new SceneObject("Tree").Transform.Position = new Vector3(4, 0, 4);
        var ground = new SceneObject("Ground");
        ground.Transform.Position = new Vector3(0, -.5f, 0);
        // The box is 1 high and its centre lies at -.5, so the surface is at height 0.
        ground.Add<BoxCollider>().Size = new Vector3(40, 1, 40);
        UserInfo.Init(new UserInfo { UserID = "child-7" });
        Finger.Ticks(2);
        // The order matters, since the commands share one avatar: the position read by
        // "GetAvatarPosition" is the one set just before. There, "x" is no number and becomes 0.
        // The lower-case spelling shows that case doesn't count in command names.
        foreach (
            var (typed, answer) in new[]
            {
                ("UserID", "child-7"),
                ("TeleportAvatarPosition", "ERROR: No agruments"),
                (
                    "TeleportAvatarPosition 1, 2, 3",
                    "ERROR: Position must be defined as <float>,<float>,<float> with no spaces"
                ),
                ("teleportavatarposition 1,2,x", "Avatar teleported to (1.0, 2.0, 0.0)"),
                ("GetAvatarPosition", "Avatar position (1.0, 2.0, 0.0)"),
                ("TeleportAvatarObject Moon", "ERROR: Can't find Moon"),
                ("TeleportAvatarObject Tree 2", "Avatar teleported to ("),
                ("avatarstate", "Current State PAUSED SubState NORMAL"),
                ("SpeedData on", "Wyrmling Speed Data Display ON"),
                ("joyaim off", "joyaim OFF"),
                ("SaveAvatarData", "Save avatar data request posted."),
                ("ClearAvatarParts", "Avatar parts cleared"),
            }
        )
        {
            Assert.That(ZVConsole.Execute(typed), typed);
            // Compares the last line of the console, or the last but one for "avatarstate", whose
            // answer is followed by another line. Only the start has to match, because the place
            // beside the tree is random.
            Assert.That(
                console._ConsoleText!.pText.TrimEnd().Split('\n')[^(typed == "avatarstate" ? 2 : 1)],
                Does.StartWith(answer),
                typed
            );
        }
        using (Assert.EnterMultipleScope())
        {
            Assert.That(ZVConsole.Execute("joyaim ON"));
            // The display of flying data was turned on by "SpeedData on" in the loop above and has
            // to outlast the later commands.
            Assert.That((AvatarController.mAimControlMode, mFigure.mDisplayFlyingData), Is.EqualTo((false, true)));
            // The tree stands at (4, 0, 4) and the command asked for an offset of 2, so the avatar
            // must be about 2 away, in whatever direction was drawn.
            Assert.That(Vector3.Distance(AvAvatar.GetPosition(), new Vector3(4, 0, 4)), Is.InRange(1, 3));
        }
    }

    [TestCase("pIsPlayerGliding", true)]
    [TestCase("pFlyingGlidingMode", true)]
    [TestCase("pFlightSpeed", 7f)]
    [TestCase("pFlyTakeOffTimer", 2f)]
    public void ScenesSetHowItFlies(string property, object value)
    {
        // Sets the property by its name, as a string, and the check reads it back by reflection.
        // That way one method serves both the bool and the float cases.
        new BoundCall(mFigure, property, value, hasArgument: true).Run();
        Assert.That(typeof(AvatarController).GetProperty(property)!.GetValue(mFigure), Is.EqualTo(value));
    }

    /// <summary>
    /// The ground reaches 20 to each side, with its surface at 0. At x 0 the figure is put 1 above
    /// it, whether the given point is over the ground or under it. At x 90 there is no ground, so
    /// the figure stays at -70.
    /// </summary>
    [TestCase(0, .5f, 1)]
    [TestCase(0, -5, 1)]
    [TestCase(90, 0, -70)]
    public void WhoeverFallsThroughTheGroundComesBack(float x, float y, float height)
    {
        var ground = new SceneObject("Ground");
        ground.Transform.Position = new Vector3(0, -.5f, 0);
        ground.Add<BoxCollider>().Size = new Vector3(40, 1, 40);
        mFigure.transform.Position = new Vector3(0, -70, 0);
        mFigure.GroundFallThroughCheck(new Vector3(x, y, 0));
        Assert.That(mFigure.transform.Position.Y, Is.EqualTo(height).Within(.01f));
    }

    [Test]
    public void ATaxiKeepsItNearItsWay()
    {
        var goal = new SceneObject("Goal");
        goal.Transform.Position = new Vector3(0, 0, 20);
        // The figure has to stand at the origin before the first tick of the taxi: the cases below
        // expect a way from there to the goal at z 20.
        AvAvatar.SetPosition(Vector3.Zero);
        var taxi = new SceneObject("Taxi").Add<AvatarTaxiController>();
        taxi._TargetObject = goal;
        Stage.Tick();
        // The figure may be up to 5 away from the way. At x 8 it is pulled back to 5, while at x 4
        // it stays. Beyond the ends the same distance counts from the end itself: 28 becomes 25,
        // which is 20 + 5, and -8 becomes -5.
        foreach (
            var (car, figure, kept) in new (Vector3, Vector3, Vector3)[]
            {
                (new(0, 0, 10), new(8, 0, 10), new(5, 0, 10)),
                (new(0, 0, 10), new(4, 0, 10), new(4, 0, 10)),
                (new(0, 0, 30), new(0, 0, 28), new(0, 0, 25)),
                (new(0, 0, -9), new(0, 0, -8), new(0, 0, -5)),
            }
        )
        {
            taxi.Transform.Position = car;
            mFigure.transform.Position = figure;
            Stage.Tick();
            Assert.That(Vector3.Distance(mFigure.transform.Position, kept), Is.LessThan(.001f), $"{car} {figure}");
        }
        // A turn of 30 degrees is left alone. One of 60 is reduced, but only to 54 within a tick,
        // so the taxi swings back gradually.
        foreach (var (turned, left) in new[] { (30f, 30f), (60f, 54f) })
        {
            taxi.Transform.LocalEuler = new Vector3(0, turned, 0);
            Stage.Tick();
            Assert.That(taxi.Transform.LocalEuler.Y, Is.EqualTo(left).Within(.01f));
        }
    }

    [Test]
    public void MudCoversItsClothesUntilItIsWashed()
    {
        if (
            AvatarData.GetPartObject(mFigure.transform, AvatarData.pPartSettings.AVATAR_PART_TOP, 0) is not { } top
            || AvatarData.FindRenderer(top.Transform) is not { } shirt
        )
            throw new AssertionException("A figure wears a top.");
        var splash = new SceneObject("Splash").Add<AvatarSplashEffect>();
        splash._ShadersSwapList = [new ShaderSwapForEffect { _Normal = ["Diffuse"], _SplashEffect = "Avatar/Splash" }];
        // Dirt is applied twice in a row: the second time must neither change the shader nor make
        // the figure forget the normal one, which washing brings back.
        foreach (
            var (isDirty, shader) in new[] { (true, "Avatar/Splash"), (true, "Avatar/Splash"), (false, "Diffuse") }
        )
        {
            splash.UpdateAvatarWithEffect(isDirty, mFigure.transform);
            Assert.That(shirt.Material?.Shader.Name, Is.EqualTo(shader));
        }
        var newer = new SceneObject("Rain").Add<AvatarSplashEffect>();
        // The variable still holds the older component, so this comparison is true only because a
        // destroyed one counts as null. A newer effect thus replaces the older.
        Assert.That(splash == null);
        Assert.That(AvatarSplashEffect.pInstance, Is.EqualTo(newer));
    }

    [Test]
    public void AMapDressesItForARideAndTakesEverythingBack()
    {
        var ride = new SceneObject("Ride");
        ride.Add<PathFollower>();
        // The place for the avatar on the ride: the figure is expected at the same local height of
        // 1 afterwards.
        new SceneObject("ZVQAvatar", ride).Transform.LocalPosition = new Vector3(0, 1, 0);
        var body = new SceneObject("Body", ride);
        var top = AvatarData.GetPartObject(mFigure.transform, AvatarData.pPartSettings.AVATAR_PART_TOP, 0)!;
        var dressing = new AvatarMapCustomization
        {
            m_AvatarProps =
            [
                new PropData { m_Prop = Library.Load<Template>("bucket"), m_ParentBone = "R_Hand_J" },
                new PropData { m_Prop = Library.Load<Template>("bucket"), m_ParentBone = "Trunk" },
            ],
            m_DisabledAvatarPart =
            [
                new DisablePartData { m_PartName = AvatarData.pPartSettings.AVATAR_PART_TOP },
                new DisablePartData { m_PartName = "Trunk" },
            ],
            m_AvatarParentData = new AvatarParentData
            {
                m_ParentTemplate = new Template { Root = ride },
                m_ChildName = body.Name,
                m_ChildScale = new Vector3(2),
            },
        };
        var hand = Utilities.FindChildTransform(mFigure.Owner, "R_Hand_J")!.Owner;
        var held = hand.Children.Count;
        var own = mFigure.Get<PathFollower>()!;
        // The second trip starts from what Reset left behind. A bucket still in the hand, for
        // example, would make the count exceed held + 1.
        for (var trip = 0; trip < 2; trip++)
        {
            // Belongs to the ride, not to the figure, whose own follower has to rest during the
            // trip. Its owner becomes the parent of the figure.
            var moved = dressing.GetAvatarSpline()!;
            dressing.Customize();
            dressing.PlayAnimation("Walk", "Walk", true);
            using (Assert.EnterMultipleScope())
            {
                Assert.That(moved != own);
                Assert.That(mFigure.Owner.Parent, Is.EqualTo(moved.Owner));
                Assert.That(own.Enabled, Is.False);
                Assert.That(mFigure.pController.Enabled, Is.False);
                Assert.That(top.Active, Is.False);
                Assert.That(hand.Children, Has.Count.EqualTo(held + 1));
                Assert.That(mFigure.transform.LocalPosition.Y, Is.EqualTo(1f));
                Assert.That(moved.Owner.FindChild("Body")!.Transform.LocalScale.X, Is.EqualTo(2f));
            }
            dressing.Reset();
            Stage.Tick();
            using (Assert.EnterMultipleScope())
            {
                Assert.That(mFigure.Owner.Parent == null);
                Assert.That(own.Enabled);
                Assert.That(mFigure.pController.Enabled);
                Assert.That(moved == null);
                Assert.That((top.Active, hand.Children.Count), Is.EqualTo((true, held)));
            }
        }
    }

    [Test]
    public void ItKeepsTheFlightSuitThatWasChosenLast()
    {
        using var game = HeadlessGame.Start("AvatarPlayground");
        game.RunUntil(() => AvAvatar.pObject != null && CommonInventoryData.pIsReady, "the figure and its things");
        // Taken from AvAvatar again, since the started scene provides the avatar and mFigure dates
        // from before.
        var figure = AvAvatar.pObject!.Get<AvatarController>()!;
        // Remembered relies on a part of type "Wing" and would fail without it.
        AvatarData.pInstanceInfo.mInstance!.Part =
        [
            .. AvatarData.pInstanceInfo.mInstance.Part!,
            new AvatarDataPart { PartType = "Wing" },
        ];
        var gender = AvatarData.GetGender() == Gender.Male ? "M" : "F";
        var other = MakeSuit(1, gender == "M" ? "F" : "M");
        var offered = MakeSuit(2, gender);
        var owned = MakeSuit(12, gender);
        var store = new StoreData();
        // The suit for the other gender comes first in the store, so simply taking the first item
        // would be noticed.
        store.SetStoreData(new ItemsInStoreData { Items = [other, offered, owned] });
        figure.OnStoreLoaded(store);
        CommonInventoryData.pInstance!.AddItem(
            new UserItemData
            {
                UserInventoryID = 5,
                Quantity = 1,
                Item = owned,
            },
            false,
            1
        );
        // A suit that is only offered is not remembered, and the store's suit for the right gender
        // is used. Suit 12 is in the inventory too, so its ID is stored and it is found again.
        foreach (var (chosen, remembered, next) in new[] { (offered, null, offered), (owned, "12", owned) })
        {
            figure.SetLastEquippedFlightSuit(chosen);
            Assert.That((Remembered()?.Value, figure.GetLastUsedFlightSuit()), Is.EqualTo((remembered, next)));
        }
        // No suit has this ID, which imitates one that was remembered but is no longer owned.
        Remembered()!.Value = "99";
        Assert.That(
            figure.GetLastUsedFlightSuit(),
            Is.SameAs(offered),
            "whoever has lost a suit takes that of the store"
        );
    }

    [Test]
    public void SoftGroundThrowsItUpAndNeverLetsItThrough()
    {
        using var game = HeadlessGame.Start("AvatarPlayground");
        game.RunUntil(() => AvAvatar.pObject != null && AvAvatar.pState == AvatarState.IDLE, "the figure");
        // At an edge the ball that carries it begins to roll.
        foreach (var place in new Vector3[] { new(0, 5, -4.8f), new(0, 5, -6), new(1, 5, -6) })
        {
            AvAvatar.SetPosition(place);
            // The drop begins at height 5, so heights are recorded only after the first touch.
            // Otherwise the fall itself would satisfy the check for more than 1.
            game.RunUntil(() => AvAvatar.GetPosition().Y < .3f, "the first touch");
            // ToArray runs the 360 ticks once. Without it, Min and Max would each go through the
            // sequence and advance the game again.
            var heights = Enumerable.Range(0, 360).Select(_ => Step()).ToArray();
            Assert.That((heights.Min() > -.1f, heights.Max() > 1), Is.EqualTo((true, true)), $"{place}");
        }

        static float Step()
        {
            Stage.Tick();
            return AvAvatar.GetPosition().Y;
        }
    }

    [Test]
    public void AGestureTellsItsMomentsInTime()
    {
        var listener = new SceneObject("Listener");
        var heard = listener.Add<Listener>();
        mFigure.Owner.Add<AnimEvents>()._Events =
        [
            new AvatarAnimEvent
            {
                _Animation = "Wave",
                _Times = [new AnimData { _Time = .2f, _ID = 1 }, new AnimData { _Time = .6f, _ID = 2 }],
                _Function = "Hear",
                _Target = listener,
            },
        ];
        Finger.Ticks(3);
        AvAvatar.PlayAnim("Wave");
        // Offset 0 and speed 1 are the defaults, so times in the clip can be compared with the
        // game time since this moment.
        var start = Clock.Game;
        // Ends after 120 ticks even if a message is missing, so that the checks fail instead of
        // the test hanging.
        for (var i = 0; i < 120 && heard.mTimes.Count < 2; i++)
            Stage.Tick();
        Assert.That(heard.mTimes.Select(moment => moment.Id), Is.EqualTo(new[] { 1, 2 }));
        Assert.That(heard.mTimes.Select(moment => moment.Time - start), Is.EqualTo(new[] { .2, .6 }).Within(.1));
    }

    /// <summary>
    /// The suits differ only in ID and gender, so these alone decide which one is chosen.
    /// </summary>
    private static ItemData MakeSuit(int id, string gender) =>
        new()
        {
            ItemID = id,
            Category = [new ItemDataCategory { CategoryId = 228 }],
            Attribute = [new ItemAttribute { Key = "Gender", Value = gender }],
            Relationship = [new ItemDataRelationship { Type = "Bundle", ItemId = 3 }],
        };

    /// <summary>
    /// Null if the part has no attributes or none with this key, which is how the test sees that
    /// nothing was remembered.
    /// </summary>
    private static AvatarPartAttribute? Remembered() =>
        AvatarData.pInstanceInfo.FindPart("Wing")!.Attributes?.FirstOrDefault(one => one.Key == "LEFS");

    private class Listener : Component
    {
        internal readonly List<(int Id, double Time)> mTimes = [];

        /// <summary>
        /// Found by its name, which has to equal the _Function of the event. The moment is read
        /// from mData, as the event itself lists all its times.
        /// </summary>
        public void Hear(AvatarAnimEvent inEvent) => mTimes.Add((inEvent.mData!._ID, Clock.Game));
    }
}
