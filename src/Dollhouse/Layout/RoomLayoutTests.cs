/*
 * Plays through placing, moving, removing and saving items in one room, then compares what the
 * server holds with a short text. Begin starts a game, puts a hut, two lamps and a table into the
 * inventory and loads the room; End disposes of the game. The tests change the layout through
 * Place and UserItemPositionList, send it with Save, and read room and inventory back with
 * OnServer. Answers arrive by callback in mAnswer, so each request must be followed by running the
 * game until one is there.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Item;
using DEZidaz.Room;

/// <summary>Tests how items move between a child's inventory and its rooms, against a real home server.</summary>
public class RoomLayoutTests
{
    private const string Room = "Trial";
    private const int Hut = 3501;
    private const int Lamp = 3302;
    private const int Table = 3304;

    private HeadlessGame mGame = null!;
    private string mAnswer = "";

    /// <summary>
    /// Looked up on each access, so that it follows a reread of the room; entries fetched before
    /// that may be outdated.
    /// </summary>
    private static UserItemPositionListData Layout => UserItemPositionList.GetInstance(Room);

    [SetUp]
    public void Begin()
    {
        mGame = HeadlessGame.Start("MainMenuZVQ");
        mGame.RunUntil(() => CommonInventoryData.pIsReady && UserInfo.pIsReady, "the child's things");
        CommonInventoryData.pInstance!.AddItem(Hut, 1);
        CommonInventoryData.pInstance.AddItem(Lamp, 2);
        CommonInventoryData.pInstance.AddItem(Table, 1);
        CommonInventoryData.pInstance.Save();
        // A positive inventory ID shows that the save has been answered; before that, the things
        // can't be placed as the child's own.
        mGame.RunUntil(() => CommonInventoryData.pInstance.FindItem(Table)?.UserInventoryID > 0, "the things to place");
        Read();
    }

    [TearDown]
    public void End() => mGame.Dispose();

    private void Hear(string type, ServiceEvent serviceEvent, string room) => mAnswer = $"{serviceEvent}";

    private void Read()
    {
        // Must be cleared before the request, or the wait below would end at once with the
        // previous answer.
        mAnswer = "";
        UserItemPositionList.Init(UserInfo.pInstance!.UserID!, Room, Hear);
        mGame.RunUntil(() => mAnswer.Length > 0, "the room");
    }

    private string Save()
    {
        mAnswer = "";
        // False means that there was nothing to send. No answer is awaited then, since the wait
        // might never end.
        if (!UserItemPositionList.Save(Room, Hear))
            return "nothing";
        mGame.RunUntil(() => mAnswer.Length > 0, "an answer");
        return mAnswer;
    }

    /// <summary>
    /// Places an item from the inventory. If that has no entry for it, the item data comes from an
    /// entry already in the layout, with -1 as the inventory ID.
    /// </summary>
    private static SceneObject Place(int item, SceneObject? parent, float x = 0)
    {
        var thing = new SceneObject($"{item}");
        thing.Transform.Position = new Vector3(x, 0, 0);
        UserItemPositionList.CreateObject(
            Room,
            thing,
            CommonInventoryData.pInstance!.FindItem(item)
                ?? new UserItemData
                {
                    Item = Layout.mList!.Find(entry => entry.ItemID == item)?.Item,
                    UserInventoryID = -1,
                },
            parent
        );
        return thing;
    }

    // Lists the items in the room, then those left in the inventory, as the server reports them.
    private string OnServer()
    {
        // Replaces the local layout by the server's, so an expected text can't be met by changes
        // that were never stored.
        Read();
        CommonInventoryData? bag = null;
        // Asks the service directly instead of using the local inventory. Replies of another type,
        // or null, leave the bag as it is, so the wait goes on until the real data is there.
        CommonInventoryService.GetCommonInventoryData(
            1,
            (_, _, _, reply, _) => bag = reply as CommonInventoryData ?? bag,
            null
        );
        mGame.RunUntil(() => bag != null, "the bag");
        var places = Layout.mList!.Select(entry =>
            $"{entry.Item!.ItemID}@{entry.PositionX}{(entry.ParentID is { } parent ? $" in {Layout.mList!.Find(other => other.UserItemPositionID == parent)!.Item!.ItemID}" : "")}"
        );
        return string.Join(", ", places)
            + " | "
            + string.Join(
                ' ',
                bag!
                    .Item!.Where(row => row.Item!.ItemID is Hut or Lamp or Table)
                    .OrderBy(row => row.Item!.ItemID)
                    .Select(row => $"{row.Item!.ItemID}x{row.Quantity}")
            );
    }

    [Test]
    public void AThingIsInTheRoomOrInTheBag()
    {
        Assert.That(Save(), Is.EqualTo("nothing"));
        // The table is created first and moved into the room later; parents must still be sent before their children.
        var table = Place(Table, null, 1.0625f);
        var hut = Place(Hut, null);
        var lamp = Place(Lamp, hut, 2);
        var spare = Place(Lamp, hut, 3);
        UserItemPositionList.UpdateObject(Room, table, null, hut);
        UserItemPositionList.RemoveObject(Room, spare);
        Assert.That(Save(), Is.EqualTo("COMPLETE"));
        // One of two lamps is left, since the spare was taken out before the save. Hut and table
        // are used up and have no row at all. The position 1.0625 comes back with three decimals.
        Assert.That(OnServer(), Is.EqualTo("3501@0, 3304@1.062 in 3501, 3302@2 in 3501 | 3302x1"));

        // Simulates a reloaded scene, in which the entries have new objects.
        hut = Layout.mList![0]._Object = new SceneObject("Hut");
        lamp = Layout.mList[2]._Object = new SceneObject("Lamp");
        UserItemPositionList.RemoveObject(Room, lamp);
        UserItemPositionList.RemoveObject(Room, lamp);
        // The removed lamp is still at index 2, because its removal hasn't been saved yet. Placing
        // a lamp again should take over this entry's ID instead of creating a new one.
        var former = Layout.mList[2].UserItemPositionID;
        Place(Lamp, hut, 5);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Save(), Is.EqualTo("COMPLETE"));
            Assert.That(OnServer(), Is.EqualTo("3501@0, 3304@1.062 in 3501, 3302@5 in 3501 | 3302x1"));
            Assert.That(Layout.mList![2].UserItemPositionID, Is.EqualTo(former), "it has only moved");
        }

        // List.ForEach throws if the list changes meanwhile, so RemoveObject must leave saved
        // entries in the list until the save.
        Layout.mList.ForEach(entry => UserItemPositionList.RemoveObject(Room, entry));
        Assert.That((Save(), OnServer()), Is.EqualTo(("COMPLETE", " | 3302x2 3304x1 3501x1")));
    }

    [Test]
    public void WhatComesWithARoomGoesWithIt()
    {
        ItemData[] along =
        [
            .. new[] { Lamp, Table }.Select(item => CommonInventoryData.pInstance!.FindItem(item)!.Item!),
        ];
        SetUpHut();
        // Lamp and table stand in the room, yet the bag still has its own two lamps and one table:
        // things marked ComesAlong aren't taken from the child.
        Assert.That(OnServer(), Is.EqualTo("3501@0, 3302@0 in 3501, 3304@0 in 3501 | 3302x2 3304x1"));
        UserItemPositionList.RemoveObject(Room, Layout.mList![2]);
        Save();
        Assert.That(
            OnServer(),
            Is.EqualTo("3501@0, 3302@0 in 3501 | 3302x2 3304x2"),
            "taken out by itself, it is the child's"
        );
        // The lamp leaves together with its hut, so the number of lamps stays at 2; only the hut
        // returns to the bag.
        Layout.mList!.ForEach(entry => UserItemPositionList.RemoveObject(Room, entry));
        Save();
        Assert.That(OnServer(), Is.EqualTo(" | 3302x2 3304x2 3501x1"));

        // The child kept the table from the first hut, so this time one of its two tables is used,
        // and the count falls from 2 to 1.
        SetUpHut();
        Assert.That(
            OnServer(),
            Is.EqualTo("3501@0, 3302@0 in 3501, 3304@0 in 3501 | 3302x2 3304x1"),
            "no table comes twice"
        );
        Layout.mList!.ForEach(entry => UserItemPositionList.RemoveObject(Room, entry));
        Save();
        Place(Table, null);
        Place(Table, null);
        Save();
        SetUpHut();
        // Two tables, the hut and its lamp; a fifth entry would be a third table.
        Assert.That(Layout.mList!, Has.Count.EqualTo(4));
        Assert.That(
            OnServer(),
            Is.EqualTo("3304@0, 3304@0, 3501@0, 3302@0 in 3501 | 3302x2"),
            "both tables are in use"
        );

        void SetUpHut()
        {
            var hut = Place(Hut, null);
            foreach (var item in along)
                UserItemPositionList.CreateObject(
                    Room,
                    new SceneObject(item.ItemName!),
                    new UserItemData { Item = item, UserInventoryID = RoomObject.ComesAlong },
                    hut
                );
            Save();
        }
    }

    [Test]
    public void ASaveWithoutAnAnswerCountsOnce()
    {
        Place(Table, null);
        mGame.StopServer();
        Assert.That(Save(), Is.EqualTo("ERROR"));
        mGame.RestartServer();
        // The failed change must still be pending, or this would return "nothing". The tuple is
        // evaluated from left to right, so the save is done before the server is asked.
        Assert.That((Save(), OnServer()), Is.EqualTo(("COMPLETE", "3304@0 | 3302x2 3501x1")));
        mGame.StopServer();
        mAnswer = "";
        UserItemPositionList.Init(UserInfo.pInstance!.UserID!, Room, Hear);
        mGame.RunUntil(() => mAnswer.Length > 0, "no room");
        Assert.That(mAnswer, Is.EqualTo("ERROR"));
        Assert.That(Layout.mList, Is.Null, "a room that can't be read isn't empty");
        mGame.RestartServer();
    }

    [Test]
    public void WhatChangesDuringASaveComesWithTheNext()
    {
        var hut = Place(Hut, null);
        var heard = new List<string>();
        UserItemPositionList.Save(Room, (_, end, _) => heard.Add($"first {end}"));
        // The first save is still under way here. Its answer must not mark this move and the new
        // table as saved, or the hut would stay at 0 instead of 7.
        UserItemPositionList.UpdateObject(Room, hut, null, new Vector3(7, 0, 0), default, null);
        Place(Table, hut, 2);
        UserItemPositionList.Save(Room, (_, end, _) => heard.Add($"second {end}"));
        mGame.RunUntil(() => heard.Count == 2, "both answers");
        Assert.That(heard, Is.EqualTo(new[] { "first COMPLETE", "second COMPLETE" }));
        Assert.That(OnServer(), Is.EqualTo("3501@7, 3304@2 in 3501 | 3302x2"));
    }

    [Test]
    public void AWrongSaveChangesNothing()
    {
        var refused = "";
        UserItemPositionListData.Refused += room => refused = room;
        Place(Table, null);
        // The child has no such inventory ID. This one entry makes the server refuse the whole
        // save, so the table, which is valid by itself, stays in the bag as well.
        UserItemPositionList.CreateObject(
            Room,
            new SceneObject("Nothing"),
            new UserItemData { UserInventoryID = 99999 },
            null
        );
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Save(), Is.EqualTo("ERROR"));
            Assert.That(refused, Is.EqualTo(Room));
            Assert.That(OnServer(), Is.EqualTo(" | 3302x2 3304x1 3501x1"));
        }
    }
}
