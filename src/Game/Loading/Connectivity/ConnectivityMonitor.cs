namespace DEZidaz;

using System.Collections;

/// <summary>Monitors the connection for as long as the program runs. While it is lost, the game pauses behind a dialog.</summary>
public class ConnectivityMonitor : Component
{
    private static bool mCheckingForConnectivity;
    private static OnInternetAvailable? OnConnectedHandlers;
    private static OnInternetUnavailable? OnDisconnectedHandlers;

    public List<string> _ScenesToIgnore = ["Startup", "LoginDM"];
    public float _ConnectionTimeout = 5;
    public bool _InternetOn = true;
    public LocaleString _NoNetworkText = new("The game's home server isn't responding. Please try again in a moment.");
    public LocaleString _NoNetworkTitleText = new("One moment");
    public LocaleString _NetworkCheckText = new("Checking Connection....");
    public LocaleString _RetryButtonText = new("Retry");
    public LocaleString _ReLoginText = new("Unable to load data! Please login again.");
    public LocaleString _ReLoginTitleText = new("Error Retry");
    public LocaleString _NoConnectionAtStartupText = new("The game's home server isn't responding yet.");

    /// <summary>Spoken message about the lost connection, for those who can't read.</summary>
    public SoundClip? _NoNetworkVO;

    /// <summary>Spoken message about the restored connection.</summary>
    public SoundClip? _ConnectedVO;

    private const int StartupPriority = 10;

    private float mCurrentTime;
    private bool mIsConnected = true;
    private AvatarState? mCachedState;
    private bool mConnectionLostErrorMsg;
    private bool mNoConnectionAtStartup = true;
    private bool mEnableCheck = true;
    private UIErrorHandler? mErrorDB;

    static ConnectivityMonitor() =>
        Stage.Resetting += () =>
        {
            mCheckingForConnectivity = false;
            OnConnectedHandlers = null;
            OnDisconnectedHandlers = null;
        };

    public delegate void OnInternetAvailable();

    public delegate void OnInternetUnavailable();

    private bool IsOnline => Utilities.IsConnectedToWWW() && _InternetOn;

    /// <summary>
    /// True if a critical error is shown while the connection is lost. That dialog is silent, so a child who can't read needs the spoken
    /// one.
    /// </summary>
    private bool IsSilentlyLost =>
        !IsOnline
        && OnDisconnectedHandlers == null
        && UIErrorHandler.pInstance.OrNull() is { pErrorMessageType: ErrorMessageType.CRITICAL_ERROR };

    /// <summary>Makes the next check report its result even if nothing has changed.</summary>
    public static void ForceCheck() => mCheckingForConnectivity = true;

    /// <summary>Adds a handler for a restored connection. As long as there are any handlers, they replace the dialog.</summary>
    public static void AddConnectionHandler(OnInternetAvailable inHandler) => OnConnectedHandlers += inHandler;

    public static void AddDisconnectionHandler(OnInternetUnavailable inHandler) => OnDisconnectedHandlers += inHandler;

    public static void RemoveConnectionHandler(OnInternetAvailable inHandler)
    {
        OnConnectedHandlers -= inHandler;
        ForceCheck();
    }

    public static void RemoveDisconnectionHandler(OnInternetUnavailable inHandler)
    {
        OnDisconnectedHandlers -= inHandler;
        ForceCheck();
    }

    public void OnConnectionAvailable()
    {
        mCheckingForConnectivity = false;
        if (mErrorDB != null && mErrorDB.pErrorMessageType == ErrorMessageType.CONNECTION_UNAVAILABLE)
        {
            mErrorDB.ExitDB();
            Speech.Say(_ConnectedVO);
        }
        mErrorDB = null;
        ResumeAvatar();
    }

    public void OnRetry()
    {
        if (mErrorDB != null)
        {
            mErrorDB.SetButtonVisibility(false);
            mErrorDB.SetText(_NetworkCheckText.GetLocalizedString());
            mErrorDB.pOnUIErrorActionEventHandler = null;
        }
        StartRoutine(CheckNow());
    }

    public void OnMsgExit()
    {
        var dialog = mErrorDB;
        mErrorDB = null;
        if (dialog != null)
            dialog.ExitDB();
        ResumeAvatar();
    }

    public void ForceLogin()
    {
        mConnectionLostErrorMsg = false;
        OnMsgExit();
        ResourceManager.DestroyLoadScreen();
        LoginManager.LoginAgain();
    }

    protected override void OnCreate()
    {
        Owner.Keep();
        mCurrentTime = _ConnectionTimeout;
    }

