namespace DEZidaz;

using System.Collections;

/// <summary>Inventory of the child who plays.</summary>
public partial class CommonInventoryData
{
    private const float RetryPause = 5;

    private static CommonInventoryData? mInstance;
    private static object? mLogin;

    private Action? mReload;
    private string mToken = "";
    private bool mHasLeft;

    static CommonInventoryData() =>
        Stage.Resetting += () =>
        {
            mInstance = null;
            mLogin = null;
            pShowItemID = false;
        };

    public static bool pIsReady => mInstance != null;

    /// <summary>Null while the inventory is loading, which the first access starts.</summary>
    public static CommonInventoryData? pInstance
    {
        get
        {
            if (mInstance == null)
                Init();
            return mInstance;
        }
    }

    /// <summary>False while the server can't be reached: the inventory may be incomplete, and nothing can be bought.</summary>
    public bool pIsSynced { get; private set; } = true;

    public static void Init()
    {
        if (mLogin is null)
            Request();
    }

    /// <summary>Reloads the inventory after the server itself has changed it.</summary>
    public static void ReInit()
    {
        Leave();
        Request();
    }

    /// <summary>Saves and closes the inventory. Called when the child logs out.</summary>
    public static void Reset()
    {
        Leave();
        mLogin = null;
    }

    private static void Leave()
    {
        if (mInstance == null)
            return;
        mInstance.mHasLeft = true;
        mInstance.Save();
        mInstance = null;
    }

    private static void Request()
    {
        var login = mLogin = new object();
        UnsentChanges.Send();
        Load(
            (container, reply) => CommonInventoryService.GetCommonInventoryData(container, reply, null),
            1,
            WebService.pUserToken,
            () => ReferenceEquals(login, mLogin),
            inventory => mInstance = inventory
        );
    }

    /// <summary>
    /// Always provides an inventory. Without a reply from the server it is empty at first, and filled as soon as the server can be reached.
    /// </summary>
    /// <param name="token">Token with which changes are saved.</param>
    internal static void Load(
        Action<int, ServiceEventHandler> ask,
        int container,
        string token,
        Func<bool> isWanted,
        Action<CommonInventoryData> ready
    )
    {
        Try(null);

        void Try(CommonInventoryData? early)
        {
            early?.mChanges.SendAgain();
            OwnershipCalls.Run(
                reply =>
                {
                    if (!isWanted())
                        return false;
                    ask(container, reply);
                    return true;
                },
                Reply<CommonInventoryData>.Then(loaded =>
                {
                    if (isWanted())
                        Take(early, loaded);
                })
            );
        }

        void Take(CommonInventoryData? early, CommonInventoryData? loaded)
        {
            // While a change is unconfirmed, it is unknown whether this inventory includes it.
            if (loaded != null && early?.mChanges.pIsOpen != true)
            {
                loaded.Index();
                if (early == null)
                    Begin(loaded);
                else
                    early.TakeOver(loaded);
                return;
            }
            ZVDebug.LogError("WEB SERVICE CALL GetCommonInventoryData FAILED!!!");
            if (early == null)
                Begin(early = new CommonInventoryData { Item = [], pIsSynced = false });
            RoutineRunner.RunRoutine(TryAgain(early));
        }

        void Begin(CommonInventoryData inventory)
        {
            inventory.mContainerId = container;
            inventory.mToken = token;
            inventory.mReload = () => Try(inventory);
            ready(inventory);
        }

        IEnumerator TryAgain(CommonInventoryData early)
        {
            yield return Wait.RealSeconds(RetryPause);
            if (isWanted())
                Try(early);
        }
    }

    /// <summary>Reloads the inventory after a request without a reply, to learn its outcome. Until then nothing can be bought.</summary>
    internal void AskAgain()
    {
        if (!pIsSynced || mReload == null)
            return;
        pIsSynced = false;
        mReload();
    }

    private void Index()
    {
        Item ??= [];
        foreach (var row in Item)
        {
            AddToCategories(row);
            ItemData.AddToCache(row.Item);
        }
    }

    // Changes that were made during the loading are applied again.
    private void TakeOver(CommonInventoryData loaded)
    {
        var changes = mUpdateList;
        UserID = loaded.UserID;
        Item = loaded.Item;
        mUpdateList = [];
        mUnknown.Clear();
        pIsSynced = true;
        mInventory.Clear();
        foreach (var (category, rows) in loaded.mInventory)
            mInventory.Add(category, rows);
        TakeBack(changes);
        Money.UpdateMoneyFromServer();
        mUpdateCallback?.Invoke();
    }

    private void TakeBack(List<CommonInventoryRequest> changes)
    {
        foreach (var change in changes)
        {
            if (change.Quantity > 0)
                AddItem(change.ItemID!.Value, change.Quantity);
            else
                RemoveItem(change.ItemID!.Value, false, -change.Quantity);
        }
        Save();
    }
}
