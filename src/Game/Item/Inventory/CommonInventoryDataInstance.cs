namespace DEZidaz;

/// <summary>Inventory of another account, such as the parent's, with its own token.</summary>
public class CommonInventoryDataInstance
{
    private bool mIsDropped;

    public CommonInventoryData? pData { get; private set; }

    public string pUserID { get; private init; } = "";

    public string pUserToken { get; private init; } = "";

    public bool pIsReady => pData != null;

    public static CommonInventoryDataInstance LoadByToken(string inToken)
    {
        var instance = new CommonInventoryDataInstance { pUserToken = inToken };
        CommonInventoryData.Load(
            (container, reply) => CommonInventoryService.GetCommonInventoryData(inToken, container, reply, null),
            1,
            inToken,
            () => !instance.mIsDropped,
            instance.Begin
        );
        return instance;
    }

    /// <summary>Loads a user's inventory. For the child who plays, this is the shared instance.</summary>
    public static CommonInventoryDataInstance LoadByUserID(string inUserID)
    {
        if (UserInfo.pInstance?.UserID == inUserID && CommonInventoryData.pInstance is { } own)
            return new CommonInventoryDataInstance
            {
                pUserID = inUserID,
                pUserToken = WebService.pUserToken,
                pData = own,
            };
        var instance = new CommonInventoryDataInstance { pUserID = inUserID };
        CommonInventoryData.Load(
            (container, reply) =>
                CommonInventoryService.GetCommonInventoryDataByUserID(inUserID, container, reply, null),
            1,
            WebService.pUserToken,
            () => !instance.mIsDropped,
            instance.Begin
        );
        return instance;
    }

    /// <summary>Ends all attempts to load the inventory, since it is no longer needed.</summary>
    public void Drop() => mIsDropped = true;

    public UserItemData[]? GetItems(int category) => pData?.GetItems(category);

    public UserItemData[]? GetItems(int[] categories) => pData?.GetItems(categories);

    public int GetQuantity(int itemID) => pData?.GetQuantity(itemID) ?? 0;

    public void AddPurchaseItem(int itemID, int quantity) => pData?.AddPurchaseItem(itemID, quantity);

    /// <summary>Calls back with null while the inventory is loading.</summary>
    public void DoPurchase(int currencyType, int storeID, PurchaseEventHandler? callback)
    {
        if (pData != null)
            pData.DoPurchase(this, currencyType, storeID, callback);
        else
            callback?.Invoke(null);
    }

    private void Begin(CommonInventoryData inventory) => pData = inventory;
}
