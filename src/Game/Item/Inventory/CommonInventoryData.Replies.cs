/*
 * Sends purchases, sales, loot box openings and uses through OwnershipCalls, and changes
 * quantities only once the server has agreed. Units for a purchase or sale are first collected in
 * mItemPurchase, which DoPurchase or DoSell then empties. Replies with new rows pass through
 * Receive to Apply, which loads each item's definition before its row is added and calls back
 * after the last one. If no reply comes, the outcome is unknown, so AskAgain reloads the inventory
 * instead of guessing.
 */
namespace DEZidaz;

/// <summary>Buys, sells and uses items. Each reply goes to the callback of its own request.</summary>
public partial class CommonInventoryData
{
    /// <summary>
    /// Stands for a missing row id. A row that was added here keeps it until a reply brings the
    /// server's id.
    /// </summary>
    private const int NoRow = -1;

    // Units of the next purchase or sale, by the id of the item or row.
    private readonly OrderedDictionary<int, int> mItemPurchase = [];

    /// <summary>
    /// Amounts for the same key add up: 2 and then 3 make 5.
    /// </summary>
    public void AddPurchaseItem(int itemID, int amount) =>
        mItemPurchase[itemID] = mItemPurchase.GetValueOrDefault(itemID) + amount;

    public void DoPurchase(int currencyType, int storeID, PurchaseEventHandler? callback) =>
        DoPurchase(null, currencyType, storeID, callback);

    /// <summary>Buys the added items. Coins that were earned here are sent first, so that they can be spent.</summary>
    public void DoPurchase(
        CommonInventoryDataInstance? instance,
        int currencyType,
        int storeID,
        PurchaseEventHandler? callback
    )
    {
        // This empties the collection even if the purchase is turned down below, so a new attempt
        // must add its items again.
        var units = TakeUnits();
        if (units.Length == 0)
            return;
        // The inventory may be incomplete while it isn't synced, so nothing is sent and the
        // callback gets null.
        if (!pIsSynced)
        {
            callback?.Invoke(null);
            return;
        }
        Money.UpdateServer();
        OwnershipCalls.Run(
            reply =>
            {
                CommonInventoryService.PurchaseItems(
                    instance?.pUserToken ?? mToken,
                    units,
                    currencyType,
                    mContainerId,
                    storeID,
                    reply,
                    null
                );
                return true;
            },
            Reply<CommonInventoryResponse>.Then(response => Receive(response, [], callback))
        );
    }

    /// <summary>
    /// Every row must have its Item, since the request is built from the item ids.
    /// </summary>
    public void RedeemItem(UserItemData item, int itemCount, PurchaseEventHandler? callback) =>
        RedeemItems([item], itemCount, callback);

    /// <summary>Opens loot boxes, which are replaced by their contents.</summary>
    public void RedeemItems(List<UserItemData> items, int itemCount, PurchaseEventHandler? callback)
    {
        var request = new RedeemRequest
        {
            ItemID = [.. items.Select(row => row.Item!.ItemID)],
            RedeemItemFetchCount = itemCount,
        };
        OwnershipCalls.Run(
            reply =>
            {
                CommonInventoryService.RedeemItems(request, reply, null);
                return true;
            },
            Reply<CommonInventoryResponse>.Then(response => Receive(response, items, callback))
        );
    }

    /// <summary>
    /// Sales share the collection with purchases, but their keys are row ids instead of item ids.
    /// Finish one kind with DoSell or DoPurchase before collecting the other.
    /// </summary>
    public void AddSellItem(int userInventoryID, int amount) => AddPurchaseItem(userInventoryID, amount);

    public void DoSell(SellEventHandler? callback)
    {
        var units = TakeUnits();
        if (units.Length == 0)
            return;
        OwnershipCalls.Run(
            reply =>
            {
                CommonInventoryService.SellItems(units, mContainerId, reply, null);
                return true;
            },
            Reply<bool?>.Then(isSold =>
            {
                // Null means that there was no reply, so the units may have been sold after all;
                // false is a plain refusal and needs no reload.
                if (isSold == null)
                    AskAgain();
                if (isSold != true)
                {
                    ZVDebug.LogError("WEB SERVICE CALL SELL_ITEMS FAILED!!!");
                    callback?.Invoke(false);
                    return;
                }
                // A row id occurs once for each unit sold, so 7, 7, 7 lowers row 7 by three. Rows
                // that have left the inventory in the meantime are skipped.
                foreach (var unit in units)
                    if (FindItemByUserInventoryID(unit) is { } row)
                        Lower(row, 1);
                Money.UpdateMoneyFromServer();
                mUpdateCallback?.Invoke();
                // Queued behind the request for the balance, so that the seller sees the new one.
                OwnershipCalls.Run(
                    _ =>
                    {
                        callback?.Invoke(true);
                        // No request was started here, so there is no reply to wait for; the other
                        // calls return true.
                        return false;
                    },
                    (_, _, _, _, _) => { }
                );
            })
        );
    }

