namespace DEZidaz.Currency;

using DEZidaz.Item;

/// <summary>
/// The child's coins and gems. Coins that are earned here go to the server half a minute later, or at once where that is asked for;
/// what is shown counts them from the first moment on. Gems only ever change on the server.
/// </summary>
public class Money : Component
{
    private const float UpdateDelay = 30;

    private static readonly List<SceneObject> mMessageObjectList = [];

    private static OwnershipChanges mChanges = new();
    private static UserGameCurrency mServerValue = new();
    private static string mOwner = "";
    private static int mDeltaGameCurrency;
    private static int mSentGameCurrency;
    private static float mUpdateServerTimer;
    private static bool mInitialized;

    static Money() =>
        Stage.Resetting += () =>
        {
            Forget();
            pInstance = null;
            mMessageObjectList.Clear();
        };

    public static Money? pInstance { get; private set; }

    public static bool pIsReady { get; private set; }

    /// <summary>With those that the server doesn't know yet.</summary>
    public static int pGameCurrency => (mServerValue.GameCurrency ?? 0) + mSentGameCurrency + mDeltaGameCurrency;

    public static int pCashCurrency => mServerValue.CashCurrency ?? 0;

    public static bool pUpdateToolbar
    {
        get;
        set
        {
            field = value;
            if (value)
                UpdateDisplay();
        }
    } = true;

    public static void Init()
    {
        if (pInstance != null)
            return;
        var host = new SceneObject("MoneyObj");
        host.Keep();
        pInstance = host.Add<Money>();
    }

    /// <summary>Takes the server's values anew.</summary>
    public static void ReInit()
    {
        Init();
        if (mInitialized)
            UpdateMoneyFromServer();
    }

    /// <summary>The child leaves: what it has earned is sent.</summary>
    public static void Reset()
    {
        if (pInstance == null)
            return;
        UpdateServer();
        OwnershipCalls.Finish();
        StageObject.Destroy(pInstance.Owner);
        pInstance = null;
        Forget();
    }

    /// <summary>Earned here, or spent if negative.</summary>
    public static void AddMoney(int inAmount, bool inForceUpdate)
    {
        if (!pIsReady)
            return;
        mDeltaGameCurrency += inAmount;
        if (mUpdateServerTimer <= 0)
            mUpdateServerTimer = UpdateDelay;
        if (inForceUpdate)
            UpdateServer();
        UpdateDisplay();
    }

    /// <summary>The server gives what a game pays in one step. Without an answer it is asked again, and gives it once.</summary>
    /// <param name="inPaid">Hears after each attempt how many coins it was.</param>
    internal static void TakePayout(ServiceCall.IParent inCall, Action<int> inPaid)
    {
        var changes = mChanges;
        changes.Send(
            () => inCall,
            Reply<AchievementReward[]>.Then(rewards =>
            {
                var coins = rewards?.Sum(reward => reward.Amount ?? 0) ?? 0;
                if (changes == mChanges && rewards == null)
                    mUpdateServerTimer = UpdateDelay;
                if (changes == mChanges)
                    AddToGameCurrency(coins);
                inPaid(coins);
            })
        );
    }

    /// <summary>Coins that the server has added by itself.</summary>
    public static void AddToGameCurrency(int inAmount)
    {
        if (!pIsReady)
            return;
        mServerValue.GameCurrency += inAmount;
        UpdateDisplay();
    }

    /// <summary>Gems that the server has added by itself.</summary>
    public static void AddToCashCurrency(int inAmount)
    {
        if (!pIsReady)
            return;
        mServerValue.CashCurrency += inAmount;
        UpdateDisplay();
    }

    /// <summary>Takes over what came with another reply.</summary>
    public static void SetMoney(UserGameCurrency inMoney)
    {
        if (!pIsReady)
            return;
        // After a purchase for the family only the gems are the child's, too.
        if (inMoney.UserID != null && !IsOwn(inMoney.UserID.Value))
            inMoney.GameCurrency = mServerValue.GameCurrency;
        mServerValue = inMoney;
        UpdateDisplay();
    }

