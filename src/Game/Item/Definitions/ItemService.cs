namespace DEZidaz.Item;

using System.Globalization;

/// <summary>The calls for definitions.</summary>
public static class ItemService
{
    public const string GET_ITEM = "GetItem";
    public const string GET_ITEMS = "GetItems";

    public static void Get(int inItemID, ServiceEventHandler? inCallback, object? inUserData) =>
        Ask<ItemData>(GET_ITEM, "itemId", inItemID.ToString(CultureInfo.InvariantCulture), inCallback, inUserData);

    public static void GetItems(
        int inProductGroupID,
        List<int> inItemIDs,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        Ask<ArrayOfItemData>(
            GET_ITEMS,
            "itemRequests",
            Utilities.ProcessSendObject(new GetItemRequest { ProductGroupID = inProductGroupID, ItemIDs = inItemIDs }),
            inCallback,
            inUserData
        );

    private static void Ask<T>(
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
