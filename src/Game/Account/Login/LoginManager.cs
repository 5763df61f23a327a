namespace DEZidaz;

/// <summary>
/// Manager of the login scene: logs in a parent or a guest, then a child, whose token all later requests carry. Then it prefetches content,
/// loads the child's data and opens the saved scene. The login itself is kept in static members, so it survives scene changes.
/// </summary>
public partial class LoginManager : Singleton<LoginManager>
{
    public const string LastChildKey = "LastLoginChild";

    /// <summary>Fewest characters of a password. The server refuses shorter ones, too.</summary>
    public const int MinPasswordLength = 6;

    public string _StartLevel = "";
    public string _FirstTimeUserStartLevel = "";

    /// <summary>Levels that may be restored as the saved scene; any other leads to the start level.</summary>
    public List<string> _KnownLevels;
    public int _MaxNumChild = 6;
    public int _MinChildNameLength;
    public List<SceneObject> _ActivateOnPrefetchDone;
    public LocaleString _ChildNameLengthMismatchText = new();
    public List<MessageByUserStatus> _MessageByUserStatus;
    public List<ConnectivityErrorMessage> _ConnectivityErrorMessage;
    public List<ApiTokenStatusMessage> _ApiTokenStatusMessage;
    public LocaleString _AccountExistsText = new();

    /// <summary>Shown if the child's data can't be loaded.</summary>
    public LocaleString _DataFailedText = new("We couldn't load your data. Please try again.");

    protected bool mStartPrefetching;
    protected bool mGoToGame;

    /// <summary>Callback for the result of the latest request.</summary>
    protected Callback? mCallback;

    /// <summary>Callback that receives the result of a request.</summary>
    public delegate void Callback(LoginServiceResponse response);

    /// <summary>Id of the family's child that logged in last, or an empty string.</summary>
    public static string pLastChildID => StoredSettings.GetText(LastChildKey + pParentInfo?.UserID);

    /// <summary>Returns true for the scenes in which players log in.</summary>
    public static bool IsLoginScene(string level) =>
        level == GameConfig.GetKeyData("LoginScene") || level == GameConfig.GetKeyData("LoginGuest");

    public void InitGameSettings()
    {
        pLocale = Utilities.GetLocaleLanguage();
        pMacAddress = GetUniqueId();
        pProductName = ProductSettings.pInstance?._ProductName ?? "";
    }

    public void LoginParent(
        string username,
        string password,
        string childUserID,
        string locale,
        Callback? callback,
        UserPolicy? userPolicy
    )
    {
        mCallback = callback;
        if (ProductConfig.pInstance?.ParentLoginInfo is { } preset)
        {
            ParentLoginServiceResponse(preset, false);
            return;
        }
        LogStatus("login_parent_started");
        LoginService.LoginParent(
            username,
            password,
            "",
            "",
            childUserID,
            locale,
            Answer<ParentLoginInfo>(ParentLoginServiceResponse, callback),
            null,
            userPolicy
        );
    }

    /// <summary>Logs in with the current email address and password.</summary>
    public void LoginParent(Callback? callback, UserPolicy? userPolicy = null) =>
        LoginParent(pUserName, pPassword, "", pLocale, callback, userPolicy);

    public void LoginChild(string parentToken, string childUserID, string locale, object? userData, Callback? callback)
    {
        mCallback = callback;
        pChildID = childUserID;
        RememberChild(childUserID);
        LoginService.LoginChild(
            parentToken,
            childUserID,
            locale,
            Answer<ChildLoginInfo>(
                (info, hasFailed) => ChildLoginServiceResponse(info, hasFailed, userData as string),
                callback
            ),
            null
        );
    }

    /// <param name="grade">The school year of a new child.</param>
    public void LoginGuest(
        string appName,
        string playerName,
        string? childName,
        Callback? callback,
        UserPolicy? userPolicy,
        Grade? grade = null
    )
    {
        mCallback = callback;
        pUserName = "";
        pPassword = "";
        StoredSettings.Delete(UserNameKey);
        StoredSettings.Delete(PasswordKey);
        LoginService.LoginGuest(
            appName,
            playerName,
            childName,
            pLocale,
            Answer<ParentLoginInfo>(GuestLoginServiceResponse, callback),
            null,
            userPolicy,
            grade
        );
    }

    public void ParentLoginServiceResponse(ParentLoginInfo? info, bool hasFailed)
    {
        if (!TakeParent(info, hasFailed, "login_parent_complete"))
            return;
        if (pParentInfo!.Status == MembershipUserStatus.Success)
        {
            // The device may have stored an address that has been changed since.
            pUserName = pParentInfo.Email ?? pUserName;
            WebService.SetToken(pParentInfo.ApiToken ?? "");
            OnParentLoginCompleted();
            return;
        }
        DeleteUserCredentials();
        RefuseParent();
    }

    public void GuestLoginServiceResponse(ParentLoginInfo? info, bool hasFailed)
    {
        if (!TakeParent(info, hasFailed, null))
            return;
        if (pParentInfo!.Status == MembershipUserStatus.GuestAccountNotAnonymous)
        {
            // The game was closed while this guest was being registered.
            HandOverGuest(pParentInfo.Email);
        }
        if (pParentInfo.Status != MembershipUserStatus.Success)
        {
            RefuseParent();
            return;
        }
        if (pParentInfo.ChildList is not [var child, ..])
        {
            ZVDebug.LogError("The guest account has no child.");
            pParentInfo = null;
            Fail(GetConnectivityErrorMessage(ConnectivityError.LOGIN_SCENE));
            return;
        }
        StoredSettings.Set(GuestKey, 1);
        pLoginAsGuest = true;
        Succeed();
        PrefetchManager.OnCallback?.Invoke();
        var login = new ChildLoginInfo
        {
            ApiToken = child.ApiToken,
            OrvaloToken = child.OrvaloToken,
            ParentTokenStatus = ApiTokenStatus.TokenValid,
        };
        ChildLoginServiceResponse(login, false, child.UserID);
    }

