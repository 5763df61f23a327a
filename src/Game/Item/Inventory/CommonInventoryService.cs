/*
 * Turns inventory operations into requests to the server, whose replies reach the caller through
 * the callback. Reads go through Get and end in DoGet, while changes build their own call and end
 * in DoSet. Nothing is stored here, so applying a reply to the rows is left to the caller.
 * MakeSetCommonInventoryData is the exception among the public and internal methods: it returns
 * its call unsent.
 */
namespace DEZidaz;

/// <summary>Client for the server's requests about inventories.</summary>
public static class CommonInventoryService
{
    /// <summary>
    /// Names of the fields as they go into the request. Their spelling is uneven, such as
    /// ContainerId beside userId, and has to stay so, since they are part of what the server
    /// receives.
    /// </summary>
    public const string PARAM_STORE_ID = "storeId";
    public const string PARAM_CONTAINER_ID = "ContainerId";
    public const string PARAM_USER_ID = "userId";
    public const string PARAM_COMMON_INVENTORY_REQUEST_XML = "commonInventoryRequestXml";
    public const string PARAM_ITEM_ID_ARRAY_XML = "itemIDArrayXml";
    public const string PARAM_CURRENCY_TYPE = "currencyType";
    public const string PARAM_REQUEST = "request";
    public const string PARAM_USER_INVENTORY_COMMON_IDS = "userInventoryCommonIDs";
    public const string PARAM_COMMON_INVENTORY_ID = "commonInventoryID";
    public const string PARAM_PAIR_XML = "pairxml";
    public const string PARAM_USER_INVENTORY_ID = "userInventoryId";
    public const string PARAM_NUMBER_OF_USES = "numberOfUses";
    public const string ParamSellItemRequest = "sellItemsRequest";
    /// <summary>
    /// Method names, used with mContentURL or mContentV2URL. SellItems and SellItemsV2 share
    /// SELL_ITEMS but differ in address, fields and type of reply.
    /// </summary>
    public const string GET_COMMON_INVENTORY = "GetCommonInventory";
    public const string SET_COMMON_INVENTORY = "SetCommonInventory";
    public const string PURCHASE_ITEMS = "PurchaseItems";
    public const string REDEEM_ITEMS = "RedeemItems";
    public const string SELL_ITEMS = "SellItems";
    public const string SET_COMMON_INVENTORY_ATTRIBUTE = "SetCommonInventoryAttribute";
    public const string GET_COMMON_INVENTORY_BY_USER_ID = "GetCommonInventoryByUserID";
    public const string USE_INVENTORY = "UseInventory";

    public static void GetCommonInventoryData(int containerid, ServiceEventHandler? callback, object? userData) =>
        GetCommonInventoryData(WebService.pUserToken, containerid, callback, userData);

    /// <summary>
    /// The token alone decides whose inventory is read, as no user id is sent.
    /// CommonInventoryDataInstance.LoadByToken relies on this for other accounts.
    /// </summary>
    public static void GetCommonInventoryData(
        string token,
        int containerid,
        ServiceEventHandler? callback,
        object? userData
    ) => Get(GET_COMMON_INVENTORY, token, callback, userData, (PARAM_CONTAINER_ID, containerid));

