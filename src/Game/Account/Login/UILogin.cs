namespace DEZidaz;

using UserAgreement;

/// <summary>The parent's login. It starts by itself when the device remembers a parent or has a guest.</summary>
public class UILogin : LoginPage
{
    private const string Screen = "SCREEN_LOGIN";

    public UIUserAgreement? _UIUserAgreement;
    public UIButton? _BtnLogin, _BtnLoginAsGuest, _BtnForgotPassword;
    public UIToggleButton? _BtnRememberMe;
    public UIEditBox? _TxtUsername, _TxtPassword;
    public bool _UserNameIsEmailID = true;
    public LocaleString _GuestProgressOverwriteWarning = new("Your guest account progress will not be synced with your existing account.\nPress 'OK' to continue.");

    private string mUserName = "", mPassword = "";
    private bool mIsLoginWanted, mForgetGuest, mIsAutomatic;

    /// <summary>Which login the accepted terms repeat.</summary>
    public bool pIsGuest { get; set; }

    private static UILoginRegisterCommon? Common => UILoginRegisterCommon.pInstance;

    public void OnLoginButtonClicked(bool buttonClick)
    {
        if (LoginManager.pInstance is not { } manager || _TxtUsername == null || _TxtPassword == null) return;
        if (_UserNameIsEmailID && !Utilities.IsValidEmail(_TxtUsername.pText))
        {
            ShowMessageDialog(manager.GetMessageByUserStatus(MembershipUserStatus.InvalidEmail), "", nameof(OnDBClose), Owner);
            return;
        }
        (LoginManager.pUserName, LoginManager.pPassword) = (_TxtUsername.pText, _TxtPassword.pText);
        SetStates(WidgetState.DISABLED);
        if (manager.IsGuestAccountCreated())
        {
            GameUtilities.DisplayGenericDB("PfUILoginWarningDB", _GuestProgressOverwriteWarning._Text, "", Owner, nameof(OnConfirmLoginWarning), "", "", nameof(OnDBClose), true);
            return;
        }
        SetBusy(true);
        LogStatus(Screen, buttonClick ? "login_clicked" : "login_on_save");
        DoLogin(IsRemembered);
    }

    /// <summary>The device's guest goes only when the parent is really in: a mistyped password must not cost a child its pets.</summary>
    public void OnConfirmLoginWarning()
    {
        mForgetGuest = true;
        LoginManager.pLoginAsGuest = false;
        SetBusy(true);
        DoLogin(IsRemembered);
    }

    public void DoLogin(bool saveCredentials)
    {
        if (LoginManager.pInstance is not { } manager) return;
        if (saveCredentials) manager.SaveUserCredentials();
        else manager.DeleteUserCredentials();
        manager.LoginParent(LoginManager.pUserName, LoginManager.pPassword, "", LoginManager.pLocale, ParentLoginServiceResponse, null);
    }

    public void LoginAsGuest()
    {
        if (LoginManager.pInstance is not { } manager) return;
        if (!Utilities.IsConnectedToWWW())
        {
            ResourceManager.DestroyLoadScreen();
            ShowMessageDialog(manager.GetConnectivityErrorMessage(ConnectivityError.PARENT_LOGIN), "", nameof(OnDBClose), Owner);
            return;
        }
        pIsGuest = true;
        SetStates(WidgetState.DISABLED);
        SetBusy(true);
        SendGuestLogin(manager, null);
    }

    public void SetUserCredentials()
    {
        (mUserName, mPassword) = (Recall(LoginManager.UserNameKey), Recall(LoginManager.PasswordKey));
        Fill(mUserName, mPassword);
        if (_BtnRememberMe != null) _BtnRememberMe.pChecked = true;
    }

