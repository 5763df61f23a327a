namespace Zidaz.Services;

using DEZidaz.Room;

/// <summary>
/// Web service for the layout of children's rooms. An item is either in a room or in the bag, and a call moves all of its items or none.
/// Items that came with a room are removed with it, if they are still there.
/// </summary>
public sealed class RoomService : OwnershipService
{
    /// <summary>Most items in all rooms of a child; more than the largest house holds.</summary>
    private const int MaxItems = 2000;

    public override string Path => "/ContentServer/ContentWebService.asmx/";

    public override string MigrationsName => "rooms";

    public override string[] Migrations =>
        [
            """
                CREATE TABLE IF NOT EXISTS places (id INTEGER PRIMARY KEY AUTOINCREMENT, owner TEXT NOT NULL, room TEXT NOT NULL, item INTEGER NOT NULL, thing INTEGER,
                    parent INTEGER, along INTEGER, px REAL, py REAL, pz REAL, rx REAL, ry REAL, rz REAL, changed TEXT NOT NULL);
                CREATE INDEX IF NOT EXISTS places_of_owner ON places (owner, room);
                CREATE TRIGGER IF NOT EXISTS places_of_child AFTER DELETE ON children BEGIN DELETE FROM places WHERE owner = old.guid; END;
                CREATE TRIGGER IF NOT EXISTS places_of_family AFTER DELETE ON families BEGIN DELETE FROM places WHERE owner = old.guid; END;
                """,
            """
                CREATE TABLE IF NOT EXISTS kept (owner TEXT NOT NULL, room INTEGER NOT NULL, kind INTEGER NOT NULL, item INTEGER NOT NULL);
                CREATE INDEX IF NOT EXISTS kept_of_owner ON kept (owner, kind);
                CREATE TRIGGER IF NOT EXISTS kept_of_child AFTER DELETE ON children BEGIN DELETE FROM kept WHERE owner = old.guid; END;
                CREATE TRIGGER IF NOT EXISTS kept_of_family AFTER DELETE ON families BEGIN DELETE FROM kept WHERE owner = old.guid; END;
                """,
        ];

    /// <summary>Returns the layout of a room. Everybody in the family may see it.</summary>
    [Call]
    public object GetUserRoomItemPositions(Call call) =>
        new UserItemPositionList
        {
            UserItemPosition =
            [
                .. Database.Rows(
                    row => new UserItemPosition
                    {
                        UserItemPositionID = row.GetInt32(0),
                        UserInventoryCommonID = row.IsDBNull(1) ? null : row.GetInt32(1),
                        Item = Catalogue.Find(row.GetInt32(2)),
                        ItemID = row.GetInt32(2),
                        ParentID = row.IsDBNull(3) ? null : row.GetInt32(3),
                        PositionX = row.GetDouble(4),
                        PositionY = row.GetDouble(5),
                        PositionZ = row.GetDouble(6),
                        RotationX = row.GetDouble(7),
                        RotationY = row.GetDouble(8),
                        RotationZ = row.GetDouble(9),
                    },
                    "SELECT id, thing, item, parent, IFNULL(px, 0), IFNULL(py, 0), IFNULL(pz, 0), IFNULL(rx, 0), IFNULL(ry, 0), IFNULL(rz, 0) FROM places WHERE owner = @0 AND room = @1 ORDER BY id",
                    FamilyMember(call, "userId"),
                    call["roomID"]
                ),
            ],
        };

