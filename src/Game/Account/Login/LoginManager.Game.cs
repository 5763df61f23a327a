namespace DEZidaz;

/// <summary>Second half of the login, up to the first scene: prefetching, loading the child's data, and the saved level.</summary>
public partial class LoginManager
{
    /// <summary>Timeout in seconds for loading all of the child's data.</summary>
    private const float LongestLoading = 60;

    private double mLoadingSince;
    private string mProfileToken = "";

    /// <summary>Level to load after the login, whatever scene is saved.</summary>
    public string pRequestedLevel { get; set; } = "";

    /// <summary>Returns to the login after a failure. A guest is logged in automatically, instead of seeing the parents' form.</summary>
    public static void LoginAgain()
    {
        pLoginAsGuest = false;
        GameUtilities.LoadLoginLevel(false);
    }

    public virtual void ShowPrefetchPermissionDB()
    {
        var prefetch = PrefetchManager.pInstance;
        if (prefetch != null)
        {
            if (prefetch.CanShowPermissionDB(Owner))
                return;
            if (prefetch.pPrefetchState != PrefetchManager.PrefetchState.DONE)
            {
                mStartPrefetching = true;
                return;
            }
        }
        InitComponents();
    }

    public void OnPrefetchPermissionAccepted()
    {
        UICursorManager.SetCursor("Loading", true);
        mStartPrefetching = true;
        PrefetchManager.OnCallback?.Invoke();
    }

    public void OnPrefetchPermissionRejected() => Fail(null);

    public void OnPrefetchStart() => ResourceManager.DestroyLoadScreen();

    public void OnPrefetchCompleted()
    {
        InitComponents();
        if (!UsesFirstUseFlow)
            EnableObjectsOnPrefetchDone(true);
        else if (!IsGuestAccountCreated() && !IsUserInfoSaved())
            ResourceManager.DestroyLoadScreen();
    }

    public void EnableObjectsOnPrefetchDone(bool state)
    {
        foreach (var item in _ActivateOnPrefetchDone)
            if (item != null)
                item.Active = state;
        if (state && !UsesFirstUseFlow)
            ResourceManager.DestroyLoadScreen();
    }

    /// <summary>Starts loading all of the child's data. Each manager copes with repeated calls.</summary>
    public virtual void InitComponents()
    {
        UserInfo.Init();
        UserState.Init(false);
        ServerTime.Init(false);
        LocaleData.Init();
        GameDataConfig.Init();
        CommonInventoryData.Init();
        // Only once per login: each answer dresses the avatar anew, and the child may already be playing when a second one arrives.
        if (mProfileToken != WebService.pUserToken)
            UserProfile.Init();
        mProfileToken = WebService.pUserToken;
        Money.Init();
        ParentData.Init();
        Belonging.LoadAll();
        mGoToGame = true;
        mLoadingSince = Clock.Real;
    }

    public virtual bool CheckComponentInitCompletion() =>
        mGoToGame
        && UserInfo.pIsReady
        && TokenMonitor.pHaveCheckedToken
        && UserState.pIsReady
        && ServerTime.pIsReady
        && LocaleData.pIsReady
        && CommonInventoryData.pIsReady
        && Money.pIsReady
        && GameDataConfig.pIsReady
        && ParentData.pIsReady
        && Belonging.AreAllReady();

    public virtual void GoToGame()
    {
        var start = _FirstTimeUserStartLevel.Length > 0 ? _FirstTimeUserStartLevel : _StartLevel;
        ResourceManager.LoadLevel(pRequestedLevel.Length > 0 ? pRequestedLevel : SavedLevel ?? start);
        mGoToGame = false;
    }

    private string? SavedLevel =>
        UserState.GetSavedScene() is { Length: > 0 } level
        && level != ResourceManager.pCurrentLevel
        && _KnownLevels.Contains(level)
            ? level
            : null;

    protected static bool UsesFirstUseFlow => ProductConfig.pInstance?.UseNewFUE ?? true;

    protected override void Start()
    {
        base.Start();
        EnableObjectsOnPrefetchDone(true);
        if (!UsesFirstUseFlow || !IsGuestAccountCreated() && !IsUserInfoSaved() || UIFUERegister.pInstance != null)
            ResourceManager.DestroyLoadScreen();
        PrefetchManager.pOnPrefetchingStart += OnPrefetchStart;
        PrefetchManager.Init(false, "");
    }

    protected override void Update()
    {
        var prefetch = PrefetchManager.pInstance;
        if (
            mStartPrefetching
            && prefetch != null
            && ProductConfig.pIsReady
            && prefetch.pPrefetchState == PrefetchManager.PrefetchState.WAIT_FOR_START
            && Utilities.IsConnectedToWWW()
        )
        {
            mStartPrefetching = false;
            prefetch.StartPrefetch();
            PrefetchManager.ShowDownloadProgress();
        }
        if (CheckComponentInitCompletion())
            GoToGame();
        else if (
            mGoToGame
            && (
                UserInfo.pHasFailed
                || UserState.pHasFailed
                || ParentData.pHasFailed
                || Clock.Real - mLoadingSince > LongestLoading
            )
        )
            GiveUp();
    }

    protected override void OnDestroy()
    {
        PrefetchManager.pOnPrefetchingStart -= OnPrefetchStart;
        base.OnDestroy();
    }

    // Without the child's data the game must not start: its next save could overwrite what is stored.
    private void GiveUp()
    {
        mGoToGame = false;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        ResourceManager.DestroyLoadScreen();
        GameUtilities.Logout(true);
        GameUtilities.Tell(this, _DataFailedText.GetLocalizedString(), LoginAgain, template: "PfUITryAgainDB");
    }
}