    /// <summary>
    /// The session's own token goes with the request and userId names the owner, so the caller
    /// needs no token of that user.
    /// </summary>
    public static void GetCommonInventoryDataByUserID(
        string userId,
        int containerid,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        Get(
            GET_COMMON_INVENTORY_BY_USER_ID,
            WebService.pUserToken,
            callback,
            userData,
            (PARAM_CONTAINER_ID, containerid),
            (PARAM_USER_ID, userId)
        );

    /// <summary>
    /// Sends at once, without the queue of OwnershipCalls or the retries of OwnershipChanges. A
    /// caller that depends on the order of changes has to arrange it.
    /// </summary>
    public static void SetCommonInventoryData(
        CommonInventoryRequest[] commonInventoryRequests,
        int containerid,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        MakeSetCommonInventoryData(WebService.pUserToken, commonInventoryRequests, containerid, callback, userData)
            .DoSet();

    /// <summary>
    /// Leaves it to the caller when to run DoSet. The requests are turned into text here, so later
    /// changes to the array don't reach the call. Adding and removing use the same kind of request:
    /// a Quantity of 3 adds three units, -3 removes three.
    /// </summary>
    internal static ServiceCall<CommonInventoryResponse> MakeSetCommonInventoryData(
        string token,
        CommonInventoryRequest[] requests,
        int container,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        ServiceCall<CommonInventoryResponse>.Create(
            ServiceRequest
                .To(
                    WebService.mContentURL,
                    SET_COMMON_INVENTORY,
                    callback,
                    userData,
                    (PARAM_COMMON_INVENTORY_REQUEST_XML, Utilities.ProcessSendObject(requests)),
                    (PARAM_CONTAINER_ID, container)
                )
                .For(token)
                .Signed()
        );

    public static void PurchaseItems(
        int[] itemIDs,
        int currencyType,
        int inContainerid,
        int storeid,
        ServiceEventHandler? callback,
        object? userData
    ) => PurchaseItems(WebService.pUserToken, itemIDs, currencyType, inContainerid, storeid, callback, userData);

    /// <summary>
    /// Taking the token as an argument allows a purchase for an account other than the session's.
    /// Signed lists the four fields in an order of its own, store first, which differs from their
    /// order in the request.
    /// </summary>
    public static void PurchaseItems(
        string inUserToken,
        int[] itemIDs,
        int currencyType,
        int inContainerid,
        int storeid,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall<CommonInventoryResponse>
            .Create(
                ServiceRequest
                    .To(
                        WebService.mContentURL,
                        PURCHASE_ITEMS,
                        inCallback,
                        inUserData,
                        (PARAM_ITEM_ID_ARRAY_XML, Utilities.ProcessSendObject(itemIDs)),
                        (PARAM_CURRENCY_TYPE, currencyType),
                        (PARAM_STORE_ID, storeid),
                        (PARAM_CONTAINER_ID, inContainerid)
                    )
                    .For(inUserToken)
                    .Signed(PARAM_STORE_ID, PARAM_ITEM_ID_ARRAY_XML, PARAM_CONTAINER_ID, PARAM_CURRENCY_TYPE)
            )
            .DoSet();

    /// <summary>
    /// The whole request travels as one XML field to the V2 address. What the boxes contained comes
    /// back in PrizeItems of the reply.
    /// </summary>
    public static void RedeemItems(RedeemRequest redeemRequest, ServiceEventHandler? callback, object? userData) =>
        ServiceCall.Set<CommonInventoryResponse>(
            WebService.mContentV2URL,
            REDEEM_ITEMS,
            callback,
            userData,
            (PARAM_REQUEST, Utilities.SerializeToXml(redeemRequest))
        );

    /// <summary>
    /// The reply is a bare bool, so it tells neither the new number of coins nor which rows are
    /// left.
    /// </summary>
    public static void SellItems(
        int[] userInventoryCommonIDs,
        int containerid,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        ServiceCall<bool>
            .Create(
                ServiceRequest
                    .To(
                        WebService.mContentURL,
                        SELL_ITEMS,
                        callback,
                        userData,
                        (PARAM_USER_INVENTORY_COMMON_IDS, Utilities.ProcessSendObject(userInventoryCommonIDs)),
                        (PARAM_CONTAINER_ID, containerid)
                    )
                    .Signed(PARAM_CONTAINER_ID, PARAM_USER_INVENTORY_COMMON_IDS)
            )
            .DoSet();

    /// <summary>
    /// Packs all arguments into one SellItemsRequest. A row's id is repeated for each unit to sell:
    /// three units of row 7 are [7, 7, 7]. The reply is a CommonInventoryResponse, which has room
    /// for the new coins.
    /// </summary>
    public static void SellItemsV2(
        int[] userInventoryCommonIDs,
        int containerid,
        string inUserItemAttributeName,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        ServiceCall.Set<CommonInventoryResponse>(
            WebService.mContentV2URL,
            SELL_ITEMS,
            callback,
            userData,
            (
                ParamSellItemRequest,
                Utilities.ProcessSendObject(
                    new SellItemsRequest
                    {
                        ContainerID = containerid,
                        UserInventoryCommonIDs = userInventoryCommonIDs,
                        UserItemAttributeName = inUserItemAttributeName,
                    }
                )
            )
        );

    /// <summary>
    /// Takes the id of a row, not of an item, so the attributes belong to that row only.
    /// </summary>
    public static void SetCommonInventoryAttribute(
        int inventoryID,
        PairData pairData,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        ServiceCall.Set<bool>(
            WebService.mContentURL,
            SET_COMMON_INVENTORY_ATTRIBUTE,
            callback,
            userData,
            (PARAM_COMMON_INVENTORY_ID, inventoryID),
            (PARAM_PAIR_XML, Utilities.ProcessSendObject(pairData))
        );

    /// <summary>
    /// Only tells the server. Uses in the caller's UserItemData stays as it is until the caller
    /// changes it.
    /// </summary>
    public static void UseCommonInventoryData(
        int inventoryId,
        int numOfUse,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        ServiceCall.Set<bool>(
            WebService.mContentURL,
            USE_INVENTORY,
            callback,
            userData,
            (PARAM_USER_INVENTORY_ID, inventoryId),
            (PARAM_NUMBER_OF_USES, numOfUse)
        );

    /// <summary>
    /// Shared path of the reads, which differ only in method, token and fields. The fields are a
    /// span, so they must be used before this returns and can't be captured by a lambda.
    /// </summary>
    private static void Get(
        string method,
        string token,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, object? Value)> fields
    ) =>
        ServiceCall<CommonInventoryData>
            .Create(ServiceRequest.To(WebService.mContentURL, method, callback, userData, fields).For(token))
            .DoGet();
}
