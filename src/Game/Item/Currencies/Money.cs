namespace DEZidaz.Currency;

using DEZidaz.Item;

/// <summary>
/// Balance of the child's coins and gems. Earned coins are sent to the server after half a minute, or at once on request, but are part of
/// the balance from the start. Gems only ever change on the server.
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

    /// <summary>Balance of coins, including those that the server doesn't know of yet.</summary>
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

    /// <summary>Reloads the balance from the server.</summary>
    public static void ReInit()
    {
        Init();
        if (mInitialized)
            UpdateMoneyFromServer();
    }

    /// <summary>Sends all earned coins. Called when the child logs out.</summary>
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

    /// <summary>Adds coins that were earned here, or spends them if negative.</summary>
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

    /// <summary>Lets the server pay out the coins of a mini-game. Without a reply the request is retried, but paid only once.</summary>
    /// <param name="inPaid">Receives the number of coins after each attempt.</param>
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

    /// <summary>Adds coins that the server has already credited.</summary>
    public static void AddToGameCurrency(int inAmount)
    {
        if (!pIsReady)
            return;
        mServerValue.GameCurrency += inAmount;
        UpdateDisplay();
    }

    /// <summary>Adds gems that the server has already credited.</summary>
    public static void AddToCashCurrency(int inAmount)
    {
        if (!pIsReady)
            return;
        mServerValue.CashCurrency += inAmount;
        UpdateDisplay();
    }

    /// <summary>Takes over the balance that came with another reply.</summary>
    public static void SetMoney(UserGameCurrency inMoney)
    {
        if (!pIsReady)
            return;
        // After a purchase for the family this is the parent's balance, of which the child only shares the gems.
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
                // While a payment is unconfirmed, it is unknown whether this balance includes it.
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

    /// <summary>Sends earned coins now, without waiting for the delay.</summary>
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
                    // The child has logged out, and may be back by now.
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

        // More coins may have been earned while the request was queued.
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

    /// <summary>Does nothing: coins are silent, unless a screen that animates them plays a sound.</summary>
    public static void PlaySound() { }

    /// <summary>Sends "OnMoneyUpdated" to the object, now and whenever the balance changes.</summary>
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
