/*
 * Plays the house scene with simulated fingers in a headless game, and checks what stands on the
 * stage, what the bag holds and what the server reports. Begin creates a folder for each test and
 * starts a game in it, with the tutorial marked as seen; BeginAsNewChild throws that game away and
 * starts without the mark. Time passes only when a test lets it, through Run, RunUntil or single
 * ticks, so most steps are followed by a wait. PullThePlug restarts on the same folder, so
 * whatever is found afterwards must have been saved. Belongings is the common check that nothing
 * was lost or duplicated.
 */
namespace Zidaz.Tests;

using System.Numerics;
using DEZidaz;
using DEZidaz.Currency;
using DEZidaz.Item;
using DEZidaz.Pet;
using DEZidaz.Room;
using DEZidaz.Store;
using ItemState = Dollhouse.ItemState;

/// <summary>Tests of the house scene against a real home server.</summary>
public class DollhouseTests
{
    /// <summary>
    /// Start overwrites this field, so a test that starts another game has to dispose of the
    /// current one first.
    /// </summary>
    private HeadlessGame mGame = null!;
    /// <summary>
    /// Holds everything that outlasts a restart. Keeping the path is what lets a second game find
    /// what the first one saved.
    /// </summary>
    private string mFolder = null!;

    /// <summary>
    /// Looked up afresh at each use, because a restart or a change of level builds a new house and
    /// the old reference would be stale.
    /// </summary>
    private static DollhouseManager House => Stage.Find("House")!.Get<DollhouseManager>()!;

    [SetUp]
    public void Begin()
    {
        mFolder = Directory.CreateTempSubdirectory("house").FullName;
        Start();
    }

    [TearDown]
    public void End() => mGame.Dispose();

    private void Start(bool isNew = false)
    {
        mGame = HeadlessGame.Start("Dollhouse", mFolder);
        mGame.RunUntil(() => UserState.pIsReady, "what the child has seen before");
        // Has to wait for the user state, which it changes, and has to come before the wait for
        // the house, so that the tutorial finds itself already seen.
        if (!isNew)
            UserState.AddTutorial("DollhouseTutorial");
        mGame.RunUntil(() => House.Get<ObjectStatus>()!.pIsReady, "the house");
    }

    // Lists all rooms and items that the child owns, as the server reports them. Changes only if one is lost or duplicated.
    private string Belongings()
    {
        (UserItemPositionList? rooms, CommonInventoryData? bag) = (null, null);
        // The first function sends the request, the second takes the answer. A reply of another
        // type, or null, leaves the variable as it was, so the wait below goes on instead of
        // taking it for an empty list.
        OwnershipCalls.Run(
            reply =>
            {
                UserItemPositionService.Get(UserInfo.pInstance!.UserID!, DollhouseManager.RoomID, reply, null);
                return true;
            },
            (_, _, _, reply, _) => rooms = reply as UserItemPositionList ?? rooms
        );
        OwnershipCalls.Run(
            reply =>
            {
                CommonInventoryService.GetCommonInventoryData(1, reply, null);
                return true;
            },
            (_, _, _, reply, _) => bag = reply as CommonInventoryData ?? bag
        );
        mGame.RunUntil(() => rooms != null && bag != null, "the server's word");
        // A placed item counts once, a row in the bag as often as its quantity says. Moving
        // something between room and bag therefore leaves the total unchanged. Only the numbers
        // 3301 to 3399 and 3501 to 3799 are counted.
        var all = rooms!
            .UserItemPosition!.Select(place => place.Item!.ItemID)
            .Concat(bag!.Item!.SelectMany(row => Enumerable.Repeat(row.Item!.ItemID, row.Quantity)))
            .Where(item => item is > 3300 and < 3400 or > 3500 and < 3800);
        // Sorted by number, so that two lists can be compared as text whatever order the server
        // uses. One 3309 and two 3701 give "3309x1 3701x2".
        return string.Join(
            ' ',
            all.CountBy(item => item).OrderBy(count => count.Key).Select(count => $"{count.Key}x{count.Value}")
        );
    }

    private void TapOn(Vector3 place)
    {
        // Depends on the current view: the same place in the house lies elsewhere on the screen
        // once the camera has moved.
        var point = House._Camera.WorldToScreen(place);
        mGame.Tap(new Vector2(point.X, point.Y));
    }

    /// <summary>
    /// Counts across all floors. The house starts with two rooms, so tests that add one wait for
    /// three.
    /// </summary>
    private static int Rooms => House.pRoomDict.Values.Sum(floor => floor.Count);

    private void EnterRoom(string name)
    {
        // The room's origin lies on its floor. The offset aims at a point two units higher and two
        // units further forward.
        var room = Stage.Find(name)!.Transform.Position + new Vector3(0, 2, 2);
        TapOn(room);
        TapOn(room);
        // Any zoomed room satisfies this, since the name only labels the wait. Call it from the
        // view of the whole house, or it returns at once with the wrong room.
        mGame.RunUntil(() => DollhouseManager.pZoomedRoom != null, name);
        // Lets the camera come to rest. Positions of later taps are calculated from it.
        mGame.Run(2);
    }

    [Test]
    public void AShopThatCantBeBroughtKeepsNobodyInTheRoom()
    {
        mGame.Run(3);
        EnterRoom("house-bedroom");
        var builder = Stage.FindFirst<UIRoomBuilder>()!;
        // A key that leads to no shop makes the loading fail.
        builder._StoreKey = "Nowhere";
        // Clicks through the event receiver rather than by a tap, so the tray with the button
        // doesn't have to be opened first.
        builder.pEventReceiver.TriggerOnClick(builder._StoreBtn!, null);
        mGame.Run(1);
        mGame.Tap("BtnOut");
        mGame.RunUntil(() => !House.pIsCameraZoomed, "the way out of the room");
    }

    [Test]
    public void AMessageKeepsTheRoomsBehindItClosed()
    {
        mGame.Run(3);
        // Keeps the point on the screen, not the button, so that the later taps hit the same spot
        // when the message is gone and a room lies there.
        var button = Finger.Place(GameUtilities.Tell("Hello")!._BtnOK!.Owner);
        mGame.Run(1);
        TapOn(new Vector3(-7, 2, 2));
        mGame.Run(1);
        Assert.That(DollhouseManager.pZoomedRoom, Is.Null, "beside the button");
        mGame.Tap(button);
        // The first tap closes the message. The second follows at once and must not reach the room
        // behind it, while the one a second later must.
        mGame.Tap(button);
        mGame.Run(1);
        Assert.That(DollhouseManager.pZoomedRoom, Is.Null, "an eager finger's second tap");
        mGame.Tap(button);
        mGame.RunUntil(() => DollhouseManager.pZoomedRoom != null, "the room");
    }

