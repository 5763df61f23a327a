namespace DEZidaz;

using System.Globalization;

/// <summary>The calls of the inventory.</summary>
public static class CommonInventoryService
{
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

    public static void GetCommonInventoryData(
        string token,
        int containerid,
        ServiceEventHandler? callback,
        object? userData
    ) => Get(GET_COMMON_INVENTORY, token, callback, userData, (PARAM_CONTAINER_ID, Text(containerid)));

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
            (PARAM_CONTAINER_ID, Text(containerid)),
            (PARAM_USER_ID, userId)
        );

    public static void SetCommonInventoryData(
        CommonInventoryRequest[] commonInventoryRequests,
        int containerid,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        MakeSetCommonInventoryData(WebService.pUserToken, commonInventoryRequests, containerid, callback, userData)
            .DoSet();

    internal static ServiceCall<CommonInventoryResponse> MakeSetCommonInventoryData(
        string token,
        CommonInventoryRequest[] requests,
        int container,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        Make<CommonInventoryResponse>(
            WebService.mContentURL,
            SET_COMMON_INVENTORY,
            token,
            callback,
            userData,
            (PARAM_COMMON_INVENTORY_REQUEST_XML, Utilities.ProcessSendObject(requests)),
            (PARAM_CONTAINER_ID, Text(container))
        );

    public static void PurchaseItems(
        int[] itemIDs,
        int currencyType,
        int inContainerid,
        int storeid,
        ServiceEventHandler? callback,
        object? userData
    ) => PurchaseItems(WebService.pUserToken, itemIDs, currencyType, inContainerid, storeid, callback, userData);

    public static void PurchaseItems(
        string inUserToken,
        int[] itemIDs,
        int currencyType,
        int inContainerid,
        int storeid,
        ServiceEventHandler? inCallback,
        object? inUserData
    )
    {
        var items = Utilities.ProcessSendObject(itemIDs);
        var currency = Text(currencyType);
        var store = Text(storeid);
        var container = Text(inContainerid);
        var request = Build(
            WebService.mContentURL,
            PURCHASE_ITEMS,
            inUserToken,
            inCallback,
            inUserData,
            (PARAM_ITEM_ID_ARRAY_XML, items),
            (PARAM_CURRENCY_TYPE, currency),
            (PARAM_STORE_ID, store),
            (PARAM_CONTAINER_ID, container)
        );
        // The signature has an order of its own.
        WebService.Sign(request, inUserToken, store, items, container, currency);
        ServiceCall<CommonInventoryResponse>.Create(request).DoSet();
    }

    public static void RedeemItems(RedeemRequest redeemRequest, ServiceEventHandler? callback, object? userData) =>
        Set<CommonInventoryResponse>(
            WebService.mContentV2URL,
            REDEEM_ITEMS,
            null,
            callback,
            userData,
            (PARAM_REQUEST, Utilities.SerializeToXml(redeemRequest))
        );

    public static void SellItems(
        int[] userInventoryCommonIDs,
        int containerid,
        ServiceEventHandler? callback,
        object? userData
    )
    {
        var rows = Utilities.ProcessSendObject(userInventoryCommonIDs);
        var container = Text(containerid);
        var request = Build(
            WebService.mContentURL,
            SELL_ITEMS,
            null,
            callback,
            userData,
            (PARAM_USER_INVENTORY_COMMON_IDS, rows),
            (PARAM_CONTAINER_ID, container)
        );
        WebService.Sign(request, null, container, rows);
        ServiceCall<bool>.Create(request).DoSet();
    }

    public static void SellItemsV2(
        int[] userInventoryCommonIDs,
        int containerid,
        string inUserItemAttributeName,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        Set<CommonInventoryResponse>(
            WebService.mContentV2URL,
            SELL_ITEMS,
            null,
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

    public static void SetCommonInventoryAttribute(
        int inventoryID,
        PairData pairData,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        Set<bool>(
            WebService.mContentURL,
            SET_COMMON_INVENTORY_ATTRIBUTE,
            null,
            callback,
            userData,
            (PARAM_COMMON_INVENTORY_ID, Text(inventoryID)),
            (PARAM_PAIR_XML, Utilities.ProcessSendObject(pairData))
        );

    public static void UseCommonInventoryData(
        int inventoryId,
        int numOfUse,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        Set<bool>(
            WebService.mContentURL,
            USE_INVENTORY,
            null,
            callback,
            userData,
            (PARAM_USER_INVENTORY_ID, Text(inventoryId)),
            (PARAM_NUMBER_OF_USES, Text(numOfUse))
        );

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static void Get(
        string method,
        string token,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string, string)> fields
    ) =>
        ServiceCall<CommonInventoryData>
            .Create(Build(WebService.mContentURL, method, token, callback, userData, fields))
            .DoGet();

    private static void Set<T>(
        string endpoint,
        string method,
        string? token,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, string Value)> fields
    ) => Make<T>(endpoint, method, token, callback, userData, fields).DoSet();

    // Every field is signed, in its order.
    private static ServiceCall<T> Make<T>(
        string endpoint,
        string method,
        string? token,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, string Value)> fields
    )
    {
        var request = Build(endpoint, method, token, callback, userData, fields);
        var values = new string[fields.Length];
        for (var i = 0; i < values.Length; i++)
            values[i] = fields[i].Value;
        WebService.Sign(request, token, values);
        return ServiceCall<T>.Create(request);
    }

    private static ServiceRequest Build(
        string endpoint,
        string method,
        string? token,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, string Value)> fields
    )
    {
        var request = new ServiceRequest
        {
            _Type = method,
            _EventDelegate = callback,
            _UserData = userData,
            _URL = endpoint + method,
        };
        if (token != null)
            request.AddParam(WebService.PARAM_API_TOKEN, token);
        WebService.AddCommon(request);
        foreach (var (name, value) in fields)
            request.AddParam(name, value);
        return request;
    }
}