    /// <summary>Applies all changes, or none. Removed items go back into the bag before others are taken from it.</summary>
    [Call(SignedFields = "createXML updateXML removeXML roomID", AcceptsReplacedToken = true)]
    public object SetUserRoomItemPositions(Call call)
    {
        var owner = Owner(call);
        var room = call["roomID"];
        var create = call.Record<UserItemPositionSetRequest[]>("createXML");
        var update = call.Record<UserItemPositionSetRequest[]>("updateXML");
        var remove = call.Record<int[]>("removeXML");
        Database.Execute("SAVEPOINT room");
        var ids = new int[create.Length];
        var isNew = Database.Value<int>("SELECT COUNT(*) FROM places WHERE owner = @0", owner) == 0;
        var result = Remove(owner, room, remove);
        if (result == ItemPositionValidationResult.Valid)
            result = Create(owner, room, create, ids);
        if (result == ItemPositionValidationResult.Valid)
            result = Move(owner, room, update, ids);
        if (result == ItemPositionValidationResult.Valid && HasOrphans(owner))
            result = ItemPositionValidationResult.ParentIDInvalid;
        if (result != ItemPositionValidationResult.Valid)
            Database.Execute("ROLLBACK TO room");
        Database.Execute("RELEASE room");
        var isTaken = result == ItemPositionValidationResult.Valid;
        if (isTaken && isNew && ids.Length > 0)
            foreach (var (item, quantity) in Catalogue.FirstHouseItems)
                Inventory.Add(owner, 1, Catalogue.Find(item)!, quantity);
        return new UserItemPositionSetResponse
        {
            Success = isTaken,
            CreatedUserItemPositionIDs = isTaken ? ids : null,
            Result = result,
        };
    }

    private ItemPositionValidationResult Remove(string owner, string room, int[] ids)
    {
        var gone = new HashSet<int>(ids);
        foreach (var id in ids)
        {
            var (item, thing, parent, along) = Database
                .Rows(
                    row =>
                        (
                            row.GetInt32(0),
                            row.IsDBNull(1) ? 0 : row.GetInt32(1),
                            row.IsDBNull(2) ? 0 : row.GetInt32(2),
                            row.IsDBNull(3) ? -1 : row.GetInt32(3)
                        ),
                    "SELECT item, thing, parent, along FROM places WHERE id = @2 AND owner = @0 AND room = @1",
                    owner,
                    room,
                    id
                )
                .FirstOrDefault();
            if (item == 0)
                return ItemPositionValidationResult.PositionIDInvalid;
            var goesAlong = along == parent && gone.Contains(parent);
            if (along > 0 && !goesAlong)
                MarkAsKept(along, item);
            Database.Execute("DELETE FROM places WHERE id = @0", id);
            if (goesAlong)
                continue;
            // Back to the inventory row that it came from, if that still exists.
            if (
                Database.Execute(
                    "UPDATE things SET quantity = MAX(quantity, 0) + 1 WHERE id = @1 AND owner = @0 AND item = @2",
                    owner,
                    thing,
                    item
                ) == 0
                && Catalogue.Find(item) is { } known
            )
                Inventory.Add(owner, 1, known);
        }
        return ItemPositionValidationResult.Valid;
    }

    // An item that came with a room and was taken out of it is the child's own: that room doesn't bring it a second time.
    private void MarkAsKept(int room, int item) =>
        Database.Execute(
            "INSERT INTO kept (owner, room, kind, item) SELECT owner, id, item, @1 FROM places WHERE id = @0",
            room,
            item
        );

    // Returns the items that the child has kept from a room of this type, so that it comes without them. If the child has several such
    // rooms, those never placed before are placed first.
    private List<int> FindKeptItems(string owner, int kind, int room)
    {
        var former = Database
            .Rows(
                row => row.GetInt32(0),
                "SELECT DISTINCT room FROM kept WHERE owner = @0 AND kind = @1 AND room NOT IN (SELECT id FROM places WHERE owner = @0)",
                owner,
                kind
            )
            .ToArray();
        if (former.Length <= Inventory.CountOwn(owner, kind))
            return [];
        Database.Execute("UPDATE kept SET room = @1 WHERE owner = @0 AND room = @2", owner, room, former[0]);
        return
        [
            .. Database.Rows(
                row => row.GetInt32(0),
                "SELECT item FROM kept WHERE owner = @0 AND room = @1",
                owner,
                room
            ),
        ];
    }

    // True if the parent of any item no longer exists.
    private bool HasOrphans(string owner) =>
        Database.Value<int>(
            "SELECT COUNT(*) FROM places WHERE owner = @0 AND parent IS NOT NULL AND parent NOT IN (SELECT id FROM places WHERE owner = @0)",
            owner
        ) > 0;

