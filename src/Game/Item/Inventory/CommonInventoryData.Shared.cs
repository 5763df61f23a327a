namespace DEZidaz;

using System.Collections;

/// <summary>The inventory of the child that plays.</summary>
public partial class CommonInventoryData
{
    private const float RetryPause = 5;

    private static CommonInventoryData? mInstance;
    private static object? mLogin;

    static CommonInventoryData() => Stage.Resetting += () => (mInstance, mLogin, pShowItemID) = (null, null, false);

    public static bool pIsReady => mInstance != null;

    /// <summary>None while it loads, which asking for it begins.</summary>
    public static CommonInventoryData? pInstance
    {
        get
        {
            if (mInstance == null) Init();
            return mInstance;
        }
    }

    /// <summary>False while the server could not be asked: what stands here may not be all, and nothing can be bought.</summary>
    public bool pIsSynced { get; private set; } = true;

    public static void Init()
    {
        if (mLogin is null) Request();
    }

    /// <summary>Loads again, since the server has changed something by itself.</summary>
    public static void ReInit()
    {
        if (mInstance != null) mInstance.Save();
        mInstance = null;
        Request();
    }

    /// <summary>The child leaves.</summary>
    public static void Reset()
    {
        if (mInstance != null) mInstance.Save();
        (mInstance, mLogin) = (null, null);
    }

    private static void Request()
    {
        var login = mLogin = new object();
        Load((container, reply) => CommonInventoryService.GetCommonInventoryData(container, reply, null), 1, () => ReferenceEquals(login, mLogin), inventory => mInstance = inventory);
    }

    /// <summary>
    /// Always gives an inventory. If the server doesn't answer, it is an empty one, which takes over what there is as soon as the
    /// server can be reached.
    /// </summary>
    internal static void Load(Action<int, ServiceEventHandler> ask, int container, Func<bool> isWanted, Action<CommonInventoryData> ready)
    {
        Try(null);

        void Try(CommonInventoryData? early) => OwnershipCalls.Run(
            reply =>
            {
                if (!isWanted()) return false;
                ask(container, reply);
                return true;
            },
            (_, _, _, result, _) =>
            {
                if (!isWanted()) return;
                var loaded = result as CommonInventoryData;
                if (loaded != null)
                {
                    loaded.mContainerId = container;
                    loaded.Index();
                    if (early == null) ready(loaded);
                    else early.TakeOver(loaded);
                    return;
                }
                ZVDebug.LogError("WEB SERVICE CALL GetCommonInventoryData FAILED!!!");
                if (early == null) ready(early = new CommonInventoryData { Item = [], mContainerId = container, pIsSynced = false });
                RoutineRunner.RunRoutine(TryAgain(early));
            });

        IEnumerator TryAgain(CommonInventoryData early)
        {
            yield return Wait.RealSeconds(RetryPause);
            if (isWanted()) Try(early);
        }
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

    // What has changed here meanwhile still counts.
    private void TakeOver(CommonInventoryData loaded)
    {
        var changes = mUpdateList;
        (UserID, Item, mUpdateList, pIsSynced) = (loaded.UserID, loaded.Item, [], true);
        mInventory.Clear();
        foreach (var (category, rows) in loaded.mInventory) mInventory.Add(category, rows);
        foreach (var change in changes)
        {
            if (change.Quantity > 0) AddItem(change.ItemID!.Value, change.Quantity);
            else RemoveItem(change.ItemID!.Value, false, -change.Quantity);
        }
        Save();
        mUpdateCallback?.Invoke();
    }
}