    /// <summary>False when the terms are asked for instead of showing a message.</summary>
    public bool IsUserPolicyAccepted()
    {
        if (!LoginManager.pTestUserPolicy && LoginManager.pParentInfo?.Status != MembershipUserStatus.UserPolicyNotAccepted) return true;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, false);
        LoginManager.pTestUserPolicy = false;
        if (_UIUserAgreement != null) _UIUserAgreement.pVisible = true;
        return false;
    }

    public void LoginOnUserPolicyAcceptance()
    {
        if (LoginManager.pInstance is not { } manager) return;
        SetBusy(true);
        var policy = new UserPolicy { TermsAndConditions = true, PrivacyPolicy = true };
        if (pIsGuest)
        {
            pIsGuest = false;
            SendGuestLogin(manager, policy);
        }
        else
        {
            manager.LoginParent(LoginManager.pUserName, LoginManager.pPassword, "", LoginManager.pLocale, ParentLoginServiceResponse, policy);
        }
    }

    public void ParentLoginServiceResponse(LoginServiceResponse response)
    {
        SetBusy(false);
        SetStates(WidgetState.INTERACTIVE);
        if (!response._Status)
        {
            ShowFailure(response);
            return;
        }
        if (mForgetGuest && LoginManager.pInstance is { } manager) manager.LogoutGuestAccount();
        mForgetGuest = false;
        if (FUEManager.pReady) ContinueFirstUse();
        else ShowChildren();
    }

    public void GuestLoginServiceResponse(LoginServiceResponse response)
    {
        if (!response._Status)
        {
            SetBusy(false);
            SetStates(WidgetState.INTERACTIVE);
            if (Common is { } common && common._UIRegister != null) common._UIRegister.pState = WidgetState.INTERACTIVE;
            ShowFailure(response);
            return;
        }
        mIsAutomatic = false;
        SetStates(WidgetState.DISABLED);
        SetBusy(true);
        if (Common is { } pages && pages._UIChildLogin != null && LoginManager.pParentInfo?.ChildList is [var child, ..])
            pages._UIChildLogin.pCurrentChildData = new ChildData { _Info = child };
    }

    /// <summary>A child that was on its way into the game has nothing to read and fill in here: its login is tried again.</summary>
    public void OnDBClose()
    {
        mForgetGuest = false;
        SetStates(WidgetState.INTERACTIVE);
        if (mIsAutomatic) LoginAsGuest();
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        mIsLoginWanted = LoginManager.pShowLoginPage;
    }

    protected override void Start()
    {
        base.Start();
        if (_UIUserAgreement != null)
        {
            _UIUserAgreement.OnUserPolicyAccepted += LoginOnUserPolicyAcceptance;
            _UIUserAgreement.pVisible = false;
        }
        if (LoginManager.pInstance is { } manager && !mIsLoginWanted) Begin(manager);
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (newVisible)
        {
            SetUserCredentials();
            LogStatus(Screen, "opened");
        }
        else
        {
            Fill("", "");
        }
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnLogin) OnLoginButtonClicked(true);
        else if (widget == _BtnLoginAsGuest) LoginAsGuest();
        else if (widget == _BackButton && Common is { } pages) pages.ShowUI(pages._UIRegister, true, true);
        else if (widget == _BtnForgotPassword && Common is { } common && common._UIPasswordRecover != null)
        {
            common._UIPasswordRecover.pVisible = true;
            pState = WidgetState.NOT_INTERACTIVE;
        }
    }

    protected override void OnDestroy()
    {
        if (_UIUserAgreement != null) _UIUserAgreement.OnUserPolicyAccepted -= LoginOnUserPolicyAcceptance;
        base.OnDestroy();
    }

    private bool IsRemembered => _BtnRememberMe != null && _BtnRememberMe.pChecked;

    private static string Recall(string key) =>
        StoredSettings.Has(key) ? TripleDES.DecryptUnicode(StoredSettings.GetText(key), ProductConfig.pSecret) ?? "" : "";

    private void Begin(LoginManager manager)
    {
        var usesFirstUse = ProductConfig.pInstance?.UseNewFUE == true;
        if (ProductConfig.pInstance?.ParentLoginInfo != null)
        {
            Show(false);
            pVisible = false;
            DoLogin(false);
        }
        else if (manager.IsUserInfoSaved())
        {
            Show(LoginManager.pShowRegistrationPage);
            if (!LoginManager.pShowRegistrationPage) pVisible = false;
            SetUserCredentials();
            OnLoginButtonClicked(false);
        }
        else if (manager.IsGuestAccountCreated() && usesFirstUse)
        {
            if (LoginManager.pLoginAsGuest)
            {
                if (LoginManager.pShowRegistrationPage && Common is { } common) common.ShowUI(common._UIRegister, true, true);
                else Show(true);
                return;
            }
            pState = WidgetState.DISABLED;
            mIsAutomatic = true;
            LoginAsGuest();
        }
    }

    private void Show(bool withForm)
    {
        if (Common is { } common) common.ShowUI(this, withForm, withForm);
    }

    private void SendGuestLogin(LoginManager manager, UserPolicy? policy) =>
        manager.LoginGuest(LoginManager.pProductName, manager.GetValidGuestUserName(), null, GuestLoginServiceResponse, policy);

    private void ShowFailure(LoginServiceResponse response)
    {
        ResourceManager.DestroyLoadScreen();
        if (LoginManager.pParentInfo == null || IsUserPolicyAccepted()) ShowMessageDialog(response._Message, "", nameof(OnDBClose), Owner);
    }

    private void ContinueFirstUse()
    {
        ResourceManager.DestroyLoadScreen();
        if (Common is { } common && common._UIRegister != null) common._UIRegister.pState = WidgetState.NOT_INTERACTIVE;
        pState = WidgetState.NOT_INTERACTIVE;
        FUEManager.OnStepComplete();
    }

    private static void ShowChildren()
    {
        if (FUEManager.pInstance is { } runner) runner.IgnoreStep(FUEManager.ShowRegistration);
        if (Common is { } common) common.ShowUI(LoginManager.pParentInfo?.ChildList is [_, ..] ? common._UIChildLogin : common._UIAddChild, false, false);
        if (UIFUEEnterName.pInstance is { } enterName) enterName.pVisible = false;
        if (UIFUELogin.pInstance is { } login) login.pVisible = false;
        ResourceManager.DestroyLoadScreen();
    }

    private void SetStates(WidgetState state)
    {
        pState = state;
        if (Common is { } common) common.pState = state;
    }

    private void Fill(string userName, string password)
    {
        if (_TxtUsername != null) _TxtUsername.pText = userName;
        if (_TxtPassword != null) _TxtPassword.pText = password;
    }
}