    public void ChildLoginServiceResponse(ChildLoginInfo? info, bool hasFailed, string? childID)
    {
        if (!TakeChild(info, hasFailed))
            return;
        pChildID = childID ?? "";
        ProductSettingsZVQ.BecomeEditionOf(GetGrade(pChildID));
        Succeed();
        if (
            PrefetchManager.pInstance == null
            || PrefetchManager.pInstance.pPrefetchState == PrefetchManager.PrefetchState.DONE
        )
            InitComponents();
        else
            mStartPrefetching = true;
    }

    /// <summary>Called when a guest has been logged in as a parent's child, so that the registration page can go on.</summary>
    public void ChildLoginServiceAfterRegistrationResponse(ChildLoginInfo? info, bool hasFailed)
    {
        if (TakeChild(info, hasFailed))
            Succeed();
    }

    public virtual void OnParentLoginCompleted()
    {
        if (pLoginAsGuest && pParentInfo!.ChildList is [var child, ..])
        {
            pChildID = child.UserID ?? "";
            RememberChild(pChildID);
            LoginService.LoginChild(
                pParentInfo.ApiToken ?? "",
                pChildID,
                pLocale,
                Answer<ChildLoginInfo>(ChildLoginServiceAfterRegistrationResponse, mCallback),
                null
            );
        }
        else
        {
            Succeed();
        }
        pLoginAsGuest = false;
    }

    /// <summary>Returns the message for a status, or null if there is none.</summary>
    public string? GetMessageByUserStatus(MembershipUserStatus inStatus) =>
        _MessageByUserStatus.Find(entry => entry._UserStatus == inStatus)?._MessageText.GetLocalizedString();

    public string? GetConnectivityErrorMessage(ConnectivityError location) =>
        _ConnectivityErrorMessage.Find(entry => entry._ErrorLocation == location)?._MessageText.GetLocalizedString();

    public string? ApiTokenStatusMessage(ApiTokenStatus tokenStatus) =>
        _ApiTokenStatusMessage.Find(entry => entry._ApiTokenStatus == tokenStatus)?._MessageText.GetLocalizedString();

    public void DoCallback(bool status, string? message, object? responseObject) =>
        mCallback?.Invoke(new LoginServiceResponse(status, message, responseObject));

    protected override void OnCreate()
    {
        base.OnCreate();
        InitGameSettings();
        // A family plays here that the device can't log in: either its settings were lost, and only the home server knew the address, or
        // the family has chosen not to stay logged in.
        if (
            (StoredSettings.Has(UserNameKey) || StoredSettings.Has(UIChildLogin.FirstTimeKey))
            && !StoredSettings.Has(PasswordKey)
            && !StoredSettings.Has(GuestKey)
        )
            pShowLoginPage = true;
    }

    protected void Succeed() => DoCallback(true, "", null);

    protected void Fail(string? message) => DoCallback(false, message, null);

    // Runs a response handler with the callback of its own request, even if another request has been sent since.
    protected void For(Callback? callback, Action work)
    {
        var latest = mCallback;
        mCallback = callback;
        try
        {
            work();
        }
        finally
        {
            if (mCallback == callback)
                mCallback = latest;
        }
    }

    protected static void LogStatus(string status) =>
        AnalyticAgent.LogEvent("API", new Dictionary<string, object> { ["Status"] = status });

    private ServiceEventHandler Answer<T>(Action<T?, bool> handler, Callback? callback) =>
        Reply<T>.Then((result, hasFailed) => For(callback, () => handler(result, hasFailed)));

    private static void RememberChild(string childID) =>
        StoredSettings.Set(LastChildKey + pParentInfo?.UserID, childID);

    // Returns false if the response needs no further handling.
    private bool TakeParent(ParentLoginInfo? info, bool hasFailed, string? milestone)
    {
        if (!hasFailed)
        {
            pParentInfo = info;
            if (info == null)
                ZVDebug.LogError("pParentInfo is Null");
        }
        if (info == null)
        {
            Fail(GetConnectivityErrorMessage(ConnectivityError.LOGIN_SCENE));
            return false;
        }
        if (milestone != null)
            LogStatus(milestone);
        if (!pTestUserPolicy && info.Status != MembershipUserStatus.UserPolicyNotAccepted)
            return true;
        Fail("");
        return false;
    }

    private void RefuseParent()
    {
        Fail(GetMessageByUserStatus(pParentInfo!.Status));
        pParentInfo = null;
    }

    private bool TakeChild(ChildLoginInfo? info, bool hasFailed)
    {
        if (hasFailed)
        {
            Fail(GetConnectivityErrorMessage(ConnectivityError.LOGIN_SCENE));
            return false;
        }
        pChildInfo = info;
        if (info is not { ParentTokenStatus: ApiTokenStatus.TokenValid, ApiToken.Length: > 0 })
        {
            UserInfo.Reset();
            Fail(ApiTokenStatusMessage(info?.ParentTokenStatus ?? ApiTokenStatus.TokenNotFound));
            return false;
        }
        ProductConfig.pToken = info.ApiToken;
        WebService.SetToken(info.ApiToken);
        TokenMonitor.pHaveCheckedToken = true;
        TokenMonitor.pCheckToken = true;
        return true;
    }
}
