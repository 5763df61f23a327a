/*
 * Plays the village scene in a headless game and checks what a child would see, hear and reach
 * there. Each test starts a game of its own, which is disposed at its end, and drives it with
 * taps, fingers, keys or direct calls. Time passes in the game while Run or RunUntil lets it, so a
 * check straight after a tap sees the immediate effect, and a check after a run sees the settled
 * one. Results are read from the stage and from static state such as the current page, the voice
 * and the avatar. AwaitFigure and AwaitBoard bring the village to a known state first, and
 * IsHidden judges by ray and by sign whether a figure can be seen.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using DEZidaz.FreePlay;

/// <summary>End-to-end tests of the village.</summary>
public class VillageTests
{
    [Test]
    public void ItAnswersToFingers()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var view = Stage.Find("Camera")!.Transform;
        var pictures = Stage.Find("PictureCamera")!.Transform;

        // The level initializes while the load screen still covers it, so a tap before this point
        // would not reach the village.
        game.RunUntil(() => Stage.FindFirst<CommonLevel>()!.pInitialized, "the level behind its load screen");
        game.Tap("BtnOptions");
        game.RunUntil(() => UI._GlobalExclusiveUI != null, "the options");
        game.Run(1);
        game.Tap("BtnClose");
        game.RunUntil(() => UI._GlobalExclusiveUI == null, "the end of the options");

        var bruno = Stage.Find("Bruno")!.Get<VillageFigure>()!;
        var gate = Stage.Find("GateParents")!.Get<Collider>()!.WorldBox.Center;
        // Without speed Bruno stays where the next line puts him, which keeps him in the way for
        // the whole walk.
        bruno.Speed = 0;
        // One tenth of the way from the gate to the camera, set down on the ground, puts him
        // between the two, so that the gate is tapped with a figure before it.
        bruno.Transform.Position = Vector3.Lerp(gate, view.Position, .1f) with { Y = 0 };
        game.Tap("GateParents");
        game.RunUntil(() => UI._GlobalExclusiveUI != null, "the grown-ups' question behind the man before the gate");
        var child = AvAvatar.pObject!.Transform;
        // The question opens on arrival, so the child's place is compared in the moment the
        // question appears, before anything else can move it.
        Assert.That(
            Vector3.Distance(child.Position, Stage.Find("DoorSpotParents")!.Transform.Position),
            Is.LessThan(.7f),
            "the child's figure went there first"
        );
        // Destroying the question closes it without an answer, which leaves the village free for
        // the taps that follow.
        StageObject.Destroy(UI._GlobalExclusiveUI!.Owner);
        game.Run(1);

        // The second goal lies two units from the first, so it takes a second walk to get there,
        // and a figure that ignored one of the taps would fail the wait.
        foreach (var goal in new[] { new Vector3(-2, 0, 3), new Vector3(0, 0, 3) })
        {
            // The screen point is worked out anew for each goal, since the camera may have moved
            // with the figure during the walk before.
            var ground = Camera.Main!.WorldToScreen(goal);
            game.Tap(new Vector2(ground.X, ground.Y));
            game.RunUntil(() => Math.Abs(child.Position.X - goal.X) < .5f, "the walk to the tapped ground");
            game.Run(2);
        }
        game.RunUntil(() => view.Position.X < 3, "the camera behind it");
        game.Run(1);

        // Both cameras are noted once they have come to rest, because the drags below are measured
        // against these values.
        var place = view.Position.X;
        var picture = pictures.Position.X;
        var board = Camera.Main!.WorldToScreen(Stage.Find("BoardPicture")!.Transform.Position);
        game.Tap(new Vector2(board.X, board.Y));
        // A card at rest does not count, as its scale has to pass 1.05 on the X axis before the
        // wait ends.
        game.RunUntil(
            () => Stage.FindAll<VillageCard>().Exists(card => card.Transform.LocalScale.X > 1.05f),
            "the hop of the tapped card"
        );
        // Pulling the board 100 pixels to the left has to raise the X of the picture camera by 0.9
        // to 1.9, while the camera of the village stays within half a unit of its place.
        game.Drag(new Vector2(board.X + 50, board.Y), new Vector2(board.X - 50, board.Y));
        Assert.That(pictures.Position.X - picture, Is.EqualTo(1.4f).Within(.5f));
        Assert.That(view.Position.X - place, Is.EqualTo(0f).Within(.5f), "only the board is pulled");

        var door = Camera.Main!.WorldToScreen(Stage.Find("DoorAlphabet")!.Get<Collider>()!.WorldBox.Center);
        // The same direction of pull lowers the X of the village's camera, the opposite sign to
        // that of the board. The finger starts on a door, so this also shows that a pull is not
        // taken for a tap.
        game.Drag(new Vector2(door.X, door.Y), new Vector2(door.X - 200, door.Y));
        Assert.That(view.Position.X, Is.LessThan(place - 1));
        Assert.That(ResourceManager.pLevelLoading, Is.False, "a pulled door isn't tapped");

        // Whatever the earlier taps made somebody say is cut off, so that a voice heard after the
        // last tap can come from that tap alone.
        SoundChannel.StopPool(Speech.Pool);
        // The camera is set by hand to where the board lies behind the arrow. The next check makes
        // sure of that overlap, since without it the tap on the arrow would prove nothing about
        // the board.
        view.Position = view.Position with { X = 10.5f };
        Assert.That(Vector2.Distance(Finger.Place("BoardPicture"), Finger.Place("BtnNextPage")), Is.LessThan(40));
        game.Tap("BtnNextPage");
        Assert.That(Speech.pIsSpeaking, Is.False, "the board below the arrow isn't tapped");
    }

    /// <summary>
    /// The first finger holds the board throughout, while finger 1 first taps beside it and later
    /// pulls the village. Each camera may follow just the finger that took hold of its own area.
    /// </summary>
    [Test]
    public void TheBoardGoesWithTheHandThatPullsIt()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var board = AwaitBoard(game);
        var pictures = Stage.Find("PictureCamera")!.Transform;
        var view = Camera.Main!.Transform;
        var (picture, place) = (pictures.Position.X, view.Position.X);
        Finger.Press(board);
        // Finger 1 comes down 60 pixels beside the first and goes up again before the first one
        // moves, so the pull has to survive a whole foreign tap.
        Finger.Press(board - new Vector2(60, 0), 1);
        Finger.Lift(1);
        Finger.Move(board - new Vector2(100, 0));
        Assert.That(pictures.Position.X, Is.GreaterThan(picture + .5f), "a tap of the other hand doesn't stop it");
        Assert.That(view.Position.X, Is.EqualTo(place).Within(.1f));

        game.Run(1);
        // The board is measured afresh, because the pull above has moved it. The village's old
        // value still serves, as it was just shown to be unchanged.
        picture = pictures.Position.X;
        Finger.Press(new Vector2(500, 60), 1);
        // Finger 1 goes 200 pixels to the left near the edge of the screen while the first finger
        // still rests on the board.
        Finger.Move(new Vector2(300, 60), finger: 1);
        Finger.Lift(1);
        Assert.That(view.Position.X, Is.LessThan(place - 1), "the other hand pulls the village");
        Assert.That(pictures.Position.X, Is.EqualTo(picture).Within(.1f));
        Finger.Lift();
    }

    /// <summary>
    /// A finger rests on the board for a second while another taps Pip. If lifting the first one
    /// counted as a tap, the board's words would replace the clip of Pip on the voice channel.
    /// </summary>
    [Test]
    public void AHandThatLayOnTheBoardHasntTappedIt()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        Finger.Press(AwaitBoard(game));
        game.Run(1);
        Finger.Press(Finger.Place("Pip"), 1);
        Finger.Lift(1);
        Finger.Lift();
        Assert.That(SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.pClipName, Does.StartWith("pip-"));
    }

    [Test]
    public void OneHandTapsWhileTheOtherStillHoldsThePulledVillage()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        game.Run(1);
        // The clicks are gathered by name and in order, so the comparison below finds a missing
        // click as well as one too many.
        var clicked = new List<string>();
        foreach (var thing in Stage.FindAll<ObjectClickable>())
            thing._ObjectClickedCallback += o => clicked.Add(o.Name);
        var door = Finger.Place("DoorAlphabet");
        Finger.Press(door);
        // Moving 80 pixels away turns the press on the door into a pull, and so the door must not
        // show up in the list when this finger is lifted.
        Finger.Move(door - new Vector2(80, 0));
        game.Run(1);
        Finger.Press(Finger.Place("Pip"), 1);
        Finger.Lift(1);
        Finger.Lift();
        Assert.That(clicked, Is.EqualTo(new[] { "Pip" }));

        Finger.Press(new Vector2(500, 60));
        // The village is pulled again and the finger stays down, so that the button has to take
        // its tap in the middle of a pull.
        Finger.Move(new Vector2(700, 60));
        game.Run(.2f);
        // The place of the button is looked up after the pull, and it is held for 0.2 seconds
        // before it is let go.
        Finger.Press(Finger.Place("BtnNextPage"), 1);
        game.Run(.2f);
        Finger.Lift(1);
        Assert.That(UIMainMenu._Screen, Is.EqualTo(UIMainMenu.Page.PROFILE), "a button takes its tap at any time");
        Finger.Lift();
    }

    [Test]
    public void KeysDontLeadTheFigureOutToSea()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var child = AwaitFigure(game);
        // The figure is sent straight away from its start and then slantwise to either side, so
        // that the limits on both sides are tried, too.
        foreach (var way in new[] { Vector3.UnitZ, new Vector3(1, 0, 1), new Vector3(-1, 0, .5f) })
        {
            child.Forward = Vector3.Normalize(way);
            Inputs.ReportKey(KeyCode.Up, true);
            // Twenty seconds of a held key are meant to be far longer than the walk to the limit,
            // so the figure is checked where it can get no further.
            game.Run(20);
            Inputs.ReportKey(KeyCode.Up, false);
            game.Run(1);
            // One unit above the feet is taken as the head, the same height that IsHidden uses.
            var head = Camera.Main!.WorldToScreen(child.Position + Vector3.UnitY);
            Assert.That(new Rect(0, 0, Screen.Width, Screen.Height).Contains(head.AsVector2()), $"{way} {head}");
            // Each direction starts again near the square. Without the way back, the second walk
            // would begin at the limit the first one reached.
            Stage.FindFirst<VillageManager>()!.WalkTo(new Vector3(0, 0, 2));
            game.RunUntil(() => child.Position.Z < 2.5f, "the way back");
        }
    }

    /// <summary>
    /// A ray goes from the camera through a point on the leaf of the door, and the house it belongs
    /// to must be what the search for a door returns.
    /// </summary>
    [Test]
    public void NothingStandsBeforeTheDoorOfItsOwnHouse()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        var view = Camera.Main!.Transform.Position;
        var house = Stage.Find("MyHouse")!.Get<VillageDoor>()!;
        // The point is given in the leaf's own space, half a unit to its side and 0.9 up, so it
        // goes along if the leaf is turned or moved.
        var door = house._Leaf!.ToWorld(new Vector3(-.5f, .9f, 0));
        Assert.That(VillageDoor.Find(new Ray(view, door - view)), Is.SameAs(house));
    }

    [TestCase("HouseAlphabet")]
    [TestCase("HouseOptions")]
    [TestCase("HouseCredits")]
    public void AWallLeadsIntoItsHouse(string name)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        var house = Stage.Find(name)!;
        var view = Camera.Main!.Transform.Position;
        // A point one unit to the side of the house's own centre lies on its wall and not on its
        // door.
        var window = house.Transform.ToWorld(new Vector3(-1, 0, 0));
        var hits = PhysicsWorld.RayAll(new Ray(view, window - view));
        // Figures may walk through the line of sight at any moment, so they are passed over, and
        // the first hit that is left has to be the house itself.
        Assert.That(hits.Find(hit => hit.Collider.Get<VillageFigure>() == null).Collider.Owner, Is.SameAs(house));
    }

    /// <summary>
    /// LetOut is called directly, without a figure inside, and a second later the house must face
    /// the way it did. The angle catches a turn of the whole building in place of its door.
    /// </summary>
    [TestCase("MyHouse")]
    [TestCase("BarnFront")]
    public void AHouseStandsStillWhenTheChildComesOut(string name)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var house = Stage.Find(name)!;
        var facing = house.Transform.Forward;
        house.Get<VillageDoor>()!.LetOut();
        game.Run(1);
        Assert.That(Maths.Angle(facing, house.Transform.Forward), Is.LessThan(.1f));
    }

    [Test]
    public void NobodyStopsInFrontOfTheChild()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var child = AwaitFigure(game);
        var bruno = Stage.Find("Bruno")!.Get<VillageFigure>()!;
        bruno._GesturePause = new Vector2(.2f, .2f);
        bruno.PlayNextGesture();
        // A speed other than zero tells that he walks again, so the test starts from a moving
        // figure and can notice if he halts.
        game.RunUntil(() => bruno.Speed != 0, "the end of his gesture");
        var way = bruno.transform.Position - Camera.Main!.Transform.Position;
        // The child is set one unit behind him as seen from the camera. The height is dropped
        // before the line is normalized, so the child stands on his level and he is right in its
        // picture.
        child.Position = bruno.transform.Position + Vector3.Normalize(way with { Y = 0 });
        game.Run(.4f);
        // Standing still here would mean that he covers the child, so after 0.4 seconds he still
        // has to be on his way.
        Assert.That(bruno.Speed, Is.GreaterThan(0));
    }

    [Test]
    public void AFigureHoldsItsPoseForAPicture()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var pet = Stage.Find("BarnPet")!;
        pet.Get<VillageFigure>()!.PlayNextGesture();
        game.Run(1);
        // The pose must still be held a second after the gesture began, and the wait below shows
        // that it ends by itself.
        Assert.That(pet.Get<ClipPlayer>()!.Playing, Is.EqualTo("PicturePose"));
        game.RunUntil(() => pet.Get<ClipPlayer>()!.Playing == "IdleStand", "its rest");
    }

    /// <summary>
    /// The goal at 5.2 lies behind the board, exactly 1.2 from either stopping place, 4 and 6.4. So
    /// the side the child comes from decides: from 0 it stops at 4, from 8 at 6.4.
    /// </summary>
    [TestCase(0, 4)]
    [TestCase(8, 6.4f)]
    public void TheBoardDoesntHideTheFigure(float from, float side)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var child = AwaitFigure(game);
        // The first walk brings the child to the side it is to come from, the second leads to the
        // spot behind the board.
        foreach (var x in new[] { from, 5.2f })
        {
            Stage.FindFirst<VillageManager>()!.WalkTo(new Vector3(x, 0, 2.5f));
            game.RunUntil(() => VillageChild.pFigure!.mSpline is null, "the end of the walk");
            // After the walk the camera gets time to settle, since being hidden depends on where
            // it stands.
            game.Run(3);
        }
        Assert.That(child.Position.X, Is.EqualTo(side).Within(.3), "the side that is closer");
        Assert.That(IsHidden(child.Position), Is.False);
    }

    [Test]
    public void TheFigureIsSeenOnItsWayToEveryDoor()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var child = AwaitFigure(game);
        var village = Stage.FindFirst<VillageManager>()!;
        // Doors without a spot are dropped by OfType, and doors that share a spot are tried once.
        foreach (var spot in Stage.FindAll<VillageDoor>().Select(door => door._Spot).OfType<Transform>().Distinct())
        {
            child.Position = village._Square!.Position;
            // The child was moved by hand, so the camera is told to watch it and gets three
            // seconds to come along before the walk begins.
            village.Watch(child);
            game.Run(3);
            VillageChild.pFigure!.MoveTo(spot.Position);
            var hidden = 0;
            game.RunUntil(
                () =>
                {
                    // The count goes back to zero as soon as the figure is seen, so passing behind
                    // a narrow thing is allowed and just an unbroken stretch adds up.
                    hidden = IsHidden(child.Position) ? hidden + 1 : 0;
                    // The limit is 0.3 seconds in a row. At a rate of 60, for example, the 18th
                    // hidden check in succession fails.
                    Assert.That(hidden, Is.LessThan(.3f * Clock.Rate), $"behind something on the way to {spot.Name}");
                    return VillageChild.pFigure.mSpline is null;
                },
                spot.Name
            );
        }
    }

    /// <summary>
    /// The two outer goals take the child far to either side and the third leaves it near the
    /// middle, so the signs are checked with the camera at both extremes and between them.
    /// </summary>
    [TestCase(-10)]
    [TestCase(.4f)]
    [TestCase(10)]
    public void TheWayToTheLessonsIsInSightAndNoSignCoversADoor(float x)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        Stage.FindFirst<VillageManager>()!.WalkTo(new Vector3(x, 0, 2));
        game.Run(5);
        // Signs without a house and signs that are switched off cannot cover a door, so they are
        // left out.
        var signs = Stage.FindAll<UISign>().FindAll(sign => sign._House != null && sign.Owner.IsActive);
        // The sign of the lessons has to stay 52 pixels or more from the left and right edges,
        // wherever the child has gone.
        Assert.That(Finger.Place("BtnMap").X, Is.InRange(52, Screen.Width - 52));
        foreach (var name in new[] { "DoorAlphabet", "DoorOptions", "DoorCredits", "MyDoor", "GateParents" })
        {
            var door = Camera.Main!.WorldToScreen(Stage.Find(name)!.Transform.ToWorld(new Vector3(-.5f, .9f, 0)));
            // The arrow to the other page lies over the houses, too.
            foreach (var sign in signs.Select(sign => sign.Owner).Append(Stage.Find("BtnNextPage")!))
                Assert.That(
                    Vector2.Distance(Finger.Place(sign), door.AsVector2()),
                    Is.GreaterThan(sign.Rect!.Size.X / 2),
                    $"{sign.Name} before {name}"
                );
        }
    }

    [Test]
    public void ThePetWaitsBesideTheBenchAndNotAboveIt()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.HatchAPet();
        // The place to start from is set before the level is loaded, as it is used when the figure
        // is put into the new scene.
        AvAvatar.pStartLocation = "SpotCinema";
        ResourceManager.LoadLevel("MainMenuZVQ");
        game.RunUntil(() => Companion.pCurrent != null, "the pet");
        // Fifteen seconds give the pet time to follow the child and to settle, since its height
        // matters where it waits and not on the way.
        game.Run(15);
        Assert.That(Companion.pCurrent!.Transform.Position.Y, Is.LessThan(.3));
    }

    [Test]
    public void ABushIsNotClimbed()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var child = AwaitFigure(game);
        // The goal is half a unit above the ground, as a tap on top of the bush would give, yet
        // the figure has to stay below 0.2.
        Stage.FindFirst<VillageManager>()!.WalkTo(new Vector3(9.4f, .5f, 2.6f));
        game.RunUntil(() => child.Position.X > 9, "the bush by the water");
        game.Run(2);
        Assert.That(child.Position.Y, Is.LessThan(.2f));
    }

    [Test]
    public void WhoGoesToTheJettyDuringTheWelcomeIsNotCalledBack()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        // While the load screen is up the welcome may already be running, but the arrow cannot be
        // tapped yet, so both conditions are needed.
        game.RunUntil(() => UILoading.pIsWelcoming && !ResourceManager.pLevelLoadingScreen, "the welcome");
        game.Tap("BtnNextPage");
        // Three seconds leave the welcome the chance to turn the page back, which is what must not
        // happen.
        game.Run(3);
        // Comparing both values as one pair shows both of them if the check fails: the welcome has
        // to be over, and the page must still be the one the child chose.
        Assert.That((UILoading.pIsWelcoming, UIMainMenu._Screen), Is.EqualTo((false, UIMainMenu.Page.PROFILE)));
    }

    [Test]
    public void WhoTapsASignDuringTheWelcomeGoesThere()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => UILoading.pIsWelcoming && !ResourceManager.pLevelLoadingScreen, "the welcome");
        // On the visit after its first lesson, a child is greeted with the lighthouse at the jetty.
        StoredSettings.Set("VillageVisited" + UserInfo.pInstance!.UserID, 1);
        // The list is cut down to the lighthouse, and with no lessons needed it is due at once.
        // This has to be done before the tap, so that a greeting competes with the way to the
        // lessons.
        var places = Stage.FindFirst<VillageManager>()!._NewPlaces;
        places.RemoveAll(place => place._Tutorial != "LighthouseTold");
        places[0]._Lessons = 0;
        game.Tap("BtnMap");
        game.RunUntil(() => Stage.FindFirst<Map>() != null, "the lessons");
    }

    [Test]
    public void WhatIsTappedTwiceSpeaksOnce()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        var board = Camera.Main!.WorldToScreen(Stage.Find("BoardPicture")!.Transform.Position);
        // The same check runs for a thing in the scene and for a button, which are tapped in
        // different ways.
        foreach (var tap in new[] { () => game.Tap(new Vector2(board.X, board.Y)), () => game.Tap("BtnMap") })
        {
            tap();
            var voice = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!;
            // The first tap must really have started a voice, or an unchanged use after the second
            // tap would say nothing.
            Assert.That(voice.pIsPlaying);
            // The use of the channel changes when it is given something new to play, so an equal
            // value means that the second tap did not start the words again.
            var said = voice.pUse;
            tap();
            Assert.That(voice.pUse, Is.EqualTo(said));
        }
    }

    [Test]
    public void NobodySpeaksOfASignThatIsNoLongerInSight()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var lands = Library.Load<SoundClip>("village-lands");
        // The words about the lessons come by themselves after a while, and the page is turned in
        // the middle of them.
        game.RunUntil(() => Speech.IsSaying(lands), "the way to the lessons");
        game.Tap("BtnNextPage");
        // No time passes between the tap and this check, so the voice has to be cut off by the
        // turn of the page itself.
        Assert.That(Speech.IsSaying(lands), Is.False);
    }

    /// <summary>The last child was at the jetty, and a grown-up has logged it out in the parents' area.</summary>
    [Test]
    public void WhoLogsInFindsItsLessonsAndNotTheJetty()
    {
        using var game = HeadlessGame.Start("LoginGuest");
        // The page is static and outlives a scene, so setting it here leaves the same state behind
        // as a child who was at the jetty last.
        UIMainMenu._Screen = UIMainMenu.Page.PROFILE;
        ResourceManager.LoadLevel("MainMenuZVQ");
        game.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the village");
        Finger.Ticks(2);
        Assert.That(UIMainMenu._Screen, Is.EqualTo(UIMainMenu.Page.HOME));
    }

    [TestCase("BtnMap")]
    [TestCase("BtnLands")]
    public void LessonsThatCouldNotBeHadAreAskedForOnceMore(string way)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        // The first load has to be over before it is thrown away, so that the second wait can be
        // met just by what the tap asks for.
        game.RunUntil(() => UserProductMap.pIsReady, "the lessons");
        UserProductMap.Reset();
        game.Tap(way);
        game.RunUntil(() => UserProductMap.pIsReady, "the lessons that were lost");
    }

    /// <summary>
    /// Lighthouse, shop and wardrobe are announced once, barn and house until the child has been there. What the map has just announced
    /// comes first.
    /// </summary>
    [TestCase(1, "village-lighthouse")]
    [TestCase(2, "village-shop", "village-lighthouse")]
    [TestCase(3, "village-barn")]
    [TestCase(4, "village-house")]
    [TestCase(5, "village-wardrobe", "village-shop", "village-lighthouse", "village-barn")]
    public void NewPlacesInviteInTurn(int lessons, params string[] places)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(
            () => Stage.FindFirst<CommonLevel>()!.pInitialized && UserProductMap.pIsReady && UserState.pIsReady,
            "the village"
        );
        // Writing a completed detail into each part of the first lessons brings the child to the
        // wanted progress without playing. With 2, for example, the first two lessons count as
        // done.
        foreach (var lesson in UserProductMap.pProductMapData!.SubGroup![0].SubGroup!.Take(lessons))
        foreach (var played in lesson.All())
            played.UserGameDetails = new UserGameDetail { Status = DEZidaz.Content.Status.Completed };
        game.Run(1);
        // The hello has to end first, or it would mix with the star's clip and spoil the timing
        // measured below.
        game.RunUntil(() => !Speech.pIsSpeaking, "the end of the hello");
        Stage.FindFirst<VillageManager>()!._InviteAfter = 2;
        var star = Library.Load<SoundClip>("achievement-star")!;
        // Two clips in a row stand for what the map has just announced, and the invitation has to
        // wait behind both.
        Speech.Say(star, star);
        // This is the earliest moment the invitation may start. If the clip lasts 1.5 seconds and
        // the clock is at 10, it is 13, and the check below passes from just above 12.9.
        var told = Clock.Game + 2 * star.Length;
        game.RunUntil(() => !Speech.IsSaying(star), "the invitation, or silence");
        Assert.That(Clock.Game, Is.GreaterThan(told - .1), "what is told is heard to its end");
        var heard = new List<string>();
        game.RunUntil(
            () =>
            {
                // A clip is noted when it differs from the last one noted, because the same clip
                // is met again at each check while it plays.
                if (
                    SoundChannel.FindChannel(Speech.Pool, "VOChannel")?.pClipName is { } clip
                    && clip.StartsWith("village-", StringComparison.Ordinal)
                    && heard.LastOrDefault() != clip
                )
                    heard.Add(clip);
                // Hearing the last expected place ends the wait, so whatever would be said after
                // it is not judged.
                return heard.Contains(places[^1]);
            },
            places[^1]
        );
        // Clips before the first expected one are ignored, and from there on the list must match
        // exactly. Heard lands, shop, lighthouse passes for shop, lighthouse, but a barn between
        // the two would fail. If the first place is missing, nothing is left and the check fails.
        Assert.That(heard.SkipWhile(clip => clip != places[0]), Is.EqualTo(places));
        // The hand may have to wait until the camera has brought the sign into view, so this is
        // awaited and not checked at once. The area leaves 60 pixels free at each side of a screen
        // of 1280 by 720.
        game.RunUntil(
            () => new Rect(60, 60, 1160, 600).Contains(Finger.Place(Stage.FindFirst<VillageManager>()!._Hand!.Owner)),
            "the hand on its sign, in view"
        );
    }

    [Test]
    public void TheHandLeavesWhenTheVoiceSpeaksOfSomethingElse()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        game.RunUntil(() => UserProductMap.pIsReady && UserState.pIsReady, "the child's progress");
        // One completed lesson is enough to have the lighthouse announced.
        foreach (var played in UserProductMap.pProductMapData!.SubGroup![0].SubGroup![0].All())
            played.UserGameDetails = new UserGameDetail { Status = DEZidaz.Content.Status.Completed };
        var lighthouse = Library.Load<SoundClip>("village-lighthouse")!;
        game.RunUntil(() => Speech.IsSaying(lighthouse), "the lighthouse");
        var village = Stage.FindFirst<VillageManager>()!;
        var hand = village._Hand!.Owner;
        // The hand must be there while the lighthouse is spoken of, or its absence at the end
        // would prove nothing.
        Assert.That(hand.IsActive);
        village._InviteAfter = 3;
        game.RunUntil(() => !Speech.pIsSpeaking, "a pause");
        // The wait for silence comes first, since otherwise the words about the lighthouse would
        // still count as the next ones.
        game.RunUntil(() => Speech.pIsSpeaking, "the next words");
        Assert.That(Speech.IsSaying(lighthouse), Is.False);
        Assert.That(hand.IsActive, Is.False);
    }

    [Test]
    public void EachVisitNamesAnotherPlace()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => UserProductMap.pIsReady && UserState.pIsReady, "the child's progress");
        foreach (var played in UserProductMap.pProductMapData!.SubGroup![0].SubGroup![0].All())
            played.UserGameDetails = new UserGameDetail { Status = DEZidaz.Content.Status.Completed };
        var named = new List<string>();
        for (var visit = 0; visit < 3; visit++)
        {
            var village = Stage.FindFirst<VillageManager>()!;
            // Without new places the manager falls back on its general invitations, and those are
            // what has to change from visit to visit.
            village._NewPlaces.Clear();
            village._InviteAfter = 2;
            SoundClip? line = null;
            // The condition also keeps what it finds: line holds the clip that is being said, or
            // null while none of the invitations is heard.
            game.RunUntil(
                () => (line = Array.Find(village._Invitations._Clips, clip => Speech.IsSaying(clip))) != null,
                "a place to go to"
            );
            named.Add(line!.Name);
            ResourceManager.LoadLevel("MainMenuZVQ");
            // The variable is not set to null anywhere, so this comparison comes true when the old
            // manager has been destroyed with its scene. Waiting for that keeps the next round
            // from finding the manager of the visit before.
            game.RunUntil(() => village == null && !ResourceManager.pLevelLoading, "the next visit");
        }
        Assert.That(named, Is.Unique);
    }

    [Test]
    public void TheJettyKeepsItsSignsWhileTheChildPlaysThere()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        game.Run(1);
        game.Tap("BtnNextPage");
        game.Run(5);
        // Both taps are on ground near the jetty. The child plays there for five seconds each
        // time, and neither walk may turn the page or push a sign nearer than 40 pixels to the
        // edge.
        foreach (var place in new[] { new Vector2(500, 80), new Vector2(900, 60) })
        {
            game.Tap(place);
            game.Run(5);
            Assert.That(UIMainMenu._Screen, Is.EqualTo(UIMainMenu.Page.PROFILE));
            foreach (var sign in Stage.FindAll<UISign>())
                Assert.That(new Rect(40, 40, 1200, 640).Contains(Finger.Place(sign.Owner)), sign.Owner.Name);
        }
        // A tap at the far left is ground on the way to the square, and the page has to turn with
        // the tap and not on arrival.
        game.Tap(new Vector2(60, 120));
        Assert.That(UIMainMenu._Screen, Is.EqualTo(UIMainMenu.Page.HOME), "the child goes back to the square");
        var village = Stage.FindFirst<VillageManager>()!;
        village.WalkTo(village._Jetty!.Position);
        Assert.That(UIMainMenu._Screen, Is.EqualTo(UIMainMenu.Page.PROFILE), "the child walks to the jetty");
        // The goal lies beyond the jetty by half the way from the square. With the square at 0 and
        // the jetty at 10, for example, it would be 15, and that still belongs to the jetty's
        // page.
        village.WalkTo(village._Jetty.Position + (village._Jetty.Position - village._Square!.Position) / 2);
        Assert.That(UIMainMenu._Screen, Is.EqualTo(UIMainMenu.Page.PROFILE), "the child swims out to sea");
    }

    /// <summary>Who has been greeted with a new place is only reminded of it when idle, and nobody with a pet is sent to its barn.</summary>
    [Test]
    public void EachNewPlaceGreetsOnce()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        game.RunUntil(() => UserProductMap.pIsReady && UserState.pIsReady, "the child's progress");
        // Three lessons make the barn due, as well as the shop and the lighthouse.
        foreach (var lesson in UserProductMap.pProductMapData!.SubGroup![0].SubGroup!.Take(3))
        foreach (var played in lesson.All())
            played.UserGameDetails = new UserGameDetail { Status = DEZidaz.Content.Status.Completed };
        // Marking these two as told leaves the barn as the place to be greeted with on the next
        // visit.
        foreach (var known in new[] { "ShopTold", "LighthouseTold" })
            UserState.AddTutorial(known);
        var barn = Library.Load<SoundClip>("village-barn")!;
        game.Run(8);
        for (var visit = 0; visit < 2; visit++)
        {
            ResourceManager.LoadLevel("MainMenuZVQ");
            // The start of the loading is awaited by itself. Without this step, a voice still
            // speaking in the old scene could meet the next wait before the scene has changed.
            game.RunUntil(() => ResourceManager.pLevelLoading, "the way out");
            game.RunUntil(() => !ResourceManager.pLevelLoading && Speech.pIsSpeaking, "the hello");
            // The first visit greets with the barn, and the second, with nothing else changed,
            // must not do so again.
            Assert.That(Speech.IsSaying(barn), Is.EqualTo(visit == 0), $"visit {visit}");
            game.RunUntil(() => !Speech.pIsSpeaking, "its end");
        }
        var place = Stage.FindFirst<VillageManager>()!._NewPlaces.Find(place => place._IsHomeOfPets)!;
        // Although the greeting is used up, the place is still open for a reminder. A hatched pet
        // has to close it at once, without any time passing.
        Assert.That(place.pIsWaiting);
        game.HatchAPet();
        Assert.That(place.pIsWaiting, Is.False);
    }

    /// <summary>Whoever comes out of a house that it hasn't been told of yet isn't sent back in.</summary>
    [Test]
    public void WhoHasBeenInAHouseIsNotInvitedToIt()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        game.RunUntil(() => UserProductMap.pIsReady && UserState.pIsReady, "the child's progress");
        // Five lessons are what the wardrobe needs, so it would be announced on coming back if the
        // child had not been there.
        foreach (var lesson in UserProductMap.pProductMapData!.SubGroup![0].SubGroup!.Take(5))
        foreach (var played in lesson.All())
            played.UserGameDetails = new UserGameDetail { Status = DEZidaz.Content.Status.Completed };
        game.RunUntil(() => !Speech.pIsSpeaking, "the end of the hello");
        var wardrobe = Library.Load<SoundClip>("village-wardrobe")!;
        game.Tap("BtnAvatar");
        // The name of the scene alone is not enough, since the new scene has to be fully loaded
        // before the next load is asked for.
        game.RunUntil(() => Stage.Scene.Name != "MainMenuZVQ" && !ResourceManager.pLevelLoading, "the wardrobe");
        ResourceManager.LoadLevel("MainMenuZVQ");
        game.RunUntil(() => ResourceManager.pLevelLoading, "the way out");
        game.RunUntil(() => !ResourceManager.pLevelLoading && Speech.pIsSpeaking, "the hello");
        Assert.That(Speech.IsSaying(wardrobe), Is.False);
    }

    /// <summary>The hand taps on the sign of the lessons, hides at a touch and comes back after a while.</summary>
    [Test]
    public void AHandShowsTheWayToTheFirstLesson()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(
            () =>
                Stage.FindFirst<CommonLevel>()!.pInitialized && UserProductMap.pIsReady && VillageChild.pFigure != null,
            "the village"
        );
        var hand = Stage.FindFirst<VillageManager>()!._Hand!.Owner;
        var sign = Stage.Find("BtnMap")!;
        game.RunUntil(() => hand.IsActive, "the hand on the sign with the map");
        game.Run(.2f);
        // The resting place of the sign is kept for two uses: the hand has to lie exactly on it,
        // and after the walk the sign may have moved by less than half its width.
        var place = sign.Rect!.AnchoredPosition;
        Assert.That(hand.Rect!.AnchoredPosition, Is.EqualTo(place));
        var ground = Camera.Main!.WorldToScreen(new Vector3(-2, 0, 3)).AsVector2();
        game.Tap(ground);
        // The child is let walk although the hand points to the lessons, so the hint must not hold
        // it back.
        game.RunUntil(() => VillageChild.pFigure!.transform.Position.X < -1.4f, "a walk before the lessons");
        game.Run(1);
        Assert.That(
            Vector2.Distance(sign.Rect.AnchoredPosition, place),
            Is.LessThan(sign.Rect.Size.X / 2),
            "the sign keeps still"
        );
        // The short delay brings the hand back soon after the tap below, which restarts the
        // waiting.
        Stage.FindFirst<VillageManager>()!._InviteAfter = 3;
        Stage.FindFirst<UIMainMenu>()!.TurnTo(UIMainMenu.Page.PROFILE);
        game.Tap(new Vector2(640, 40));
        Assert.That(hand.IsActive, Is.False);
        game.RunUntil(() => hand.IsActive, "the hand again");
        game.Run(4);
        // The page was turned to the jetty before, so the sign in the scene is in view again just
        // if the invitation has brought the camera back to it.
        Assert.That(
            Camera.Main!.WorldToScreen(Stage.Find("SignLands")!.Transform.Position).X,
            Is.InRange(100, 1180),
            "in view"
        );
    }

    /// <summary>
    /// One child swims at -8 without a pet and the other rides at -4. Both are spoken to where they
    /// are and fetched later.
    /// </summary>
    [TestCase(-8, false)]
    [TestCase(-4, true)]
    public void WhoPlaysIsSpokenToBeforeItIsFetched(float x, bool rides)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        game.Run(1);
        game.RunUntil(() => !Speech.pIsSpeaking, "the end of the hello");
        var village = Stage.FindFirst<VillageManager>()!;
        var child = VillageChild.pFigure!;
        child.SetMounted(rides);
        village.WalkTo(new Vector3(x, 0, 3));
        game.RunUntil(() => child.mSpline is null, "the child at its play");
        village._InviteAfter = 2;
        game.RunUntil(() => Speech.pIsSpeaking, "the first words");
        // One second into the words the child must still be within a unit of its place. The way
        // back to the square is awaited after that, so the order of the two is checked as well.
        game.Run(1);
        Assert.That(child.transform.Position.X, Is.EqualTo(x).Within(1), "it stays");
        game.RunUntil(() => Vector3.Distance(child.transform.Position, village._Square!.Position) < 1, "the way back");
    }

    [Test]
    public void AnInvitationCarriesNobodyAwayWhoMountsItsPet()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        var village = Stage.FindFirst<VillageManager>()!;
        var child = VillageChild.pFigure!;
        game.RunUntil(() => !Speech.pIsSpeaking, "the end of the hello");
        village.WalkTo(new Vector3(-8, 0, 3));
        game.RunUntil(() => child.mSpline is null, "the child in the sea");
        village._InviteAfter = 2;
        // The child stood still before, and no tap has been made since, so a new path can come
        // from the invitation alone.
        game.RunUntil(() => child.mSpline is not null, "the way back");
        child.SetMounted(true);
        game.Run(3);
        // Mounting has to end the path that had just begun. From -8 the child may drift less than
        // a unit in three seconds, while a walk that went on would take it past -7.
        Assert.That(child.transform.Position.X, Is.LessThan(-7));
    }

    [Test]
    public void GrownUpsHearOnceOfANewReport()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => Stage.FindFirst<CommonLevel>()!.pInitialized, "the village");
        var report = Stage.FindFirst<NewReport>()!;
        var news = Stage.FindFirst<UISomethingNew>()!;
        game.Run(1);
        Assert.That(news.pVisible, Is.False, "nothing is learned yet");
        // The stored value for this user and grade is set below anything a report could hold, so
        // there is news to tell though nothing has been learned.
        StoredSettings.Set($"ReportTold{UserInfo.pInstance!.UserID}{Grade.Preschool}", -1);
        game.Tap("SignParents");
        game.RunUntil(() => news.pVisible, "the news");
        game.Run(.5f);
        Shots.Save("village-news");
        Assert.That(news._Popup.pText, Does.Contain("Mia"));
        game.Run(4);
        // After the first news has gone, the report is asked to tell again, and what was stored
        // the first time has to keep it silent.
        report.Tell();
        game.Run(1);
        Assert.That(news.pVisible, Is.False, "it goes, and comes no more");
    }

    /// <summary>
    /// One long way through the states of the figure: it walks into the sea and swims, sails in the
    /// boat, steps onto the jetty, enters a door, sits out a game and returns. Each stage starts
    /// from where the one before left the figure.
    /// </summary>
    [Test]
    public void TheFigureSwimsRowsAndComesBackOutOfItsDoor()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => VillageChild.pFigure is { pState: AvatarState.IDLE }, "the child's figure");
        var child = VillageChild.pFigure!;

        child.MoveTo(new Vector3(-8, 0, 4));
        game.RunUntil(() => child.pSubState == AvatarSubState.SWIMMING, "the deep water");
        game.Run(1);
        // The sum is -0.77, and with the tolerance the figure may float between -0.87 and -0.67.
        Assert.That(child.transform.Position.Y, Is.EqualTo(-.32f - .45f).Within(.1f), "it floats");

        Stage.Find("Boat2")!.Send("OnActivate");
        // In this state the figure no longer moves by itself, which shows that the boat has taken
        // it over.
        game.RunUntil(() => child.pState == AvatarState.NONE, "the way to the boat");
        game.Run(2);
        // A notice pauses the avatar, and with it the trip.
        AvAvatar.pState = AvatarState.PAUSED;
        game.Run(1);
        // The state has to be put back by hand, as it was the test that changed it. The trip must
        // then go on with the child in its seat.
        AvAvatar.pState = AvatarState.NONE;
        game.Run(2);
        Assert.That(
            Vector3.Distance(child.transform.Position, Stage.Find("Boat2")!.Transform.Position),
            Is.LessThan(.5f),
            "it sits in the sailing boat"
        );
        game.RunUntil(() => child.pState != AvatarState.NONE, "the end of the trip");
        game.Run(1);
        Assert.That(child.pSubState, Is.EqualTo(AvatarSubState.NORMAL));
        Assert.That(child.OnGround(), "it stands on the jetty");

        game.Run(3);
        game.Tap("DoorAlphabet");
        // After 0.6 seconds the figure is still on its way to the door, so the page may not have
        // changed yet. The second tap skips that wait.
        game.Run(.6f);
        Assert.That(UIMainMenu._Screen, Is.EqualTo(UIMainMenu.Page.HOME), "the door waits for the figure");
        game.Tap("DoorAlphabet");
        game.Run(.6f);
        Assert.That(UIMainMenu._Screen, Is.EqualTo(UIMainMenu.Page.PROFILE), "but not for a second tap");
        game.RunUntil(() => Stage.FindFirst<UIFreePlay>() != null, "all games behind the door");
        ResourceManager.LoadLevel("AlphabetSoundBox");
        game.RunUntil(() => Stage.Scene.Name == "AlphabetSoundBox" && !ResourceManager.pLevelLoading, "one of them");
        // Either is enough: the avatar's object is switched off, or the figure is waiting.
        Assert.That(AvAvatar.pObject!.IsActive && !child.pIsWaiting, Is.False, "it isn't in the game");

        ResourceManager.LoadLevel("MainMenuZVQ");
        game.RunUntil(
            () => Stage.Scene.Name == "MainMenuZVQ" && VillageChild.pFigure is { pState: AvatarState.IDLE },
            "the way back"
        );
        // No place to start from was given, so the village itself has to remember the door the
        // child went in by. The figure noted at the start is used here again after two loads and
        // so has to outlive its scene.
        Assert.That(
            Vector3.Distance(child.transform.Position, Stage.Find("DoorSpotAlphabet")!.Transform.Position),
            Is.LessThan(.3f)
        );
    }

    /// <summary>Below the jetty there is no room for a swimmer, who would end up wedged between it and the boat.</summary>
    [Test]
    public void WhoSwimsBeyondTheJettyComesBack()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        var child = VillageChild.pFigure!;
        // The first goal lies in the water beyond the jetty and the second back on land, so the
        // jetty has to be passed on both ways.
        foreach (var goal in new Vector3[] { new(-10.2f, 0, .2f), new(2, 0, 2) })
        {
            child.MoveTo(goal);
            game.RunUntil(() => child.mSpline is null && child.pState == AvatarState.IDLE, "the end of the way");
            // The height is left out because a swimmer floats about 0.77 below the goal, which
            // alone would be more than the 0.5 allowed.
            Assert.That(Vector3.Distance(child.transform.Position with { Y = 0 }, goal), Is.LessThan(.5f));
        }
    }

    [Test]
    public void NobodyClimbsOntoAPetABallOrAFlower()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        var child = VillageChild.pFigure!;
        // The goals lie on and around the small things in the scene, so the paths lead up against
        // them.
        var goals = new Vector3[]
        {
            new(-4.5f, 0, 1.7f),
            new(5, 0, 5.1f),
            new(-4.2f, 0, 2.8f),
            new(-3.5f, 0, 3),
            new(-2, 0, 2.4f),
            new(1.2f, 0, 3),
            new(4, 0, 2),
        };
        foreach (var goal in goals)
        {
            child.MoveTo(goal);
            game.RunUntil(
                () =>
                {
                    // The height is checked all along the way, since a figure that climbed over
                    // something and came down again would look right at the end.
                    Assert.That(child.transform.Position.Y, Is.LessThan(.3f), $"on the way to {goal}");
                    return child.mSpline is null;
                },
                "the end of the way"
            );
        }
    }

    [Test]
    public void WhoLeavesTheBoatOnItsWayCanSwimAfterIt()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        var child = VillageChild.pFigure!;
        var boat = Stage.Find("Boat2")!;
        boat.Send("OnActivate");
        game.RunUntil(() => child.pState == AvatarState.NONE, "the way to the boat");
        game.Run(3);
        // The child is called off the boat during the trip, so the boat is then somewhere on its
        // course and not at its mooring.
        Stage.FindFirst<VillageManager>()!.WalkTo(new Vector3(-7, 0, 4));
        game.Run(2);
        boat.Send("OnActivate");
        var last = child.transform.Position;
        game.RunUntil(
            () =>
            {
                // Less than two units may lie between one check and the next, so a figure that was
                // simply set into the boat would be noticed.
                Assert.That(Vector3.Distance(child.transform.Position, last), Is.LessThan(2), "it doesn't leap there");
                last = child.transform.Position;
                return child.pState == AvatarState.NONE;
            },
            "the boat again"
        );
        game.Run(1);
        Assert.That(Vector3.Distance(child.transform.Position, boat.Transform.Position), Is.LessThan(.5f));
    }

    [TestCase("SpotBarn")]
    [TestCase("SpotMyHouse")]
    public void WhoComesHomeFindsEachSignWhereItWas(string door)
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        // The camera gets four seconds to come to rest, as the place of the sign noted next is the
        // measure for the whole test.
        game.Run(4);
        var sign = Finger.Place("BtnMap");
        AvAvatar.pStartLocation = door;
        ResourceManager.LoadLevel("MainMenuZVQ");
        game.RunUntil(() => !ResourceManager.pLevelLoading && VillageChild.pFigure != null, "the way back");
        // The sign is checked once a second and not just at the end, so that it may not even
        // wander off for a while and return.
        for (var second = 0; second < 8; second++)
        {
            game.Run(1);
            Assert.That(Vector2.Distance(Finger.Place("BtnMap"), sign), Is.LessThan(30), $"second {second}");
        }
        // The child came out of the door it was given but must end up at the usual starting place,
        // where the signs are laid out as before.
        Assert.That(
            Vector3.Distance(
                VillageChild.pFigure!.transform.Position,
                Stage.Find("PfMarker_Start")!.Transform.Position
            ),
            Is.LessThan(1)
        );
    }

    [Test]
    public void WhoComesHomeFromItsFirstLessonGoesToTheLighthouseThatIsAnnounced()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        AwaitFigure(game);
        game.RunUntil(() => UserProductMap.pIsReady && UserState.pIsReady, "the child's progress");
        game.Run(8);
        // The lesson is completed after the first visit has said its piece and before the reload,
        // so the lighthouse is new on the second visit.
        foreach (var played in UserProductMap.pProductMapData!.SubGroup![0].SubGroup![0].All())
            played.UserGameDetails = new UserGameDetail { Status = DEZidaz.Content.Status.Completed };
        AvAvatar.pStartLocation = "SpotLands";
        ResourceManager.LoadLevel("MainMenuZVQ");
        var lighthouse = Library.Load<SoundClip>("village-lighthouse")!;
        game.RunUntil(() => Speech.IsSaying(lighthouse), "the lighthouse");
        // Six seconds let the child walk and the camera follow, and then the child must be at
        // least 100 pixels from either side.
        game.Run(6);
        var place = Camera.Main!.WorldToScreen(VillageChild.pFigure!.transform.Position).AsVector2();
        Assert.That(new Rect(100, 0, 1080, Screen.Height).Contains(place), $"{place}");
    }

    [Test]
    public void WhoGoesElsewhereFromItsDoorStaysInSight()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        // The place is set after the game has started but before the figure is awaited, because
        // the figure takes it up when the village is ready.
        AvAvatar.pStartLocation = "SpotBarn";
        var child = AwaitFigure(game);
        game.Run(.5f);
        // The key is pressed half a second after the figure has come out, so the child leaves
        // sideways while the camera may still be busy with the door.
        child.Forward = Vector3.UnitX;
        Inputs.ReportKey(KeyCode.Up, true);
        game.Run(2);
        Inputs.ReportKey(KeyCode.Up, false);
        game.Run(2);
        var place = Camera.Main!.WorldToScreen(child.Position).AsVector2();
        Assert.That(new Rect(0, 0, Screen.Width, Screen.Height).Contains(place), $"{place}");
    }

    /// <summary>Returns true if a house, another object or a sign hides the head of an avatar at this place.</summary>
    private static bool IsHidden(Vector3 place)
    {
        var view = Camera.Main!;
        var eye = view.Transform.Position;
        var head = place + new Vector3(0, 1, 0);
        var seen = view.WorldToScreen(head).AsVector2();
        // The ray ends 0.4 before the head, so what touches the head itself does not count. At a
        // distance of 10, for example, it reaches 9.6. Triggers and village figures are passed
        // over, too.
        return PhysicsWorld
                .RayAll(new Ray(eye, head - eye), Vector3.Distance(eye, head) - .4f)
                .Exists(hit => !hit.Collider.IsTrigger && hit.Collider.Get<VillageFigure>() == null)
            || Stage
                .FindAll<UISign>()
                .Exists(sign =>
                    sign._House != null
                    && sign.Owner.IsActive
                    && Vector2.Distance(sign.Owner.Rect!.AnchoredPosition, seen) < sign.Owner.Rect.Size.X / 2
                );
    }

    /// <summary>Waits until the board with the pictures is in view, and returns its position on the screen.</summary>
    private static Vector2 AwaitBoard(HeadlessGame game)
    {
        AwaitFigure(game);
        Stage.FindFirst<VillageManager>()!.WalkTo(new Vector3(4, 0, 3));
        // The camera needs this time to follow the child to the board. Measured earlier, the
        // returned position would be out of date at once.
        game.Run(4);
        // Silence makes sure that a voice heard later in the test was started by the test's own
        // touches.
        game.RunUntil(() => !Speech.pIsSpeaking, "silence");
        return Finger.Place("BoardPicture");
    }

    /// <summary>
    /// Waits until the level is initialized and the child's figure stands idle, and returns its
    /// transform. The pattern also covers the time before there is a figure, as null doesn't match
    /// it. Tests call this before they move the figure, so that it isn't still busy with its
    /// arrival.
    /// </summary>
    private static Transform AwaitFigure(HeadlessGame game)
    {
        game.RunUntil(
            () => Stage.FindFirst<CommonLevel>()!.pInitialized && VillageChild.pFigure is { pState: AvatarState.IDLE },
            "the child's figure"
        );
        return VillageChild.pFigure!.transform;
    }
}
