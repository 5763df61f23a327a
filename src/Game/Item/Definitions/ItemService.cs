/*
 * Starts requests to the item store and returns at once; the reply reaches the callback as one
 * ItemData or as an ArrayOfItemData.
 */
namespace DEZidaz.Item;

/// <summary>Client for the server's requests about item definitions.</summary>
public static class ItemService
{
    public const string GET_ITEM = "GetItem";
    public const string GET_ITEMS = "GetItems";

    public static void Get(int inItemID, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<ItemData>(WebService.mItemStoreURL, GET_ITEM, inCallback, inUserData, ("itemId", inItemID));

    /// <summary>
    /// Unlike the plain id in Get, the product group and all ids travel in the one parameter
    /// "itemRequests", as a GetItemRequest turned into sendable form by ProcessSendObject.
    /// </summary>
    public static void GetItems(
        int inProductGroupID,
        List<int> inItemIDs,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.Get<ArrayOfItemData>(
            WebService.mItemStoreURL,
            GET_ITEMS,
            inCallback,
            inUserData,
            (
                "itemRequests",
                Utilities.ProcessSendObject(
                    new GetItemRequest { ProductGroupID = inProductGroupID, ItemIDs = inItemIDs }
                )
            )
        );
}
