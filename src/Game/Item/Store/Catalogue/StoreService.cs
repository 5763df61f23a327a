namespace DEZidaz.Store;

using System.Globalization;

/// <summary>The calls for what stores sell.</summary>
public static class StoreService
{
    public const string PARAM_GET_STORE_REQUEST = "getStoreRequest";
    public const string PARAM_STORE_ID = "storeId";
    public const string GET_STORE = "GetStore";
    public const string GET_ITEMS_IN_STORE = "GetItemsInStore";

    public static void GetStore(int[] inStoreIDs, ServiceEventHandler? inCallback, object? inUserData) =>
        Get<GetStoreResponse>(
            GET_STORE,
            PARAM_GET_STORE_REQUEST,
            Utilities.ProcessSendObject(new GetStoreRequest { StoreIDs = inStoreIDs }),
            inCallback,
            inUserData
        );

    public static void GetItemsInStoreData(int inStoreID, ServiceEventHandler? inCallback, object? inUserData) =>
        Get<ItemsInStoreData>(
            GET_ITEMS_IN_STORE,
            PARAM_STORE_ID,
            inStoreID.ToString(CultureInfo.InvariantCulture),
            inCallback,
            inUserData
        );

    private static void Get<T>(
        string method,
        string field,
        string value,
        ServiceEventHandler? callback,
        object? userData
    )
    {
        var request = new ServiceRequest
        {
            _Type = method,
            _EventDelegate = callback,
            _UserData = userData,
            _URL = WebService.mItemStoreURL + method,
        };
        WebService.AddCommon(request);
        request.AddParam(field, value);
        ServiceCall<T>.Create(request, ServiceCallType.NONE, ServiceCallContentType.Xml).DoGet();
    }
}
