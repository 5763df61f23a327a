namespace DEZidaz;

/// <summary>
/// Validates the login token every two minutes, and returns to the login scene if it has become invalid. After a pause in the background it
/// synchronizes the server time and may reload the level.
/// </summary>
public class TokenMonitor : ZVBehaviour
{
    /// <summary>Seconds in the background after which the level is reloaded.</summary>
    private const float mOnPauseReloadingThreshold = 15;

    /// <summary>Maximum difference in seconds between the device's clock and the time that the game has counted.</summary>
    private const double mMostDrift = 5;

    private static TokenMonitor? mInstance;
    private static double mLastCheckTime;
    private static bool mMonitorToken = true;
    private static bool mRefreshServerTime;
    private static bool mReloadSceneAllowed = true;
    private static double mTimeWhenItWasMinimized;

    /// <summary>Start of the game by the device's clock, in UTC.</summary>
    private static DateTime mTimeWhenItBegan;

    public float _TokenCheckSeconds = 120;

    private UIGenericDB? mUIGenericDB;

    static TokenMonitor() =>
        Stage.Resetting += () =>
        {
            mInstance = null;
            mLastCheckTime = 0;
            mMonitorToken = true;
            mRefreshServerTime = false;
            mReloadSceneAllowed = true;
            pCheckToken = false;
            pHaveCheckedToken = false;
            NumTimesThatHasPaused = 0;
            OnTokenStatus = null;
        };

    /// <summary>Callback that receives the status of the login token.</summary>
    public delegate void TokenStatus(ApiTokenStatus inStatus);

    /// <summary>Raised for each reply of the server.</summary>
    public static event TokenStatus? OnTokenStatus;

    /// <summary>True while a user is logged in, so that there is a token to check.</summary>
    public static bool pCheckToken { get; set; }
    public static bool pHaveCheckedToken { get; set; }
    public static int NumTimesThatHasPaused { get; private set; }

    public static bool pReloadSceneAllowed
    {
        get => mReloadSceneAllowed;
        set
        {
            mReloadSceneAllowed = value;
            mTimeWhenItWasMinimized = Clock.Real;
        }
    }

    /// <summary>Validates the token; without a login it counts as checked.</summary>
    public static void CheckToken()
    {
        if (pCheckToken)
            WebService.IsValidApiToken(Reply<ApiTokenStatus?>.Then(ServiceEventHandler), null);
        else
            pHaveCheckedToken = true;
    }

    public static void ForceCheckToken()
    {
        pHaveCheckedToken = false;
        CheckToken();
        mLastCheckTime = Clock.Real;
    }

    public static void ServiceEventHandler(ApiTokenStatus? answer, bool hasFailed)
    {
        if (answer is not { } status)
        {
            ZVDebug.LogError(
                hasFailed
                    ? "WEB SERVICE CALL IS_VALID_TOKEN FAILED!!!"
                    : "WEB SERVICE CALL IS_VALID_TOKEN RETURNED NO DATA!!!"
            );
            UIErrorHandler.ShowErrorUI(ErrorMessageType.VALIDATE_TOKEN_FAILED);
            return;
        }
        OnTokenStatus?.Invoke(status);
        pHaveCheckedToken = status == ApiTokenStatus.TokenValid;
        if (pHaveCheckedToken)
            return;
        if (mInstance != null)
            mInstance.Tell(status == ApiTokenStatus.UserLoggedInFromAnotherLocation);
        mMonitorToken = false;
    }

    public void OnOK()
    {
        if (mUIGenericDB != null)
            mUIGenericDB.Destroy();
        mUIGenericDB = null;
        ResourceManager.DestroyLoadScreen();
        mMonitorToken = true;
        LoginManager.LoginAgain();
    }

    protected override void OnCreate()
    {
        if (Utilities.GivesWay(this, mInstance))
            return;
        mInstance = this;
        Owner.Keep();
    }

    protected override void Start()
    {
        mMonitorToken = true;
        mLastCheckTime = Clock.Real;
        HasSlept();
    }

    protected override void Update()
    {
        if (HasSlept() && ServerTime.pIsReady)
            mRefreshServerTime = true;
        if (ProductConfig.pIsReady && mMonitorToken && Clock.Real > mLastCheckTime + _TokenCheckSeconds)
        {
            CheckToken();
            mLastCheckTime = Clock.Real;
        }
        if (!mRefreshServerTime || !Utilities.IsConnectedToWWW())
            return;
        mRefreshServerTime = false;
        ServerTime.Init(true);
        // The family may have traveled to another time zone.
        TimeZoneInfo.ClearCachedData();
    }

    protected override void OnPause(bool paused)
    {
        var mayReload = mReloadSceneAllowed && GameDataConfig.CanReloadOnMinimize();
        if (paused)
        {
            mTimeWhenItWasMinimized = Clock.Real;
            return;
        }
        NumTimesThatHasPaused++;
        if (ServerTime.pIsReady)
            mRefreshServerTime = true;
        if (ResourceManager.pForceDisableLevelReload)
            ResourceManager.pForceDisableLevelReload = false;
        else if (mayReload && Clock.Real - mTimeWhenItWasMinimized > mOnPauseReloadingThreshold)
            ResourceManager.LoadLevel(ResourceManager.pCurrentLevel);
    }

    // True if the computer was asleep while the game was open: the game's clock stood still, so its date may be wrong.
    private static bool HasSlept()
    {
        var before = mTimeWhenItBegan;
        mTimeWhenItBegan = DateTime.UtcNow.AddSeconds(-Clock.Real);
        return Math.Abs((mTimeWhenItBegan - before).TotalSeconds) > mMostDrift;
    }

    private void Tell(bool isElsewhere)
    {
        ZVDebug.Log(isElsewhere ? "Logged in from another location" : "---- Token Expired -----");
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        mUIGenericDB = GameUtilities.Tell(this, "", OnOK);
        var text = isElsewhere
            ? ProductConfig.pInstance?.LoginFromOtherLocationText
            : ProductConfig.pInstance?.TokenExpiredText;
        if (mUIGenericDB == null)
            return;
        mUIGenericDB.SetText(text?.GetLocalizedString() ?? "", !isElsewhere);
        // A tap on the text closes the dialog, too, so it has to do the same.
        mUIGenericDB._TextMessage = mUIGenericDB._OKMessage;
    }
}
