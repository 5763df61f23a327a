namespace DEZidaz;

using System.Collections;

/// <summary>Adds and removes items, and saves these changes on the server.</summary>
public partial class CommonInventoryData
{
    private const float SaveAgain = 30;

    // Units of items whose definition couldn't be loaded. They appear once the server has confirmed them.
    private readonly Dictionary<int, int> mUnknown = [];
    private readonly OwnershipChanges mChanges = new();
    private List<CommonInventoryRequest> mUpdateList = [];

    public int AddItem(int itemID) => AddItemAt(itemID, 0);

    public int AddItem(int itemID, int inQuantity) => AddItemAt(itemID, 0, quantity: inQuantity);

    public int AddItem(
        int itemID,
        bool updateServer,
        InventoryItemDataEventHandler? inCallback = null,
        object? inUserData = null,
        int inQuantity = 1
    ) => AddItemAt(itemID, 0, NoCategory, updateServer, inCallback, inUserData, inQuantity);

    /// <summary>
    /// Adds units and moves their row to an index in its list. An item that was never owned is added when its definition is loaded, which
    /// may be before this returns; then the result is -1.
    /// </summary>
    public int AddItemAt(
        int itemID,
        int idx,
        int categoryID = NoCategory,
        bool updateServer = false,
        InventoryItemDataEventHandler? callback = null,
        object? userData = null,
        int quantity = 1
    )
    {
        var change = Note(itemID, null, quantity);
        var place = FindItem(itemID, categoryID, out var list);
        UserItemData row;
        if (place >= 0)
        {
            row = list![place];
            row.Quantity += quantity;
        }
        else if (Item?.FirstOrDefault(held => held.Item?.ItemID == itemID) is { } former)
        {
            row = former;
            row.Quantity = quantity;
            AddToCategories(row);
            place = FindItem(itemID, categoryID, out list);
        }
        else
        {
            ItemData.Load(
                itemID,
                (_, item, _) =>
                {
                    if (item == null)
                        mUnknown[itemID] = mUnknown.GetValueOrDefault(itemID) + quantity;
                    var added = Receive(itemID, item, quantity, NoRow);
                    callback?.Invoke(added, userData);
                },
                null
            );
            if (updateServer)
                Save();
            return -1;
        }
        change.CommonInventoryID = row.UserInventoryID;
        if (list != null && place >= 0 && idx != place && idx >= 0 && idx < list.Count)
        {
            list.RemoveAt(place);
            list.Insert(idx, row);
        }
        if (updateServer)
            Save();
        callback?.Invoke(row, userData);
        return idx;
    }

    /// <summary>Returns an item to the inventory after it has been placed elsewhere.</summary>
    public void AddItem(UserItemData? inItem, bool updateServer, int quantity)
    {
        if (inItem?.Item == null)
            return;
        var change = Note(inItem.Item.ItemID, null, quantity);
        if (FindItem(inItem.Item.ItemID) is { } row)
        {
            row.Quantity += quantity;
            change.CommonInventoryID = row.UserInventoryID;
        }
        else
        {
            AddToCategories(
                new UserItemData
                {
                    Item = inItem.Item,
                    UserInventoryID = inItem.UserInventoryID,
                    Quantity = quantity,
                }
            );
        }
        if (updateServer)
            Save();
    }

    /// <summary>Returns the remaining quantity, or -1 if the item isn't in the inventory.</summary>
    public int RemoveItem(int itemID, bool updateServer, int inQuantity = 1, int userInventoryID = NoRow)
    {
        var row = userInventoryID != NoRow ? FindItemByUserInventoryID(userInventoryID) : FindItem(itemID);
        if (row == null)
        {
            Log.Error($"Removing item from inventory failed!! Item ID = {itemID}");
            return -1;
        }
        var left = Lower(row, inQuantity);
        Note(itemID, userInventoryID == NoRow ? null : userInventoryID, -inQuantity).CommonInventoryID =
            row.UserInventoryID;
        if (updateServer)
            Save();
        return left;
    }

    /// <summary>Removes units that the server has already removed.</summary>
    public int RemoveItem(UserItemData item, int inQuantity) => Lower(item, inQuantity);

    public void Save() => Save(null, null, null);

    /// <summary>Sends all changes to the server. Without a reply they are retried until there is one.</summary>
    public void Save(
        InventorySaveEventHandler? callback,
        object? userData,
        CommonInventoryDataInstance? instance = null
    )
    {
        mUpdateList.RemoveAll(change => change.Quantity == 0);
        if (mUpdateList.Count == 0)
        {
            callback?.Invoke(true, userData, null);
            return;
        }
        var changes = mUpdateList;
        var token = instance?.pUserToken ?? mToken;
        mUpdateList = [];
        foreach (var change in changes)
            if (change.Quantity > 0 || change.CommonInventoryID == NoRow)
                change.CommonInventoryID = null;
        mChanges.Send(
            () => CommonInventoryService.MakeSetCommonInventoryData(token, [.. changes], mContainerId, null, null),
            Reply<CommonInventoryResponse>.Then(response =>
            {
                var told = callback;
                callback = null;
                if (response is { Success: true })
                {
                    Apply(response, false, () => told?.Invoke(true, userData, response));
                    return;
                }
                ZVDebug.LogError("WEB SERVICE CALL SET_INVENTORY FAILED!!!");
                if (response == null && !mHasLeft)
                    RoutineRunner.RunRoutine(SendAgain());
                told?.Invoke(false, userData, null);
            })
        );
    }

    /// <summary>Discards all unsaved changes, since the server knows of them already.</summary>
    public void ClearSaveCache() => mUpdateList.Clear();

    /// <summary>Discards the unsaved change for units that the server itself has granted.</summary>
    public void ClearSaveCache(int itemID, int quantity) => Note(itemID, null, -quantity);

    private IEnumerator SendAgain()
    {
        yield return Wait.RealSeconds(SaveAgain);
        mChanges.SendAgain();
    }

    /// <summary>Merges a change with the unsaved one for the same item. Changes that cancel out aren't sent.</summary>
    private CommonInventoryRequest Note(int itemID, int? row, int quantity)
    {
        var change = mUpdateList.Find(known => row == null ? known.ItemID == itemID : known.CommonInventoryID == row);
        if (change == null)
            mUpdateList.Add(change = new CommonInventoryRequest { ItemID = itemID });
        change.Quantity += quantity;
        return change;
    }
}