    public static void UpdateMoneyFromServer()
    {
        var changes = mChanges;
        changes.SendAgain();
        OwnershipCalls.Run(
            Ask,
            Reply<UserGameCurrency>.Then(money =>
            {
                if (changes != mChanges)
                    return;
                // While a payment has no answer, nobody knows whether it is in there.
                if (money != null && !changes.pIsOpen)
                    mServerValue = money;
                else
                    ZVDebug.LogError("WEB SERVICE CALL GetUserGameCurrency FAILED!!!");
                UpdateDisplay();
            })
        );

        static bool Ask(ServiceEventHandler reply)
        {
            CurrencyService.GetUserGameCurrency(mOwner, reply, null);
            return true;
        }
    }

    /// <summary>Sends what was earned, without waiting for the half minute.</summary>
    public static void UpdateServer()
    {
        mUpdateServerTimer = 0;
        if (!pIsReady || mDeltaGameCurrency == 0 && !mChanges.pIsOpen)
            return;
        var owner = mOwner;
        var changes = mChanges;
        var amount = 0;
        changes.Send(
            Take,
            Reply<int?>.Then(total =>
            {
                if (changes != mChanges)
                {
                    // The child has left, and may be back by now.
                    if (owner == mOwner)
                        UpdateMoneyFromServer();
                    return;
                }
                if (total is int coins)
                {
                    mServerValue.GameCurrency = coins;
                    mSentGameCurrency -= amount;
                }
                else
                {
                    ZVDebug.LogError("WEB SERVICE CALL SetGameCurrency FAILED!!!");
                    mUpdateServerTimer = UpdateDelay;
                }
                UpdateDisplay();
            })
        );

        // More may have been earned while other calls were on their way.
        ServiceCall.IParent? Take()
        {
            if (changes != mChanges || mDeltaGameCurrency == 0)
                return null;
            amount = mDeltaGameCurrency;
            mSentGameCurrency += mDeltaGameCurrency;
            mDeltaGameCurrency = 0;
            return CurrencyService.MakeSetGameCurrency(amount, null, null);
        }
    }

    /// <summary>Coins make no sound by themselves; whoever shows them fly plays it.</summary>
    public static void PlaySound() { }

    /// <summary>The object hears "OnMoneyUpdated" now and with every change.</summary>
    public static void AddNotificationObject(SceneObject inObject)
    {
        if (!mMessageObjectList.Contains(inObject))
            mMessageObjectList.Add(inObject);
        inObject.Send("OnMoneyUpdated");
    }

    public static void RemoveNotificationObject(SceneObject inObject) => mMessageObjectList.Remove(inObject);

    public static void UpdateDisplay()
    {
        if (!pIsReady)
            return;
        mMessageObjectList.RemoveAll(listener => listener == null);
        foreach (var listener in mMessageObjectList.ToArray())
            listener.Send("OnMoneyUpdated");
    }

    protected override void Update()
    {
        if (!mInitialized && UserProfile.pProfileData != null)
            Begin(UserProfile.pProfileData);
        if (mUpdateServerTimer <= 0)
            return;
        mUpdateServerTimer -= Clock.Delta;
        if (mUpdateServerTimer <= 0)
            UpdateServer();
    }

    protected override void OnQuit()
    {
        if (CommonInventoryData.pIsReady)
            CommonInventoryData.pInstance!.Save();
        UpdateServer();
        OwnershipCalls.Finish();
    }

    private static void Begin(UserProfileData profile)
    {
        mInitialized = pIsReady = true;
        mOwner = profile.ID ?? "";
        mServerValue = new UserGameCurrency
        {
            GameCurrency = profile.GameCurrency ?? 0,
            CashCurrency = profile.CashCurrency ?? 0,
        };
        if (UnsentChanges.pHasSent)
            UpdateMoneyFromServer();
        UpdateDisplay();
    }

    private static bool IsOwn(Guid user) => Guid.TryParse(mOwner, out var own) && own == user;

    private static void Forget()
    {
        mServerValue = new UserGameCurrency();
        mChanges = new OwnershipChanges();
        mOwner = "";
        mDeltaGameCurrency = 0;
        mSentGameCurrency = 0;
        mUpdateServerTimer = 0;
        mInitialized = pIsReady = false;
    }
}