    /// <summary>Reduces the remaining uses of an item. A unit that is used up is removed.</summary>
    public void UseItem(UserItemData item, int use, InventorySaveEventHandler? callback, object? userData) =>
        OwnershipCalls.Run(
            reply =>
            {
                CommonInventoryService.UseCommonInventoryData(item.UserInventoryID, use, reply, null);
                return true;
            },
            Reply<bool?>.Then(isUsed =>
            {
                if (isUsed == null)
                    AskAgain();
                if (isUsed != true)
                {
                    ZVDebug.LogError("WEB SERVICE CALL UseCommonInventoryData FAILED!!!");
                }
                else
                {
                    item.Uses -= use;
                    // Begins the next unit when one is used up. With 2 units, 1 use left and 5
                    // uses per unit, one use leaves 1 unit with 5 uses. After the last unit, the
                    // row is gone and its uses aren't refilled.
                    if (item.Uses < 1 && Lower(item, 1) > 0)
                        item.Uses = item.Item?.Uses ?? 0;
                    mUpdateCallback?.Invoke();
                }
                callback?.Invoke(isUsed == true, userData, null);
            })
        );

    public void UpdateItemAttributes(int inventoryID, PairData? pairData, InventorySetAttributeEventHandler? callback)
    {
        // Without data or a matching row nothing is sent, and the callback isn't called.
        if (pairData == null || FindItemByUserInventoryID(inventoryID) is not { } row)
            return;
        // Takes effect here at once; the reply only tells the callback how the request ended.
        row.UserItemAttributes = pairData;
        OwnershipCalls.Run(
            reply =>
            {
                CommonInventoryService.SetCommonInventoryAttribute(inventoryID, pairData, reply, null);
                return true;
            },
            Reply<bool>.Then(
                (isSet, hasFailed) =>
                {
                    if (hasFailed)
                        ZVDebug.LogError("WEB SERVICE CALL SetCommonInventoryAttribute FAILED!!!");
                    callback?.Invoke(isSet);
                }
            )
        );
    }

    private int[] TakeUnits()
    {
        // Repeats each key once per unit, in the order of adding: 5 with amount 2 and 8 with
        // amount 1 give 5, 5, 8. Negative amounts count as 0, because Repeat would throw on them.
        int[] units = [.. mItemPurchase.SelectMany(entry => Enumerable.Repeat(entry.Key, Math.Max(entry.Value, 0)))];
        mItemPurchase.Clear();
        return units;
    }

    /// <summary>
    /// Handles the replies to purchases and redemptions; for a purchase, the list of opened boxes
    /// is empty.
    /// </summary>
    private void Receive(CommonInventoryResponse? response, List<UserItemData> opened, PurchaseEventHandler? callback)
    {
        if (response == null)
        {
            ZVDebug.LogError("WEB SERVICE CALL PURCHASE_ITEMS FAILED!!!");
            AskAgain();
        }
        // Also true for a missing reply, so the callback gets either null or the server's refusal.
        if (response is not { Success: true })
        {
            callback?.Invoke(response);
            return;
        }
        // Boxes are given up only after success, one unit for each row in the list.
        foreach (var box in opened)
            Lower(box, 1);
        foreach (var prize in response.PrizeItems)
            prize.MysteryPrizeItems.ForEach(ItemData.AddToCache);
        if (response.UserGameCurrency != null)
            Money.SetMoney(response.UserGameCurrency);
        Apply(response, true, () => callback?.Invoke(response));
    }

    /// <summary>Adds the rows of a reply, and calls back when all item definitions are loaded.</summary>
    private void Apply(CommonInventoryResponse response, bool addsUnits, Action done)
    {
        var rows = response.CommonInventoryIDs ?? [];
        // The extra one is for the final CountDown after the loop. Definitions may load at once,
        // and without it the count could reach 0 before all rows were requested. It also lets a
        // reply without rows finish.
        var left = rows.Length + 1;
        foreach (var row in rows)
        {
            ItemData.Load(
                row.ItemID,
                (_, item, _) =>
                {
                    // A purchased row brings one unit. A save's units were already counted when
                    // they were added, so they bring 0 here, except those that waited in mUnknown
                    // for a definition; removing that entry keeps them from being counted twice.
                    var units = addsUnits ? 1 : 0;
                    if (item != null && mUnknown.Remove(row.ItemID, out var early))
                        units += early;
                    Receive(row.ItemID, item, units, row.CommonInventoryID);
                    CountDown();
                },
                null
            );
        }
        CountDown();

        void CountDown()
        {
            if (--left > 0)
                return;
            mUpdateCallback?.Invoke();
            done();
        }
    }

    /// <summary>
    /// Adds received units. Items with a limited number of uses have a row for each unit; all others share one, which keeps its first ID.
    /// </summary>
    private UserItemData Receive(int itemID, ItemData? item, int quantity, int rowID)
    {
        // Looks for the row id first, then for the shared row of an item without limited uses, or
        // for a row still waiting for its id. So a limited item added here gets id 12 from the
        // save's reply instead of a second row. Listed rows have an Item, because AddToCategories
        // rejects others.
        var row = (rowID != NoRow ? FindItemByUserInventoryID(rowID) : null)
            ?? Rows.FirstOrDefault(held =>
                held.Item!.ItemID == itemID && (held.Item.Uses < 1 || held.UserInventoryID == NoRow && rowID != NoRow)
            );
        if (row == null)
        {
            row = new UserItemData
            {
                Item = item,
                UserInventoryID = rowID,
                Quantity = quantity,
                Uses = item?.Uses ?? 0,
            };
            // The reply to a save can contain rows that have been removed in the meantime.
            if (quantity > 0)
                AddToCategories(row);
            return row;
        }
        // Only a missing id is filled in; later units in a shared row don't replace the one it
        // has.
        if (row.UserInventoryID == NoRow)
            row.UserInventoryID = rowID;
        row.Quantity += quantity;
        row.Uses = row.Item!.Uses;
        return row;
    }
}
