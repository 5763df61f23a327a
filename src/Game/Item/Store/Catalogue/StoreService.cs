/*
 * Sends the two store requests through ServiceCall.Get, which gets the handler and user data
 * unchanged. ItemStoreDataLoader uses GetStore to fetch several stores at once.
 */
namespace DEZidaz.Store;

/// <summary>Client for the server's requests about stores.</summary>
public static class StoreService
{
    public const string PARAM_GET_STORE_REQUEST = "getStoreRequest";
    public const string PARAM_STORE_ID = "storeId";
    public const string GET_STORE = "GetStore";
    public const string GET_ITEMS_IN_STORE = "GetItemsInStore";

    /// <summary>
    /// The ids travel inside one GetStoreRequest, whose GetPopularItems stays true, so popular
    /// items are asked for as well.
    /// </summary>
    public static void GetStore(int[] inStoreIDs, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<GetStoreResponse>(
            WebService.mItemStoreURL,
            GET_STORE,
            inCallback,
            inUserData,
            (PARAM_GET_STORE_REQUEST, Utilities.ProcessSendObject(new GetStoreRequest { StoreIDs = inStoreIDs }))
        );

    /// <summary>
    /// Sends the bare id, and the reply is typed as a single store.
    /// </summary>
    public static void GetItemsInStoreData(int inStoreID, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Get<ItemsInStoreData>(
            WebService.mItemStoreURL,
            GET_ITEMS_IN_STORE,
            inCallback,
            inUserData,
            (PARAM_STORE_ID, inStoreID)
        );
}
