namespace DEZidaz;

/// <summary>
/// Data of the parent's account while a child plays: inventory, messages, user record and the key-value record "Global". It is loaded with
/// the parent's token, which is active only while a request is built.
/// </summary>
public class ParentData
{
    private const string Global = "Global";

    private ArrayOfMessageInfo mMessageObject = new() { MessageInfo = [] };
    private bool mPairDataReady;

    static ParentData() => Stage.Resetting += Reset;

    public static ParentData? pInstance { get; private set; }

    public static bool pIsReady =>
        pInstance is { pInventory.pIsReady: true, pUserMessageReady: true, pUserInfoReady: true, mPairDataReady: true };

    /// <summary>True if the data can't be loaded, so that nobody waits for it.</summary>
    public static bool pHasFailed { get; private set; }

    public CommonInventoryDataInstance? pInventory { get; private set; }
    public UserInfo? pUserInfo { get; private set; }

    /// <summary>Key-value records of the parent, by id.</summary>
    public Dictionary<int, PairDataInstance> pPairData { get; } = [];

    /// <summary>True once the request for messages has ended, even if it failed.</summary>
    public bool pUserMessageReady { get; private set; }
    public bool pUserInfoReady { get; private set; }

    private string ParentID => pUserInfo?.UserID ?? LoginManager.pParentInfo?.UserID ?? "";

    private static string ParentToken => LoginManager.pParentInfo?.ApiToken ?? "";

    public static void Init()
    {
        if (pInstance != null)
            return;
        pHasFailed = false;
        pInstance = new ParentData();
        pInstance.Load();
    }

    /// <summary>Discards all data, including replies that are still to come.</summary>
    public static void Reset()
    {
        pInstance?.pInventory?.Drop();
        pInstance = null;
        pHasFailed = false;
    }

    public static void ReInitInventory()
    {
        if (pInstance == null)
            return;
        pInstance.pInventory?.Drop();
        pInstance.pInventory = CommonInventoryDataInstance.LoadByToken(ParentToken);
    }

    public static void AddTutorial(string inName)
    {
        if (PairDataConfig.GetPairDataID(Global) is { } id)
            pInstance?.UpdatePairData(id, inName, "1");
    }

    public static bool TutorialComplete(string inName) =>
        PairDataConfig.GetPairDataID(Global) is { } id && pInstance?.GetPairDataByID(id)?.KeyExists(inName) == true;

    public bool HasItem(int inItemID) => pInventory?.pData?.FindItem(inItemID) != null;

    public ArrayOfMessageInfo GetMessages() => mMessageObject;

    public void RemoveMessage(int? inQueueID)
    {
        if (inQueueID != null)
            mMessageObject.MessageInfo =
            [
                .. (mMessageObject.MessageInfo ?? []).Where(message => message.UserMessageQueueID != inQueueID),
            ];
    }

    public bool IsAgeEligible(int inAge) => (pUserInfo?.Age ?? 0) >= inAge;

    public void LoadPairData(int inID, PairDataEventHandler? inCallback, bool inForceLoad, object? inUserData)
    {
        if (!pPairData.TryGetValue(inID, out var entry) || inForceLoad && !entry.pIsLoading)
            pPairData[inID] = entry = new PairDataInstance(inID, ParentID);
        entry.Load(inCallback, inUserData, ParentID);
    }

    public PairDataInstance? GetPairDataInstanceByID(int inID) => pPairData.GetValueOrDefault(inID);

    public PairData? GetPairDataByID(int inID) => GetPairDataInstanceByID(inID)?._Data;

    public void UpdatePairData(int inID, string inKey, string inValue) =>
        GetPairDataByID(inID)?.SetValueAndSave(inKey, inValue, ParentID);

    public void SavePairData(int inID)
    {
        if (GetPairDataInstanceByID(inID) is { } entry)
            entry.Save(ParentID);
        else
            Log.Info($"PairData[{inID}] does not exist.");
    }

    private static void UnderParentToken(Action requests)
    {
        var child = WebService.pUserToken;
        WebService.SetToken(ParentToken);
        try
        {
            requests();
        }
        finally
        {
            WebService.SetToken(child);
        }
    }

    private void Load()
    {
        pInventory = CommonInventoryDataInstance.LoadByToken(ParentToken);
        UnderParentToken(() =>
        {
            MessageService.GetUserMessageQueue(false, false, Reply<ArrayOfMessageInfo>.Then(OnMessages), null);
            if (
                UserInfo.pInstance != null
                && ParentToken.Equals(UserInfo.pUserToken, StringComparison.OrdinalIgnoreCase)
            )
                TakeUser(UserInfo.pInstance);
            else
                TempServices.GetUserInfoByApiToken(Reply<UserInfo>.Then(OnUser), null);
        });
    }

    private void TakeUser(UserInfo user)
    {
        pUserInfo = user;
        pUserInfoReady = true;
        if (PairDataConfig.GetPairDataID(Global) is { } id)
            UnderParentToken(() => LoadPairData(id, PairDataLoaded, false, null));
        else
            pHasFailed = true;
    }

    private void PairDataLoaded(PairData? inData, object? inUserData)
    {
        if (!ReferenceEquals(this, pInstance))
            return;
        mPairDataReady = inData != null;
        pHasFailed |= inData == null;
    }

    // The reply may be for a parent who has logged out in the meantime.
    private void OnMessages(ArrayOfMessageInfo? messages)
    {
        if (!ReferenceEquals(this, pInstance))
            return;
        pUserMessageReady = true;
        if (messages != null)
            mMessageObject = messages;
    }

    private void OnUser(UserInfo? user)
    {
        if (!ReferenceEquals(this, pInstance))
            return;
        if (user != null)
            TakeUser(user);
        else
        {
            pUserInfoReady = true;
            pHasFailed = true;
        }
    }
}