    /// <summary>
    /// Each case gives the item's name in the tray, the target in the kitchen and the name of the
    /// object that appears. The cactus replaces a piece of furniture, the lamp goes to a free
    /// marker.
    /// </summary>
    [TestCase("A cactus", "stool", "cactus")]
    [TestCase("A ceiling lamp", "Ceiling/Spot", "ceiling-lamp")]
    public void ANewChildIsShownRound(string chosen, string place, string placed)
    {
        BeginAsNewChild();
        var guide = House._TutorialManager!;
        // Taps on the kitchen, which has to stay shut because the tutorial first wants the
        // bedroom.
        TapOn(new Vector3(7, 2, 2));
        TapOn(new Vector3(7, 2, 2));
        mGame.Run(1);
        Assert.That(DollhouseManager.pZoomedRoom, Is.Null, "only one room is open");
        EnterRoom("house-bedroom");
        mGame.Tap("wardrobe");
        mGame.Run(1);
        Assert.That(guide.GetStepName(), Is.EqualTo("pull"));
        // Dragging must also work with the other hand's thumb on the screen.
        Finger.Press(new Vector2(60, 300), 1);
        mGame.Run(1);
        // Screen height grows upwards, so this pulls the view up and brings the room below, the
        // kitchen, into sight.
        mGame.Drag(new Vector2(640, 150), new Vector2(640, 560), .2f);
        mGame.RunUntil(() => guide.GetStepName() == "open", "the kitchen");
        mGame.Run(1);
        mGame.Tap("BtnOpen");
        mGame.RunUntil(() => guide.GetStepName() == "choose", "the box");
        mGame.Run(1);
        mGame.Tap($"Tray/Panel/Things/Viewport/Content/{chosen}");
        mGame.Run(1);
        mGame.Tap($"house-kitchen/{place}");
        Assert.That(Speech.IsSaying(Library.Load<SoundClip>("house-done")), "the praise");
        // The variable is never reassigned, so the comparison with null becomes true when the
        // tutorial's object has been destroyed.
        mGame.RunUntil(() => guide == null && !DollhouseTutorialManager.pIsTutorialPlaying, "the end");
        mGame.Run(3);
        Assert.That(House.pIsCameraZoomed, Is.False);
        Assert.That(Stage.Find($"house-kitchen/{placed}") != null);
    }

    [Test]
    public void WhoHasSeenEnoughLeavesTheGuideAtOnce()
    {
        BeginAsNewChild();
        EnterRoom("house-bedroom");
        // The point is remembered so that all three taps land on the same spot, even after the
        // button has gone.
        var exit = Finger.Place("BtnOut");
        mGame.Tap(exit);
        mGame.Tap(exit);
        mGame.Run(.5f);
        mGame.Tap(exit);
        mGame.Run(2);
        Assert.That((House.pIsCameraZoomed, DollhouseTutorialManager.pIsTutorialPlaying), Is.EqualTo((false, false)));
        // The tutorial had kept the kitchen shut. Entering it and choosing something shows that no
        // restriction is left over.
        EnterRoom("house-kitchen");
        Choose("A cactus");
    }

    [Test]
    public void WhoPlaysOnInItsRoomStaysThereWhenTheGuideEnds()
    {
        BeginAsNewChild();
        EnterRoom("house-bedroom");
        // Lets the whole patience of the tutorial run out without a tap, after which it must end
        // by itself.
        mGame.Run(House._TutorialManager!._Patience);
        Assert.That(DollhouseTutorialManager.pIsTutorialPlaying, Is.False);
        Assert.That(DollhouseManager.pZoomedRoom?.Name, Is.EqualTo("house-bedroom"));
        Choose("A cactus");
    }

    [Test]
    public void AGuideThatWasCutOffIsThereAgainOnTheNextVisit()
    {
        BeginAsNewChild();
        foreach (var isFirstVisit in new[] { true, false })
        {
            EnterRoom("house-bedroom");
            mGame.Tap("house-bedroom/wardrobe");
            mGame.Run(1.5f);
            // Holds on both visits: a single tap has to leave the wardrobe open, although it was
            // already opened before the restart.
            Assert.That(Stage.Find("house-bedroom/wardrobe")!.Get<Animator>()!.GetBool("On"), "the tap opens it");
            // The restart must pass isNew, or Start would mark the tutorial as seen and it
            // couldn't come back. The second pass ends without a restart.
            if (isFirstVisit)
                PullThePlug(isNew: true);
            Assert.That(DollhouseTutorialManager.pIsTutorialPlaying);
        }
    }

    /// <summary>Starts the house for a new child, and waits until the guide has explained the first step.</summary>
    private void BeginAsNewChild()
    {
        // The game from Begin already has the tutorial marked as seen, so its data has to go. It
        // is disposed of first, because it works in the folder that is deleted next.
        mGame.Dispose();
        Directory.Delete(mFolder, true);
        Start(isNew: true);
        mGame.RunUntil(() => House._TutorialManager!.GetStepName() == "enter", "the first thing to do");
        mGame.Run(1);
    }

    /// <summary>
    /// Takes the name shown in the tray, such as "A cactus", whereas the placed object is called
    /// "cactus". Afterwards the item is chosen and waits for a tap on its place.
    /// </summary>
    private void Choose(string thing)
    {
        mGame.Tap("BtnOpen");
        mGame.Run(1);
        mGame.Tap($"Tray/Panel/Things/Viewport/Content/{thing}");
        mGame.Run(1);
    }

    // Simulates a power cut: the game ends without any clean-up and starts again.
    private void PullThePlug(bool isNew = false)
    {
        StoredSettings.Save();
        Stage.Reset();
        mGame.Dispose();
        // Uses the same folder as before. Objects that a test looked up earlier belong to the old
        // stage and have to be found again.
        Start(isNew);
        mGame.Run(3);
    }

    [Test]
    public void WhatTheChildHasDoneIsThereAfterAKill()
    {
        mGame.Run(3);
        var before = Belongings();
        EnterRoom("house-bedroom");
        Choose("A cactus");
        // The cactus takes the place of the bed, which moves into the box. The tap on the wardrobe
        // below comes after the placing, so it opens the doors.
        mGame.Tap("house-bedroom/cosy-bed");
        mGame.Run(1);
        mGame.Tap("house-bedroom/wardrobe");
        mGame.Run(1.5f);
        PullThePlug();
        var cactus = Stage.Find("house-bedroom/cactus");
        var wardrobe = Stage.Find("house-bedroom/wardrobe")!;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(cactus != null);
            Assert.That(Stage.Find("house-bedroom/cosy-bed") == null);
            // The bed is 3701 and now lies in the box. The cactus is 3309 and has left it.
            Assert.That(CommonInventoryData.pInstance!.GetQuantity(3701), Is.EqualTo(1));
            Assert.That(CommonInventoryData.pInstance.GetQuantity(3309), Is.EqualTo(0));
            Assert.That(wardrobe.Get<Animator>()!.GetBool("On"), "it was left open");
            Assert.That(Belongings(), Is.EqualTo(before));
        }