    protected override void Start() => mIsConnected = Utilities.IsConnectedToWWW();

    protected override void OnSceneLoaded(string name, bool added)
    {
        // A dialog survives if a scene is merely added.
        if (added)
            return;
        mIsConnected = !IsOnline;
        mErrorDB = null;
        mEnableCheck = !_ScenesToIgnore.Exists(scene =>
            scene.Equals(ResourceManager.pCurrentLevel, StringComparison.OrdinalIgnoreCase)
        );
    }

    protected override void Update()
    {
        var isSilent = IsSilentlyLost;
        if (!mEnableCheck || (mCurrentTime += Clock.RealDelta) < _ConnectionTimeout && !isSilent)
            return;
        mCurrentTime = 0;
        StartRoutine(TestConnection());
        var isOnline = IsOnline;
        if (isOnline != mIsConnected || mCheckingForConnectivity || isSilent)
            Report(isOnline);
        else if (!isOnline && ResourceManager.pLevelLoadingScreen && !mConnectionLostErrorMsg)
            LoadingScreenError();
        if (isOnline)
            mNoConnectionAtStartup = false;
    }

    // Coroutine that pings the content server, so that its failure is noticed even without other requests.
    private static IEnumerator TestConnection()
    {
        if (ProductConfig.pInstance == null)
            yield break;
        var request = new WebRequest(ProductConfig.pInstance.ContentServerURL.TrimEnd('/')).Send();
        yield return request;
        Utilities._ConnectedToInternet = request.Error == null;
    }

    private IEnumerator CheckNow()
    {
        yield return StartRoutine(TestConnection());
        ForceCheck();
        mCurrentTime = _ConnectionTimeout;
    }

    private void Report(bool isOnline)
    {
        if (!isOnline)
        {
            if (OnDisconnectedHandlers != null)
                OnDisconnectedHandlers();
            else
                OnConnectionUnavailable();
        }
        else if (OnConnectedHandlers != null)
        {
            mCheckingForConnectivity = false;
            OnConnectedHandlers();
        }
        else
        {
            OnConnectionAvailable();
        }
        mIsConnected = isOnline;
    }

    private void OnConnectionUnavailable()
    {
        ZVDebug.LogWarning("No internet connection available!");
        mCheckingForConnectivity = false;
        if (AvAvatar.pState != AvatarState.PAUSED)
        {
            mCachedState = AvAvatar.pState;
            AvAvatar.pState = AvatarState.PAUSED;
        }
        if (ResourceManager.pLevelLoadingScreen && !mConnectionLostErrorMsg)
            LoadingScreenError();
        if (mErrorDB == null)
        {
            mErrorDB = UIErrorHandler.ShowErrorUI(
                ErrorMessageType.CONNECTION_UNAVAILABLE,
                mNoConnectionAtStartup ? StartupPriority : -1
            );
            if (mErrorDB != null)
                Speech.Say(_NoNetworkVO);
        }
        if (mErrorDB == null || mErrorDB.pErrorMessageType != ErrorMessageType.CONNECTION_UNAVAILABLE)
            return;
        // Stays open to show the result of the retry.
        mErrorDB._DestroyOnClick = false;
        mErrorDB.SetButtonVisibility(true);
        mErrorDB.pOnUIErrorActionEventHandler = OnRetry;
        mErrorDB.pOnUIErrorExitEventHandler = OnMsgExit;
        mErrorDB.SetText((mNoConnectionAtStartup ? _NoConnectionAtStartupText : _NoNetworkText).GetLocalizedString());
    }

    // Called if the connection is missing behind the loading screen. The first download has its own dialogs, and a child who is already
    // playing stays in the game. A more serious message stays open, and mErrorDB keeps it, to close it later.
    private void LoadingScreenError()
    {
        if (PrefetchManager.pInstance != null || UserInfo.pIsReady && UserState.pIsReady)
            return;
        var dialog = UIErrorHandler.ShowErrorUI(ErrorMessageType.PREFETCH_ERROR);
        if (dialog == null)
            return;
        mErrorDB = dialog;
        Speech.Say(_NoNetworkVO);
        mConnectionLostErrorMsg = true;
        mErrorDB.SetText(_ReLoginText.GetLocalizedString());
        mErrorDB.pOnUIErrorActionEventHandler = ForceLogin;
    }

    private void ResumeAvatar()
    {
        if (mCachedState is not { } state)
            return;
        mCachedState = null;
        AvAvatar.pState = state;
    }
}