    // Places new items. One that came with a room and is now the child's own is taken from the bag; if it isn't there, it is left out and
    // its id stays 0.
    private ItemPositionValidationResult Create(
        string owner,
        string room,
        UserItemPositionSetRequest[] entries,
        int[] ids
    )
    {
        var kept = new Dictionary<int, List<int>>();
        for (var i = 0; i < entries.Length; i++)
        {
            var entry = entries[i];
            if (entry.UserItemPositionID != null)
                return ItemPositionValidationResult.PositionIDInNewItem;
            if (
                FindParent(owner, room, entry, ids, i, out var parent)
                is not ItemPositionValidationResult.Valid
                    and var fault
            )
                return fault;
            var row = entry.UserInventoryCommonID;
            var item = Database.Value<int?>("SELECT item FROM things WHERE id = @1 AND owner = @0", owner, row ?? 0)
                ?? entry.ItemID
                ?? 0;
            if (Catalogue.Find(item) == null || row != null && Inventory.Remove(owner, item, 1, row) == 0)
                return ItemPositionValidationResult.CommonInventoryIDInvalid;
            var isKept = row == null && kept.GetValueOrDefault(parent ?? 0)?.Remove(item) == true;
            if (parent == 0 || isKept && Inventory.Remove(owner, item, 1) == 0)
                continue;
            Database.Execute(
                "INSERT INTO places (owner, room, item, thing, parent, along, px, py, pz, rx, ry, rz, changed) VALUES (@0, @1, @2, @3, @4, @5, @6, @7, @8, @9, @10, @11, @12)",
                [
                    owner,
                    room,
                    item,
                    row,
                    parent,
                    row == null && !isKept ? parent ?? 0 : null,
                    .. CoordinatesOf(entry),
                    Database.Now,
                ]
            );
            ids[i] = (int)Database.LastInsertId;
            if (row != null)
                kept[ids[i]] = FindKeptItems(owner, item, ids[i]);
        }
        return Database.Value<int>("SELECT COUNT(*) FROM places WHERE owner = @0", owner) > MaxItems
            ? throw new CallException(413, "the rooms are full")
            : ItemPositionValidationResult.Valid;
    }

    private ItemPositionValidationResult Move(
        string owner,
        string room,
        UserItemPositionSetRequest[] entries,
        int[] ids
    )
    {
        foreach (var entry in entries)
        {
            if (
                FindParent(owner, room, entry, ids, ids.Length, out var parent)
                is not ItemPositionValidationResult.Valid
                    and var fault
            )
                return fault;
            if (parent != null && parent == entry.UserItemPositionID)
                return ItemPositionValidationResult.ParentIDInvalid;
            if (
                Database.Execute(
                    "UPDATE places SET parent = @3, px = @4, py = @5, pz = @6, rx = @7, ry = @8, rz = @9, changed = @10 WHERE id = @2 AND owner = @0 AND room = @1",
                    [owner, room, entry.UserItemPositionID ?? 0, parent, .. CoordinatesOf(entry), Database.Now]
                ) == 0
            )
                return ItemPositionValidationResult.PositionIDInvalid;
        }
        return ItemPositionValidationResult.Valid;
    }

    private static object[] CoordinatesOf(UserItemPositionSetRequest entry) =>
        [
            entry.PositionX ?? 0,
            entry.PositionY ?? 0,
            entry.PositionZ ?? 0,
            entry.RotationX ?? 0,
            entry.RotationY ?? 0,
            entry.RotationZ ?? 0,
        ];

    // Finds an item's parent, by its id or by its index among the new items before this one.
    private ItemPositionValidationResult FindParent(
        string owner,
        string room,
        UserItemPositionSetRequest entry,
        int[] ids,
        int before,
        out int? parent
    )
    {
        parent = entry.ParentID;
        if (parent != null)
            return
                Database.Value<int>(
                    "SELECT COUNT(*) FROM places WHERE id = @2 AND owner = @0 AND room = @1",
                    owner,
                    room,
                    parent
                ) > 0
                ? ItemPositionValidationResult.Valid
                : ItemPositionValidationResult.ParentIDInvalid;
        if (entry.ParentIndex is not { } index)
            return ItemPositionValidationResult.Valid;
        if (index < 0 || index >= ids.Length)
            return ItemPositionValidationResult.ParentIndexOutofRange;
        if (index >= before)
            return ItemPositionValidationResult.ParentIndexInvalid;
        parent = ids[index];
        return ItemPositionValidationResult.Valid;
    }
}