        // The same right after a change, and during one that the server never receives.
        EnterRoom("house-bedroom");
        Choose("A cozy bed");
        mGame.Tap("house-bedroom/cactus");
        // A tenth of a second is all the exchange gets before the game is cut off.
        mGame.Run(.1f);
        PullThePlug();
        Assert.That(Stage.Find("house-bedroom/cosy-bed") != null);
        Assert.That(Belongings(), Is.EqualTo(before));
        EnterRoom("house-bedroom");
        Choose("A vase");
        // The vase replaces the wardrobe while no server answers. After the server's return, eight
        // seconds are left for the change to be sent again, and the restart shows whether it
        // arrived.
        mGame.StopServer();
        mGame.Tap("house-bedroom/wardrobe");
        mGame.Run(2);
        mGame.RestartServer();
        mGame.Run(8);
        PullThePlug();
        Assert.That(Belongings(), Is.EqualTo(before));
        Assert.That(Stage.Find("house-bedroom/vase") != null);
    }

    [Test]
    public void AVaseStandsOnTheTableAndGoesWithIt()
    {
        mGame.Run(3);
        var before = Belongings();
        EnterRoom("house-kitchen");
        Choose("A vase");
        // The vase fits on top of the table, so this tap places it there and the table stays.
        mGame.Tap("house-kitchen/dining-table");
        mGame.Run(1.5f);
        PullThePlug();
        EnterRoom("house-kitchen");
        var way = FromTableToVase();
        // The height difference shows that the vase came back on the table top and not on the
        // floor.
        Assert.That(way.Y, Is.GreaterThan(.9f));

        // The table swaps places with the fridge, by a drag that is long enough to move the view to the next room.
        var table = Stage.Find("house-kitchen/dining-table")!;
        var former = table.Transform.Position;
        mGame.Drag(Finger.Place(table), Finger.Place(Stage.Find("house-kitchen/fridge")!), 1);
        mGame.Run(1.5f);
        Assert.That(Vector3.Distance(table.Transform.Position, former), Is.GreaterThan(1));
        // The same offset from table to vase as before the drag proves that the vase travelled
        // along.
        Assert.That(Vector3.Distance(FromTableToVase(), way), Is.LessThan(.01f));

        Choose("A cactus");
        mGame.Tap("house-kitchen/dining-table");
        mGame.Run(1);
        Choose("A toy chest");
        // The tap is on the vase, but the chest can't stand on a table, so the table beneath has
        // to make way.
        mGame.Tap("house-kitchen/vase");
        mGame.Run(1.5f);
        PullThePlug();
        Assert.That(CommonInventoryData.pInstance!.GetQuantity(3704), Is.EqualTo(1), "the table is in the box");
        // With the table gone, vase and cactus must have come down to the floor at height 0. If
        // one were missing, the null would fail the check as well.
        foreach (var small in new[] { "vase", "cactus" })
            Assert.That(Stage.Find($"house-kitchen/{small}")?.Transform.LocalPosition.Y, Is.Zero.Within(.01), small);
        Assert.That(Belongings(), Is.EqualTo(before));

        static Vector3 FromTableToVase() =>
            Stage.Find("house-kitchen/vase")!.Transform.Position
            - Stage.Find("house-kitchen/dining-table")!.Transform.Position;
    }

    /// <summary>
    /// The case decides whether the child returns while the server is still away or after it has
    /// caught up.
    /// </summary>
    [TestCase(false)]
    [TestCase(true)]
    public void WhatChangesDuringASaveIsKeptByWhoLeavesTheHouse(bool comesBackAtOnce)
    {
        mGame.Run(3);
        EnterRoom("house-bedroom");
        mGame.StopServer();
        // The first change starts a save that can't finish. The cactus is placed while that save
        // is still pending, so it isn't part of it and has to be saved separately.
        mGame.Drag(Finger.Place("house-bedroom/cosy-bed"), Finger.Place("house-bedroom/wardrobe"), .5f);
        mGame.Run(1);
        Choose("A cactus");
        mGame.Tap("house-bedroom/wardrobe");
        mGame.Run(1);
        // Leaving removes the house while changes are still waiting to be sent, so they must
        // survive the scene.
        Go("MainMenuZVQ");
        if (comesBackAtOnce)
            Go("Dollhouse");
        mGame.RestartServer();
        mGame.Run(8);
        if (!comesBackAtOnce)
            Go("Dollhouse");
        mGame.RunUntil(() => Stage.Find("house-bedroom/cactus") != null, "the new thing, in its room");
        Assert.That(Stage.Find("house-bedroom/wardrobe") == null, "it lies in the box");
    }

    [Test]
    public void DoorsAreAsTheChildLeftThemWhenItComesBack()
    {
        mGame.Run(3);
        // The second pass builds on the first: the wardrobe starts closed, one tap opens it, and
        // after the return another tap closes it. Both states have to survive the change of level.
        foreach (var isOpen in new[] { true, false })
        {
            EnterRoom("house-bedroom");
            mGame.Tap("house-bedroom/wardrobe");
            mGame.Run(1);
            Go("MainMenuZVQ");
            Go("Dollhouse");
            mGame.RunUntil(() => House.Get<ObjectStatus>()!.pIsReady, "the house");
            mGame.Run(3);
            Assert.That(Stage.Find("house-bedroom/wardrobe")!.Get<Animator>()!.GetBool("On"), Is.EqualTo(isOpen));
        }
    }

    /// <summary>By day, the avatar casts no shadow while the child looks into another room.</summary>
    [Test]
    public void TheFigureHasItsShadowAgainOutdoors()
    {
        var body = AvAvatar.pObject!.GetAllBelow<Renderer>().Find(part => part is not FlatRenderer)!;
        // Puts the figure into the state that it has while the child looks into another room. The
        // same renderer is checked after the change of level.
        body.CastsShadow = false;
        Go("MainMenuZVQ");
        Assert.That(body.CastsShadow);
    }

    [Test]
    public void AWardrobeStaysOpenUntilItIsTappedAgain()
    {
        mGame.Run(3);
        EnterRoom("house-bedroom");
        var wardrobe = Stage.Find("house-bedroom/wardrobe")!;
        var doors = wardrobe.Get<Animator>()!;
        mGame.Tap(Finger.Place(wardrobe));
        // Two quick taps must count as one. Otherwise the second would close the doors again.
        mGame.Tap(Finger.Place(wardrobe));
        mGame.Run(1);
        Assert.That(doors.GetState().Name, Is.EqualTo("TurnOn"), "after a double tap");
        var room = wardrobe.GetAbove<DollhouseRoom>()!;
        // Leaves the wardrobe as the only candidate, so the random choice below is certain to hit
        // it.
        room._AnimatableObjectList.RemoveAll(thing => thing.Owner != wardrobe);
        // Must do nothing here, because the animation is skipped for an object that is switched
        // on.
        room.PlayHighlightAnimOnRandomObject();
        mGame.Run(.3f);
        Assert.That(doors.GetState().Name, Is.EqualTo("TurnOn"), "while the child hesitates");
        mGame.Tap(Finger.Place(wardrobe));
        mGame.Run(1);
        Assert.That(doors.GetBool("On"), Is.False);
    }

    [Test]
    public void AThingIsKnownAHairBesideItsPlace()
    {
        var states = DHStateManager.pInstance!;
        states.SetItemState("room", new ItemState { _Position = "(10.0, 0.0, -1.4)", _State = 1 });
        // The position differs by 0.1, yet it has to count as the same object. Its state 0 then
        // replaces the 1. If it were taken for a second object, the first entry with its state
        // would remain in the record.
        states.SetItemState("room", new ItemState { _Position = "(10.1, 0.0, -1.4)", _State = 0 });
        PairData? record = null;
        // The record is read on the next line without a wait, so the callback has to be called
        // during Load.
        PairDataConfig.pInstance!.Load("Dollhouse", (pair, _) => record = pair, null);
        Assert.That(record!.GetValue("room"), Does.Not.Contain("_State"));
    }

    private void Go(string level)
    {
        ResourceManager.LoadLevel(level);
        // The scene's name alone isn't enough, since loading may still be going on when it
        // changes.
        mGame.RunUntil(() => Stage.Scene.Name == level && !ResourceManager.pLevelLoading, level);
    }

    /// <summary>
    /// Puts an item into the bag without buying it, and gives the save two seconds to reach the
    /// server.
    /// </summary>
    private void Own(int item)
    {
        CommonInventoryData.pInstance!.AddItem(item);
        CommonInventoryData.pInstance.Save();
        mGame.Run(2);
    }

    /// <summary>
    /// Each case gives the shelf in the shop, the name shown there and the item's number. The room
    /// differs from the others in what follows the purchase.
    /// </summary>
    [TestCase("Furniture", "A chair", 3303)]
    [TestCase("Wallpaper", "Star wallpaper", 3741)]
    [TestCase("Rooms", "A pets' room", 3504)]
    public void WhatIsBoughtForARoomIsSeenAtOnce(string shelf, string thing, int item)
    {
        Money.AddMoney(300, true);
        mGame.Run(3);
        EnterRoom("house-kitchen");
        mGame.Tap("BtnOpen");
        mGame.Run(1);
        // The child may already own one, so the wait below looks for an increase and not for a
        // fixed number.
        var held = CommonInventoryData.pInstance!.GetQuantity(item);
        mGame.Tap("BtnShop");
        mGame.RunUntil(() => Stage.FindFirst<UIStore>() is { pSelectedCategory: not null }, "the shop");
        mGame.Run(1);
        // Goes straight to the shelf instead of tapping through the shop's menus.
        Stage.FindFirst<UIStore>()!.LoadStore("House", shelf);
        mGame.Run(2);
        mGame.Tap(thing);
        mGame.Run(1);
        mGame.Tap("BtnBuy");
        mGame.RunUntil(() => CommonInventoryData.pInstance?.GetQuantity(item) > held, "the thing in the bag");
        mGame.Run(1);
        mGame.Tap("BtnOk");
        mGame.Run(1);
        mGame.Tap("BtnBack");
        mGame.Run(2);
        // A room has to be given a place in the house, so free slots must appear. The other items
        // must lie in the tray without a drawer being tapped.
        if (shelf == "Rooms")
            Assert.That(House.pRoomSlots, Is.Not.Empty, "places for the room");
        else
            Assert.That(Stage.Find($"Tray/Panel/Things/Viewport/Content/{thing}") != null, "the open drawer");
    }

    [Test]
    public void ARoomInTheBagIsAddedInsteadOfBoughtAgain()
    {
        const int PetsRoom = 3504;
        Money.AddMoney(300, true);
        mGame.Run(3);
        // The room is in the bag before any shop opens. The large shop must refuse to sell it
        // again, and the house's own shop must offer it for placing.
        Own(PetsRoom);
        EnterRoom("house-kitchen");
        mGame.Tap("BtnOpen");
        mGame.Run(1);
        mGame.Tap("BtnShop");
        mGame.RunUntil(() => Stage.FindFirst<UIStore>() is { pSelectedCategory: not null }, "Bruno's shop");
        mGame.Run(1);
        Stage.FindFirst<UIStore>()!.LoadStore("House", "Rooms");
        mGame.Run(2);
        mGame.Tap("A pets' room");
        mGame.Run(1);
        mGame.Tap("BtnBuy");
        Assert.That(Speech.IsSaying(Library.Load<SoundClip>("shop-owned")));
        mGame.Tap("BtnBack");
        mGame.Run(2);
        // The child may or may not be back inside the kitchen at this point, and the button for
        // adding a room belongs to the view of the whole house.
        if (House.pIsCameraZoomed)
            mGame.Tap("BtnOut");
        mGame.Run(2);
        mGame.Tap("BtnAddRoom");
        mGame.RunUntil(() => Stage.Find("A pets' room") != null, "the house's own shop");
        mGame.Run(2);
        mGame.Tap("A pets' room");
        mGame.Run(1);
        mGame.Tap("BtnBuy");
        mGame.RunUntil(() => House.pRoomSlots.Count > 0, "places for the room");
        // Still one room and all 300 coins: nothing was paid, and the room stays in the bag until
        // a place is chosen.
        Assert.That((CommonInventoryData.pInstance!.GetQuantity(PetsRoom), Money.pGameCurrency), Is.EqualTo((1, 300)));
    }

    [Test]
    public void FurnitureMakesWayOrStaysInTheBox()
    {
        const int Sofa = 3702;
        mGame.Run(3);
        Own(Sofa);
        Own(3703);
        EnterRoom("house-bedroom");
        Choose("A sofa");
        // This marker lies between bed and wardrobe, where the sofa doesn't fit.
        mGame.Tap("house-bedroom/Floor2/Spot");
        mGame.Run(1);
        Assert.That(
            Speech.IsSaying(Library.Load<SoundClip>("house-too-big")),
            "there is no room beside bed and wardrobe"
        );
        Assert.That(CommonInventoryData.pInstance!.GetQuantity(Sofa), Is.EqualTo(1));

        mGame.Run(3);
        // Taps the sofa without opening the tray first, so this also shows that the tray is still
        // open after the refusal.
        mGame.Tap("Tray/Panel/Things/Viewport/Content/A sofa");
        mGame.Run(1);
        mGame.Tap("house-bedroom/wardrobe");
        mGame.Run(2);
        Assert.That(CommonInventoryData.pInstance.GetQuantity(Sofa), Is.Zero, "it has left the box");
        Choose("A round chair");
        // The round chair, whose object is called stool, is small enough for the same marker once
        // the others move aside.
        mGame.Tap("house-bedroom/Floor2/Spot");
        mGame.Run(2);
        PullThePlug();
        var row = new[] { "cosy-bed", "stool", "sofa" }
            .Select(name => Stage.Find("house-bedroom/" + name)!.Get<BoxCollider>()!.WorldBox)
            .OrderBy(box => box.Center.X)
            .ToArray();
        // Neighbours from left to right may overlap by less than 0.13. If one box ends at 2.00,
        // the next has to begin beyond 1.87.
        for (var i = 1; i < row.Length; i++)
            Assert.That(row[i].Min.X, Is.GreaterThan(row[i - 1].Max.X - .13f));

        // A fast swipe picks up the stool even if the finger has already left it, and drops it into the tray.
        EnterRoom("house-bedroom");
        // Twenty times faster than a drag of one second, so the finger is off the stool almost at
        // once. The target at the lower edge is the tray, which takes the stool back.
        mGame.Drag(Finger.Place(Stage.Find("house-bedroom/stool")!), new Vector2(640, 60), .05f);
        mGame.Run(1);
        Assert.That(Stage.Find("house-bedroom/stool") == null);
        Assert.That(DollhouseManager.pZoomedRoom!.Name, Does.Contain("bedroom"), "the view stays");
    }

    [Test]
    public void ARoomOffersOnlyWhatHasAPlaceThere()
    {
        mGame.Run(3);
        Own(3503);
        // Adds the room directly to a free place on the left, without the shop.
        House.AddSelectedRoom(new Vector3(-7, 0, 0), 3503);
        mGame.RunUntil(() => Rooms == 3, "the garden room");
        mGame.Run(4);
        EnterRoom("house-garden-room");
        mGame.Tap("BtnOpen");
        mGame.Run(1);
        Assert.That(Stage.Find("Tray/Panel/Things/Viewport/Content/A cactus") != null);
        Assert.That(Stage.Find("Tray/Panel/Things/Viewport/Content/A picture") == null, "nothing hangs on its windows");
        // The drop lies high up, beyond the reach of every lit place, so the spoken hint must come
        // instead of a placement.
        mGame.Drag(Finger.Place("Tray/Panel/Things/Viewport/Content/A cactus"), new Vector2(640, 700), .5f);
        Assert.That(Speech.IsSaying(Library.Load<SoundClip>("house-place")), "it has no place in the air");
    }

    [Test]
    public void AWideThingStandsWhereItWasPut()
    {
        mGame.Run(3);
        EnterRoom("house-bedroom");
        var right = Finger.Place(Stage.Find("house-bedroom/wardrobe")!);
        // Both points are taken before anything moves. The wardrobe goes to the middle first, then
        // the bed to the wardrobe's former place, so the bed must end up on the right.
        var middle = (Finger.Place(Stage.Find("house-bedroom/cosy-bed")!) + right) / 2;
        mGame.Drag(right, middle, .5f);
        mGame.Run(1);
        mGame.Drag(Finger.Place(Stage.Find("house-bedroom/cosy-bed")!), right, .5f);
        mGame.Run(1);
        Assert.That(
            Finger.Place(Stage.Find("house-bedroom/cosy-bed")!).X,
            Is.GreaterThan(Finger.Place(Stage.Find("house-bedroom/wardrobe")!).X)
        );
    }

    [Test]
    public void WhoTremblesOrTouchesTheRoomWithBothHandsChangesNothing()
    {
        mGame.Run(3);
        EnterRoom("house-bedroom");
        var bed = Stage.Find("house-bedroom/cosy-bed")!.Transform;
        var (place, view) = (bed.Position, House._Camera.Transform.Position);
        // Takes hold of the bed well beside its centre, so a piece that jumped to the finger would
        // be noticed.
        var foot = Finger.Place(bed.Owner) + new Vector2(150, 0);
        Finger.Press(foot);
        // The movement is long enough to pick the bed up, which the check confirms. Going back to
        // the start must then put it down exactly where it was.
        Finger.Move(foot + new Vector2(0, 45));
        Assert.That(Stage.FindFirst<UIRoomBuilder>()!.pIsCarrying);
        Finger.Move(foot);
        Finger.Lift();
        mGame.Run(1);
        Assert.That(bed.Position, Is.EqualTo(place));

        Finger.Press(new Vector2(640, 600));
        Finger.Move(new Vector2(640, 500), 40);
        // A second finger joins while the first is pulling the view, moves on its own and leaves.
        // After both are lifted, the camera has to be back where it started.
        Finger.Press(new Vector2(900, 600), 1);
        Finger.Move(new Vector2(1000, 600), 20, 1);
        Finger.Lift(1);
        Finger.Move(new Vector2(640, 480), 20);
        Finger.Lift();
        mGame.Run(1);
        Assert.That(Vector3.Distance(House._Camera.Transform.Position, view), Is.LessThan(.01f));
    }

    [Test]
    public void WhoHasChosenAThingCanStillMoveFurniture()
    {
        mGame.Run(3);
        EnterRoom("house-bedroom");
        Choose("A cactus");
        var bed = Stage.Find("house-bedroom/cosy-bed")!;
        var former = bed.Transform.Position;
        // Starts on the bed while the cactus is chosen. This must count as dragging the bed, not
        // as a tap that places the cactus.
        mGame.Drag(Finger.Place(bed), Finger.Place("house-bedroom/wardrobe"), .5f);
        mGame.Run(1);
        Assert.That(Vector3.Distance(bed.Transform.Position, former), Is.GreaterThan(1));
        Choose("A cactus");
        var place = Finger.Place("house-bedroom/wardrobe");
        // A short, quick slip on the wardrobe has to count as a tap.
        mGame.Drag(place, place + new Vector2(0, 40), .1f);
        mGame.Run(1);
        Assert.That(Stage.Find("house-bedroom/cactus") != null, "a tap that slips a little still puts it there");
    }

    [Test]
    public void AnOpenChestThatMakesWayStaysOpen()
    {
        mGame.Run(3);
        // A second bed, since the first one already stands in the room.
        Own(3701);
        EnterRoom("house-bedroom");
        Choose("A toy chest");
        mGame.Tap("house-bedroom/wardrobe");
        mGame.Run(2);
        mGame.Tap("house-bedroom/toy-chest");
        var former = Stage.Find("house-bedroom/toy-chest")!.Transform.Position;
        Choose("A cozy bed");
        // The bed needs space and pushes the open chest aside. Saved states are tied to a
        // position, so the state has to move along with the chest.
        mGame.Tap("house-bedroom/Floor2/Spot");
        mGame.Run(2);
        PullThePlug();
        var chest = Stage.Find("house-bedroom/toy-chest")!;
        // Without this check the test could pass although the chest never moved.
        Assert.That(Vector3.Distance(chest.Transform.Position, former), Is.GreaterThan(.2f), "the bed has moved it");
        Assert.That(chest.Get<Animator>()!.GetBool("On"));
    }

    [TestCase("Floor2/Spot")]
    [TestCase("wardrobe")]
    public void TheFigureKeepsNoTapFromWhatIsLitBehindIt(string lit)
    {
        mGame.Run(3);
        EnterRoom("house-bedroom");
        Choose("A cactus");
        var target = Stage.Find("house-bedroom/" + lit)!;
        // Puts the figure on the bedroom floor, at height 4, one unit in front of the target.
        AvAvatar.position = target.Transform.Position with { Y = 4, Z = target.Transform.Position.Z + 1 };
        var hits = new List<PointerHit>();
        Pointers.HitAll(Finger.Place(target), hits);
        // Makes sure that the figure really is the first thing hit. Otherwise the tap below would
        // prove nothing.
        Assert.That(hits[0].Object.IsBelow(AvAvatar.pObject!), "it stands before it");
        mGame.Tap(Finger.Place(target));
        mGame.Run(1);
        Assert.That(Stage.Find("house-bedroom/cactus") != null);
    }

    /// <summary>
    /// Needs enough coins, so callers add 300 first. It ends with the new room on the left and the
    /// house at three rooms, provided that it began with two.
    /// </summary>
    private void BuyRoom()
    {
        mGame.Tap("BtnAddRoom");
        mGame.RunUntil(() => Stage.Find("A pets' room") != null, "the shelf");
        mGame.Run(2);
        mGame.Tap("A pets' room");
        mGame.Run(1);
        mGame.Tap("BtnBuy");
        // The purchase counts when the room is in the bag, not when the button is tapped.
        mGame.RunUntil(() => CommonInventoryData.pInstance?.GetQuantity(3504) == 1, "the room in the bag");
        mGame.Run(1);
        mGame.Tap("BtnOk");
        mGame.RunUntil(() => Stage.Find("house-slot-add") != null, "free places");
        mGame.Run(2);
        TapOn(new Vector3(-7, 2, 2));
        mGame.RunUntil(() => Rooms == 3, "the new room");
        mGame.Run(4);
    }

    [Test]
    public void AChildThatCanPayIsShownHowToBuild()
    {
        mGame.Run(2);
        Assert.That(AddRoomTutorialManager.pIsTutorialPlaying, Is.False, "without coins there is nothing to learn");
        Money.AddMoney(300, true);
        mGame.Run(2);
        // Both visits start with the coins already saved. The tutorial for building has to wait
        // for the second one.
        for (var visit = 1; visit <= 2; visit++)
        {
            mGame.Dispose();
            Start();
            mGame.Run(4);
            Assert.That(AddRoomTutorialManager.pIsTutorialPlaying, Is.EqualTo(visit == 2), $"visit {visit}");
        }
        var last = "";
        // Remembers the step that started last, because the tutorial can't be asked for it once it
        // has ended.
        Stage.FindFirst<AddRoomTutorialManager>()!._StepStartedEvent += (_, name) => last = name;
        BuyRoom();
        mGame.RunUntil(() => !AddRoomTutorialManager.pIsTutorialPlaying, "its end");
        Assert.That(last, Is.EqualTo("done"));
        EnterRoom("house-pets-room");
    }

    [Test]
    public void WhoGoesToTheShopAtOnceHearsTheInvitationToItsEnd()
    {
        Money.AddMoney(300, true);
        mGame.Run(.5f);
        mGame.Tap("BtnAddRoom");
        var invitation = Library.Load<SoundClip>("house-add")!;
        mGame.RunUntil(() => Speech.IsSaying(invitation), "the invitation");
        var began = Clock.Game;
        mGame.RunUntil(() => !Speech.IsSaying(invitation), "its end");
        // For a clip of 3 seconds, the speech must take between 2.9 and 3.4. Less would mean that
        // opening the shop cut it off.
        Assert.That(
            Clock.Game - began,
            Is.InRange(invitation.Length - .1, invitation.Length + .4),
            "with a rest before it"
        );
        Assert.That(Stage.FindFirst<UIDHRoomStore>() != null);
    }

    [Test]
    public void WhoseRoomCannotBeBoughtIsNotAskedWhereToPutIt()
    {
        Money.AddMoney(300, true);
        mGame.Run(.5f);
        mGame.Tap("BtnAddRoom");
        mGame.Tap("A pets' room");
        mGame.Run(1);
        // The server goes away between choosing and buying, so the purchase fails and the message
        // is confirmed without a room in the bag.
        mGame.StopServer();
        mGame.Tap("BtnBuy");
        mGame.Run(1);
        mGame.Tap("BtnOk");
        mGame.RestartServer();
        mGame.Run(1);
        // The tutorial has to stay at buying, and not go on to choosing a place for a room that
        // the child doesn't have.
        Assert.That(Stage.FindFirst<AddRoomTutorialManager>()!.GetStepName(), Is.EqualTo("buy"));
    }

    [Test]
    public void WhoLeavesWithAThingInTheHandFindsItInItsPlace()
    {
        mGame.Run(3);
        EnterRoom("house-kitchen");
        var table = Stage.Find("house-kitchen/dining-table")!;
        var former = table.Transform.Position;
        Finger.Press(Finger.Place(table));
        Finger.Move(new Vector2(500, 500));
        // Confirms that the table has left its place, so that its return below means something.
        Assert.That(table.Transform.Position, Is.Not.EqualTo(former), "it is carried");
        // A second finger leaves the room while the first still holds the table. The first is
        // lifted two seconds later, when the house is already in full view, and must not drop the
        // table anywhere.
        Finger.Press(Finger.Place("BtnOut"), 1);
        Finger.Lift(1);
        mGame.Run(2);
        Finger.Lift();
        Assert.That(House.pIsCameraZoomed, Is.False);
        Assert.That(table.Transform.Position, Is.EqualTo(former));
        EnterRoom("house-kitchen");
        // Shows that nothing of the interrupted drag is left over that would block a new one.
        Finger.Press(Finger.Place(table));
        Finger.Move(new Vector2(500, 500));
        Assert.That(House._RoomBuilderUI.pIsCarrying, "it can be taken again");
    }

    [Test]
    public void AThumbThatRestsOnTheScreenLeavesTheOtherHandFree()
    {
        mGame.Run(3);
        EnterRoom("house-kitchen");
        // This finger stays down through both carries below, which use finger 1.
        Finger.Press(new Vector2(60, 300));
        mGame.Run(1);
        var table = Stage.Find("house-kitchen/dining-table")!;
        var former = table.Transform.Position;
        Carry("house-kitchen/dining-table", "house-kitchen/fridge");
        Assert.That(Vector3.Distance(table.Transform.Position, former), Is.GreaterThan(1));
        mGame.Tap("BtnOpen");
        mGame.Run(1);
        // The vase is dragged from the tray onto the table, so both ways of carrying are tested
        // beside a resting thumb.
        Carry("Tray/Panel/Things/Viewport/Content/A vase", "house-kitchen/dining-table");
        Assert.That(Stage.Find("house-kitchen/vase") != null);

        // Dragging an empty part of the tray doesn't move the camera.
        Finger.Lift();
        mGame.Tap("BtnOpen");
        mGame.Run(1);
        mGame.Drag(new Vector2(1100, 80), new Vector2(500, 80), .5f);
        Assert.That(DollhouseManager.pZoomedRoom?.Name, Is.EqualTo("house-kitchen"));

        void Carry(string thing, string place)
        {
            Finger.Press(Finger.Place(thing), 1);
            Finger.Move(Finger.Place(place), finger: 1);
            Finger.Lift(1);
            mGame.Run(1);
        }
    }

    [Test]
    public void AHandThatRestedOnARoomOpensTheOneThatTheOtherHandTaps()
    {
        mGame.Run(3);
        var (resting, tapped) = (PlaceOf("house-bedroom"), PlaceOf("house-kitchen"));
        // Rests on the bedroom while the other finger taps the kitchen. Lifting it afterwards must
        // not count as a tap on the bedroom.
        Finger.Press(resting, 1);
        mGame.Run(1);
        mGame.Tap(tapped);
        Finger.Lift(1);
        mGame.Run(1);
        Assert.That(DollhouseManager.pZoomedRoom?.Name, Is.EqualTo("house-kitchen"));

        static Vector2 PlaceOf(string room) =>
            House._Camera.WorldToScreen(Stage.Find(room)!.Transform.Position + new Vector3(0, 2, 2)).AsVector2();
    }

    /// <summary>
    /// The seconds between the thumb's touch and the other hand's drag, once without any pause.
    /// </summary>
    [TestCase(0)]
    [TestCase(.3f)]
    public void AThumbThatJustTouchedTheScreenLetsTheOtherHandMoveTheView(float before)
    {
        mGame.Run(3);
        EnterRoom("house-kitchen");
        Finger.Press(new Vector2(60, 300), 1);
        mGame.Run(before);
        // Pulls the view down by 400, which has to bring up the bedroom, the room above the
        // kitchen.
        mGame.Drag(new Vector2(640, 600), new Vector2(640, 200));
        mGame.Run(1);
        Assert.That(DollhouseManager.pZoomedRoom?.Name, Is.EqualTo("house-bedroom"));
    }

    [Test]
    public void TheTrayMovesNoViewWhileAThumbRestsOnTheScreen()
    {
        mGame.Run(3);
        EnterRoom("house-bedroom");
        mGame.Tap("BtnOpen");
        mGame.Run(1);
        Finger.Press(new Vector2(20, 400), 1);
        mGame.Run(2);
        var view = House._Camera.Transform.Position;
        var things = Stage.Find("Tray/Panel/Things/Viewport/Content")!;
        // The point halfway between the first two items, so that the finger grabs the tray and not
        // an item.
        Finger.Press((Finger.Place(things.GetChild(0)) + Finger.Place(things.GetChild(1))) / 2);
        Finger.Move(new Vector2(600, 92), 40);
        // Leaves the tray upwards into the room. The drag began on the tray, so the camera still
        // must not follow.
        Finger.Move(new Vector2(700, 420), 40);
        Assert.That(Vector3.Distance(House._Camera.Transform.Position, view), Is.LessThan(.01f));
    }

    [Test]
    public void TheTrayStaysUnderTheFinger()
    {
        mGame.Run(3);
        EnterRoom("house-bedroom");
        mGame.Tap("BtnOpen");
        var tray = Stage.FindFirst<UIRoomBuilder>()!;
        // The finger goes down half a second before the tray would slide away, and is lifted half
        // a second after that moment. The item can be chosen only if the touch keeps the tray
        // open.
        mGame.Run(tray._MenuAutoSlideOutDuration - .5f);
        Finger.Press(Finger.Place(Stage.Find("Tray/Panel/Things/Viewport/Content")!.GetChild(0)));
        mGame.Run(1);
        Finger.Lift();
        Assert.That(tray.pChosenItem, Is.Not.Null);
    }

    /// <summary>While furniture is dragged, similar pieces are highlighted as if they could be replaced.</summary>
    [Test]
    public void AWallpaperTakesNoThingsPlace()
    {
        mGame.Run(3);
        Own(3745);
        EnterRoom("house-kitchen");
        mGame.Tap("BtnOpen");
        mGame.Run(1);
        mGame.Tap("Tray/Panel/Drawers/DrawerRow/649");
        mGame.Tap("Tray/Panel/Things/Viewport/Content/Leaf wallpaper");
        mGame.Run(1);
        // A wallpaper is chosen here, so the tap must leave the fridge alone.
        mGame.Tap("house-kitchen/fridge");
        mGame.Run(1);
        Finger.Press(Finger.Place("house-kitchen/dining-table"));
        Finger.Move(new Vector2(640, 500));
        // While the table is carried, the fridge is lit as a possible exchange. A second finger
        // taps it, and the wallpaper chosen earlier must not be put in its place.
        Finger.Press(Finger.Place("house-kitchen/fridge"), 1);
        mGame.Run(.1f);
        Finger.Lift(1);
        mGame.Run(1);
        Assert.That(Stage.Find("house-kitchen/fridge") != null);
    }

    [Test]
    public void WhoIsTappedOnItsChairGetsUpForItsGestureAndSitsAgainLater()
    {
        Stage.Find("Walkers")!.Get<DollhouseAvatarNavigation>()!._Restless = 0;
        mGame.Run(3);
        EnterRoom("house-kitchen");
        WaitFor("Sit");
        // Aims one unit above the figure's origin, to hit its body rather than the floor or the
        // chair.
        var head = House._Camera.WorldToScreen(AvAvatar.position + Vector3.UnitY);
        mGame.Tap(new Vector2(head.X, head.Y));
        mGame.Run(.3f);
        // Height 0 is the kitchen floor, so the figure has left the seat for its gesture instead
        // of waving while sitting.
        Assert.That((Pose(), AvAvatar.position.Y), Is.EqualTo(("Wave", 0f)).Within(.05));
        WaitFor("Sit");

        static string Pose() => AvAvatar.pObject!.GetBelow<Animator>()!.GetState().Name;

        void WaitFor(string pose)
        {
            // The figure acts at random, so this asks once a second for up to five minutes. The
            // check after the loop then names the pose that it was found in.
            for (var seconds = 0; seconds < 300 && Pose() != pose; seconds++)
                mGame.Run(1);
            Assert.That(Pose(), Is.EqualTo(pose));
        }
    }

    [Test]
    public void WhoSleepsGetsUpWhenItsBedIsCarriedAway()
    {
        mGame.Run(3);
        EnterRoom("house-bedroom");
        Finger.Press(Finger.Place(WaitForSleep()));
        Finger.Move(new Vector2(500, 500));
        // The bedroom floor lies at height 4. The figure has to stand there and not hang in the
        // air where the bed was.
        Assert.That(AvAvatar.position.Y, Is.EqualTo(4).Within(.05));
    }

    [Test]
    public void WhoSleepsStaysInBedWhileTheHouseIsBuilt()
    {
        mGame.Run(3);
        WaitForSleep();
        var place = AvAvatar.position;
        House.BuildMode(true);
        mGame.Run(15);
        Assert.That(AvAvatar.position, Is.EqualTo(place));
        House.BuildMode(false);
        // Shows that the figure does get up again, so its stillness before was due to the building
        // and not to a lasting sleep.
        mGame.RunUntil(() => AvAvatar.position != place, "the morning");
    }

    // Waits until the child's figure lies in its bed, and returns the bed. The figure chooses its way at random, so this can take minutes.
    private SceneObject WaitForSleep()
    {
        Stage.Find("Walkers")!.Get<DollhouseAvatarNavigation>()!._Restless = 0;
        var bed = Stage.Find("house-bedroom/cosy-bed")!;
        for (var seconds = 0; seconds < 300 && !IsInBed(); seconds++)
            mGame.Run(1);
        Assert.That(IsInBed());
        return bed;

        // The figure's origin needn't match the bed's exactly, so anything closer than 0.7 counts
        // as lying in it.
        bool IsInBed() => Vector3.Distance(AvAvatar.position, bed.Transform.Position) < .7f;
    }

    [Test]
    public void TheFigureIsSeenOnItsWayToBedAndChair()
    {
        Stage.Find("Walkers")!.Get<DollhouseAvatarNavigation>()!._Restless = 0;
        mGame.Run(3);
        // Follows a part inside the figure instead of its origin, so that jumps in the pose are
        // noticed too.
        var body = AvAvatar.pObject!.FindChild("Main_Root")!.Transform;
        Watch(120);

        // A new item in the house makes the avatar get up for a moment.
        EnterRoom("house-bedroom");
        Choose("A cactus");
        var animator = AvAvatar.pObject!.GetBelow<Animator>()!;
        // The figure has to be seated or asleep before the cactus is placed, so that there is a
        // movement to watch.
        for (var seconds = 0; seconds < 300 && animator.GetState().Name is not ("Sit" or "Sleep"); seconds++)
            mGame.Run(1);
        Watch(1);
        var place = Finger.Place("house-bedroom/wardrobe");
        Finger.Press(place);
        Finger.Ticks(2);
        // Ends the touch by a direct report, so that the ticks that follow are all measured by
        // Watch.
        Inputs.ReportTouch(0, TouchPhase.Ended, place);
        Watch(1);
        Assert.That(Stage.Find("house-bedroom/cactus") != null);

        void Watch(int seconds)
        {
            var last = body.Position;
            // Steps tick by tick, because a jump within a longer run would be hidden in its
            // result. A move of 0.3 or more between two ticks counts as a jump.
            for (var tick = 0; tick < seconds * Clock.Rate; tick++)
            {
                Stage.Tick();
                Assert.That(Vector3.Distance(body.Position, last), Is.LessThan(.3f), "in one picture");
                last = body.Position;
            }
        }
    }

    [Test]
    public void ARoomIsBoughtSetUpAndTakenAway()
    {
        Money.AddMoney(300, true);
        mGame.Run(4);
        var before = Belongings();
        BuyRoom();
        // Looks for walkable ground close to the new room's floor, which the figure needs to get
        // in.
        Assert.That(Navigation.Nearest(new Vector3(-7, 0, 1), out _, .2f), "one can walk in");
        Assert.That(Belongings(), Is.Not.EqualTo(before));
        mGame.Tap("BtnRemoveRoom");
        mGame.Run(2);
        TapOn(new Vector3(-7, 2, 2));
        mGame.RunUntil(() => Rooms == 2, "the old house");
        mGame.Run(3);
        // The list is sorted by number, so the removed room, 3504, appears directly before 3505.
        // Otherwise nothing may differ, which also shows that no item of the room stayed behind.
        Assert.That(Belongings(), Is.EqualTo(before.Replace("3505x1", "3504x1 3505x1")));
        mGame.Tap("BtnAddRoom");
        mGame.RunUntil(() => Stage.Find("A pets' room") != null, "the shelf");
        // The pets' room is in the bag and the bathroom isn't, so their cards must look different.
        Assert.That(ColorOf("A pets' room"), Is.Not.EqualTo(ColorOf("A bathroom")), "what is in the bag costs nothing");
        mGame.Run(2);
        var exit = Finger.Place("BtnBack");
        mGame.Tap(exit);
        // The first tap closes the shop. The second hits the same point in the house and must not
        // lead out of it.
        mGame.Tap(exit);
        mGame.Run(3);
        Assert.That(Stage.Scene.Name, Is.EqualTo("Dollhouse"), "an eager finger leaves only the shop");

        static Color ColorOf(string card) => Stage.Find(card)!.Get<UIWidget>()!.pColor;
    }

    [Test]
    public void AnOlderHouseIsBroughtUpToDate()
    {
        mGame.Run(3);
        Own(3501);
        Own(3503);
        // Records that one version has already been applied, so the updater has to begin with the
        // second entry of the list below.
        PairDataConfig.pInstance!.Load(
            "DollhouseVersionUpdateKey",
            (pair, _) => pair!.SetValueAndSave("DollhouseVersionCount", "1"),
            null
        );
        mGame.Run(1);
        mGame.Dispose();
        // Doesn't use Start, which would wait until the house is ready. The list of versions must
        // be replaced before the updater gets to work.
        mGame = HeadlessGame.Start("Dollhouse", mFolder);
        var updater = Stage.FindFirst<DollhouseVersionUpdater>()!;
        var (left, above) = (new Vector3(-7, 0, 0), new Vector3(-7, 4, 0));
        // The first entry would remove the kitchen, and must be skipped. The second adds two rooms
        // on the left, and the third takes the lower one away again. Kitchen, bedroom and garden
        // room are left.
        updater.m_DollhouseVersions =
        [
            new DollhouseVersion { _Actions = [Change(VersionActionType.RemoveRoom, new Vector3(7, 0, 0))] },
            new DollhouseVersion
            {
                _Actions =
                [
                    Change(VersionActionType.AddRoom, left, 3501),
                    Change(VersionActionType.AddRoom, above, 3503),
                ],
            },
            new DollhouseVersion { _Actions = [Change(VersionActionType.RemoveRoom, left)] },
        ];
        mGame.RunUntil(() => updater.Get<ObjectStatus>()!.pIsReady, "all changes");
        Assert.That(
            House.pRoomDict.Values.SelectMany(floor => floor).Select(room => room._Object.Name),
            Is.EquivalentTo(new[] { "house-kitchen", "house-bedroom", "house-garden-room" })
        );

        static VersionAction Change(VersionActionType type, Vector3 place, int room = 0) =>
            new()
            {
                _Type = type,
                _Position = place,
                _ItemID = room,
            };
    }

    /// <summary>For a first visit and for a later one.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void AHouseWhoseRoomsAreDamagedLeadsBackToTheVillage(bool isNew)
    {
        // The first case starts in the village, so this game hasn't loaded the house yet. The
        // other comes from a house that is already running.
        if (isNew)
        {
            mGame.Dispose();
            mGame = HeadlessGame.Start("MainMenuZVQ");
        }
        new SceneObject("Watch").Add<ConnectivityMonitor>();
        mGame.Run(3);
        var before = isNew ? "" : Belongings();
        // Points the game to an empty folder, so the files that it looks for there are missing.
        Files.App = Directory.CreateTempSubdirectory("damaged").FullName;
        ResourceManager.LoadLevel("Dollhouse");
        mGame.RunUntil(() => Stage.Scene.Name == "Dollhouse" && !ResourceManager.pLevelLoading, "the house");
        mGame.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ", "the village");
        Assert.That(isNew ? "" : Belongings(), Is.EqualTo(before));
    }

    // Items that a lost connection left out would be missing for good.
    [Test]
    public void ARoomComesWithAllItsThingsOrStaysInTheBag()
    {
        mGame.Run(3);
        CommonInventoryData.pInstance!.AddItem(3504);
        CommonInventoryData.pInstance.Save();
        mGame.Run(2);
        // Taken with the new room already in the bag, so the same text at the end means that the
        // room is still there.
        var before = Belongings();
        mGame.StopServer();
        House.AddSelectedRoom(new Vector3(-7, 0, 0), 3504);
        // The room is requested while no server answers. The eight seconds after the restart would
        // show a room that arrives late or without its things.
        mGame.Run(4);
        mGame.RestartServer();
        mGame.Run(8);
        Assert.That((Rooms, Belongings()), Is.EqualTo((2, before)));
    }

    [Test]
    public void APetMovesIntoItsRoomAndSleepsInItsBasket()
    {
        mGame.Run(3);
        CommonInventoryData.pInstance!.AddItem(3504);
        CommonInventoryData.pInstance.Save();
        mGame.Run(2);
        RaisedPetData.pInactivePets.Add(
            RaisedPetData.CreateCustomizedPetData(
                1,
                RaisedPetStage.BABY,
                "RS_DATA/pets/PfHopperBaby",
                Gender.Male,
                null,
                false
            )
        );
        // The pet was added to the list directly, so the manager has to be told to read it again
        // before the room is built.
        Stage.FindFirst<DollhouseWumblesManager>()!.UpdateUnselectedWumbleList();
        House.AddSelectedRoom(new Vector3(-7, 0, 0), 3504);
        mGame.RunUntil(() => Stage.FindFirst<DollhouseInactiveWumbleNavigation>() != null, "the pet");
        var pet = Stage.FindFirst<DollhouseInactiveWumbleNavigation>()!;
        var lowest = 0f;
        for (var tick = 0; tick < 2 * Clock.Rate; tick++)
        {
            mGame.Run(1f / Clock.Rate);
            // Measured relative to the pet's parent, so the movement of the landing room itself
            // doesn't count.
            lowest = Math.Min(lowest, pet.Transform.LocalPosition.Y);
        }
        Assert.That(lowest, Is.GreaterThan(-.05f), "it stands on the floor while its room lands");
        // The pet chooses its activities at random, so this can take minutes.
        var (place, longest) = (pet.Transform.Position, 0f);
        for (var tick = 0; tick < 300 * Clock.Rate && !IsInBasket(); tick++)
        {
            Stage.Tick();
            // Records the longest way within one tick. A pet that hops stays below 0.2, while one
            // that is simply set into its basket would exceed it.
            longest = Math.Max(longest, Vector3.Distance(place, pet.Transform.Position));
            place = pet.Transform.Position;
        }
        Assert.That((IsInBasket(), longest < .2f), Is.EqualTo((true, true)), "a pet hops into its basket");
        mGame.Run(1);
        Assert.That(IsAsleep());
        // One unit is more than the 0.7 within which the pet counts as lying in its basket.
        foreach (var bed in Stage.Find("house-pets-room")!.Children.ToArray().Where(thing => thing.Name == "WumbleBed"))
            bed.Transform.Position += Vector3.UnitX;
        mGame.Run(1);
        Assert.That(IsAsleep(), Is.False, "it gets up when its basket is moved");
        EnterRoom("house-pets-room");
        Choose("A cactus");
        var basket = Stage.Find("house-pets-room/WumbleBed")!;
        // Places the pet in front of its basket, where it would catch the tap. The cactus must
        // still replace the basket behind it.
        pet.Transform.Position = basket.Transform.Position + Vector3.UnitZ;
        mGame.Tap(Finger.Place(basket));
        mGame.Run(1);
        Assert.That(Stage.Find("house-pets-room/cactus") != null, "what it hides can be exchanged");

        bool IsAsleep() => pet.Owner.GetBelow<Animator>()!.GetState().Name == "Sleep";

        bool IsInBasket() =>
            pet
                .Transform.Parent!.Owner.Children.ToArray()
                .Any(thing =>
                    thing.Name == "WumbleBed"
                    && Vector3.Distance(thing.Transform.Position, pet.Transform.Position) < .7f
                );
    }

    [Test]
    public void TheFigureComesIntoAllRooms()
    {
        var walker = Stage.Find("Walkers")!.Get<DollhouseAvatarNavigation>()!;
        // The kitchen comes twice, so that the way up and the way back down are both tested.
        foreach (var room in new[] { "kitchen", "bedroom", "kitchen" })
        {
            // The avatar wanders at random, and may stay in one room for minutes.
            for (var seconds = 0; seconds < 300 && !IsIn(room); seconds++)
                mGame.Run(1);
            Assert.That(IsIn(room), $"the way to the {room}");
        }

        // The figure may be in no room for a moment. The comparison with true turns the null into
        // false, and the wait goes on.
        bool IsIn(string room) => walker.GetCurrentRoom().OrNull()?.Name.Contains(room) == true;
    }
}
