namespace Zidaz.Tests;

using System.Numerics;
using DEZidaz;
using DEZidaz.Currency;
using DEZidaz.Item;
using DEZidaz.Room;

/// <summary>A child at home, against its real home server.</summary>
public class DollhouseTests
{
    private HeadlessGame mGame = null!;
    private string mFolder = null!;

    private static DollhouseManager House => Stage.Find("House")!.Get<DollhouseManager>()!;

    [SetUp]
    public void Begin()
    {
        mFolder = Directory.CreateTempSubdirectory("house").FullName;
        Start();
    }

    [TearDown]
    public void End()
    {
        mGame.Dispose();
        Directory.Delete(mFolder, true);
    }

    private void Start()
    {
        mGame = HeadlessGame.Start("Dollhouse", mFolder);
        mGame.RunUntil(() => House.Get<ObjectStatus>()!.pIsReady, "the house");
    }

    // What stands in the house, and what of it is in the bag, as the server tells it: one line that only a loss or a double can change.
    private string Belongings()
    {
        (UserItemPositionList? rooms, CommonInventoryData? bag) = (null, null);
        OwnershipCalls.Run(reply => { UserItemPositionService.Get(UserInfo.pInstance!.UserID!, DollhouseManager.RoomID, reply, null); return true; }, (_, _, _, reply, _) => rooms = reply as UserItemPositionList ?? rooms);
        OwnershipCalls.Run(reply => { CommonInventoryService.GetCommonInventoryData(1, reply, null); return true; }, (_, _, _, reply, _) => bag = reply as CommonInventoryData ?? bag);
        mGame.RunUntil(() => rooms != null && bag != null, "the server's word");
        var all = rooms!.UserItemPosition!.Select(place => place.Item!.ItemID).Concat(bag!.Item!.SelectMany(row => Enumerable.Repeat(row.Item!.ItemID, row.Quantity))).Where(item => item is > 3300 and < 3400 or > 3500 and < 3800);
        return string.Join(' ', all.CountBy(item => item).OrderBy(count => count.Key).Select(count => $"{count.Key}x{count.Value}"));
    }

    private void TapOn(Vector3 place)
    {
        var point = House._Camera.WorldToScreen(place);
        mGame.Tap(new Vector2(point.X, point.Y));
    }

    private static int Rooms => House.pRoomDict.Values.Sum(floor => floor.Count);

    [Test]
    public void ARoomIsBoughtSetUpAndTakenAway()
    {
        Money.AddMoney(300, true);
        mGame.Run(4);
        var before = Belongings();
        mGame.Tap("BtnAddRoom");
        mGame.RunUntil(() => Stage.Find("A pets' room") != null, "the shelf");
        mGame.Run(2);
        mGame.Tap("A pets' room");
        mGame.Run(1);
        mGame.Tap("BtnBuy");
        mGame.RunUntil(() => CommonInventoryData.pInstance?.GetQuantity(3504) == 1, "the room in the bag");
        mGame.Run(1);
        mGame.Tap("BtnOk");
        mGame.RunUntil(() => Stage.Find("house-slot-add") != null, "free places");
        mGame.Run(2);
        TapOn(new Vector3(-7, 2, 2));
        mGame.RunUntil(() => Rooms == 3, "the new room");
        mGame.Run(4);
        Assert.That(Belongings(), Is.Not.EqualTo(before));
        mGame.Tap("BtnRemoveRoom");
        mGame.Run(2);
        TapOn(new Vector3(-7, 2, 2));
        mGame.RunUntil(() => Rooms == 2, "the old house");
        mGame.Run(3);
        Assert.That(Belongings(), Is.EqualTo(before.Replace("3505x1", "3504x1 3505x1")));
    }

    [Test]
    public void TheFigureComesIntoAllRooms()
    {
        var walker = Stage.Find("Walkers")!.Get<DollhouseAvatarNavigation>()!;
        foreach (var room in new[] { "kitchen", "bedroom", "kitchen" })
            mGame.RunUntil(() => walker.GetCurrentRoom().OrNull()?.Name.Contains(room) == true, $"the way to the {room}");
    }
}
