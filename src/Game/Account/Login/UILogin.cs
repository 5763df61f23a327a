namespace DEZidaz;

using UserAgreement;

/// <summary>Login page for parents. It logs in automatically if the device remembers a parent or has a guest.</summary>
public class UILogin : LoginPage
{
    private const string Screen = "SCREEN_LOGIN";

    public UIUserAgreement? _UIUserAgreement;
    public UIButton? _BtnLogin;
    public UIButton? _BtnLoginAsGuest;
    public UIButton? _BtnForgotPassword;
    public UIToggleButton? _BtnRememberMe;
    public UIEditBox? _TxtUsername;
    public UIEditBox? _TxtPassword;
    public bool _UserNameIsEmailID = true;
    public LocaleString _GuestProgressOverwriteWarning = new(
        "[NAME] has already played here and will join your family. Nothing will be lost."
    );

    private string mUserName = "";
    private string mPassword = "";
    private bool mIsLoginWanted;
    private bool mTakesGuest;
    private bool mIsAutomatic;
    private bool mRemembers;

    /// <summary>True after a login with a recovery password, until a new password has been set.</summary>
    private bool mAwaitsNewPassword;

    /// <summary>Shown if the guest can't join because the family already has six children.</summary>
    public LocaleString _NoRoomForGuestText = new(
        "Your family already has six children, so the child who has been playing without an account can't join. Their progress stays on this computer."
    );

    public LocaleString _NewPasswordText = new(
        "Welcome back! The password in the email only works once. Please enter a new one with at least 6 characters."
    );

    /// <summary>True if a guest's login is repeated after the terms have been accepted.</summary>
    public bool pIsGuest { get; set; }

    public void OnLoginButtonClicked(bool buttonClick)
    {
        if (LoginManager.pInstance is not { } manager || _TxtUsername == null || _TxtPassword == null)
            return;
        if (mAwaitsNewPassword)
        {
            ReplaceMailedPassword(_TxtPassword.pText);
            return;
        }
        if (_UserNameIsEmailID && !Utilities.IsValidEmail(_TxtUsername.pText))
        {
            // The stored address may be invalid: the form takes over from the automatic login.
            mIsAutomatic = false;
            Tell(manager.GetMessageByUserStatus(MembershipUserStatus.InvalidEmail));
            return;
        }
        LoginManager.pUserName = _TxtUsername.pText;
        LoginManager.pPassword = _TxtPassword.pText;
        SetStates(WidgetState.DISABLED);
        if (buttonClick && manager.IsGuestAccountCreated())
        {
            GameUtilities.DisplayGenericDB(
                "PfUILoginWarningDB",
                _GuestProgressOverwriteWarning._Text.Replace(
                    "[NAME]",
                    LoginManager.pGuestName.Length == 0 ? "Your child" : LoginManager.pGuestName,
                    StringComparison.Ordinal
                ),
                "",
                Owner,
                nameof(OnConfirmLoginWarning),
                "",
                "",
                nameof(OnDBClose),
                true
            );
            return;
        }
        SetBusy(true);
        LogStatus(Screen, buttonClick ? "login_clicked" : "login_on_save");
        DoLogin(IsRemembered);
    }

    /// <summary>Takes the device's guest along if the login succeeds: a mistyped password must not cost a child its pets.</summary>
    public void OnConfirmLoginWarning()
    {
        mTakesGuest = true;
        LoginManager.pLoginAsGuest = false;
        SetBusy(true);
        DoLogin(IsRemembered);
    }

    public void DoLogin(bool saveCredentials)
    {
        if (LoginManager.pInstance is not { } manager)
            return;
        mRemembers = saveCredentials;
        if (!saveCredentials)
            manager.DeleteUserCredentials();
        LoginManager.pGuestToTakeAlong = mTakesGuest ? manager.GetValidGuestUserName() : "";
        manager.LoginParent(ParentLoginServiceResponse);
    }

    public void LoginAsGuest()
    {
        if (LoginManager.pInstance is not { } manager)
            return;
        if (!Utilities.IsConnectedToWWW())
        {
            Tell(manager.GetConnectivityErrorMessage(ConnectivityError.PARENT_LOGIN));
            return;
        }
        pIsGuest = true;
        SetStates(WidgetState.DISABLED);
        SetBusy(true);
        SendGuestLogin(manager, null);
    }

    public void SetUserCredentials()
    {
        mUserName = Recall(LoginManager.UserNameKey);
        mPassword = Recall(LoginManager.PasswordKey);
        Fill(mUserName, mPassword);
        if (_BtnRememberMe != null)
            _BtnRememberMe.pChecked = true;
    }

    /// <summary>Returns false if the terms must be accepted first, and shows them.</summary>
    public bool IsUserPolicyAccepted()
    {
        if (
            !LoginManager.pTestUserPolicy
            && LoginManager.pParentInfo?.Status != MembershipUserStatus.UserPolicyNotAccepted
        )
            return true;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, false);
        LoginManager.pTestUserPolicy = false;
        if (_UIUserAgreement != null)
            _UIUserAgreement.pVisible = true;
        return false;
    }

    public void LoginOnUserPolicyAcceptance()
    {
        if (LoginManager.pInstance is not { } manager)
            return;
        SetBusy(true);
        var policy = new UserPolicy { TermsAndConditions = true, PrivacyPolicy = true };
        if (pIsGuest)
        {
            pIsGuest = false;
            SendGuestLogin(manager, policy);
        }
        else
        {
            manager.LoginParent(ParentLoginServiceResponse, policy);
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
        LoginManager.pGuestToTakeAlong = "";
        mAwaitsNewPassword = MailedPassword.IsOne(LoginManager.pPassword);
        if (mAwaitsNewPassword)
        {
            Fill(LoginManager.pUserName, "");
            ShowMessage(_NewPasswordText.GetLocalizedString());
            return;
        }
        if (mRemembers)
            LoginManager.SaveUserCredentials();
        if (mTakesGuest && LoginManager.pParentInfo?.GuestStaysOutside == true)
            ShowMessage(_NoRoomForGuestText.GetLocalizedString());
        else if (mTakesGuest && mRemembers)
            LoginManager.HandOverGuest(LoginManager.pUserName);
        else if (mTakesGuest)
            LoginManager.LogoutGuestAccount();
        mTakesGuest = false;
        mIsAutomatic = false;
        if (FUEManager.pReady)
            ContinueFirstUse();
        else
            ShowChildren();
    }

    public void GuestLoginServiceResponse(LoginServiceResponse response)
    {
        if (!response._Status)
        {
            SetBusy(false);
            SetStates(WidgetState.INTERACTIVE);
            SetState(PageOf(pages => pages._UIRegister), WidgetState.INTERACTIVE);
            ShowFailure(response);
            return;
        }
        mIsAutomatic = false;
        SetStates(WidgetState.DISABLED);
        SetBusy(true);
        var family = PageOf(pages => pages._UIChildLogin);
        if (family != null && LoginManager.pParentInfo?.ChildList is [var child, ..])
            family.pCurrentChildData = new ChildData { _Info = child };
    }

    /// <summary>Called when a message is closed. An automatic login is tried again, since there is no form to fill in.</summary>
    public void OnDBClose()
    {
        mTakesGuest = false;
        LoginManager.pGuestToTakeAlong = "";
        SetStates(WidgetState.INTERACTIVE);
        if (IsOnTheWay)
            Enter();
        else if (!pVisible)
            ShowPage(_ => this, true);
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
        if (LoginManager.pInstance is { } manager && !mIsLoginWanted)
            Begin(manager);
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
            mAwaitsNewPassword = false;
        }
    }

    protected override bool TellsOfServer => true;

    protected override UIWidget? Submitter => _BtnLogin;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnLogin)
            OnLoginButtonClicked(true);
        else if (widget == _BtnLoginAsGuest)
            LoginAsGuest();
        else if (widget == _BackButton)
            ShowPage(pages => pages._UIRegister, true);
        else if (widget == _BtnForgotPassword)
        {
            SetVisible(PageOf(pages => pages._UIPasswordRecover), true);
            pState = WidgetState.NOT_INTERACTIVE;
        }
    }

    protected override void OnDestroy()
    {
        if (_UIUserAgreement != null)
            _UIUserAgreement.OnUserPolicyAccepted -= LoginOnUserPolicyAcceptance;
        base.OnDestroy();
    }

    // True while an automatic login can be retried. Once its credentials are rejected, they are deleted and the form takes over.
    private bool IsOnTheWay =>
        mIsAutomatic
        && LoginManager.pInstance is { } manager
        && (manager.IsUserInfoSaved() || manager.IsGuestAccountCreated());

    private bool IsRemembered => _BtnRememberMe != null && _BtnRememberMe.pChecked;

    private static string Recall(string key) =>
        StoredSettings.Has(key)
            ? TripleDES.DecryptUnicode(StoredSettings.GetText(key), ProductConfig.pSecret) ?? ""
            : "";

    private void Begin(LoginManager manager)
    {
        var usesFirstUse = ProductConfig.pInstance?.UseNewFUE == true;
        if (ProductConfig.pInstance?.ParentLoginInfo != null)
        {
            ShowPage(_ => this, false);
            pVisible = false;
            DoLogin(false);
        }
        else if (manager.IsUserInfoSaved())
        {
            ShowPage(_ => this, LoginManager.pShowRegistrationPage);
            mIsAutomatic = !LoginManager.pShowRegistrationPage;
            if (mIsAutomatic)
                pVisible = false;
            Enter();
        }
        else if (manager.IsGuestAccountCreated() && usesFirstUse)
        {
            if (LoginManager.pLoginAsGuest)
            {
                ResourceManager.DestroyLoadScreen();
                ShowPage(pages => LoginManager.pShowRegistrationPage ? pages._UIRegister : this, true);
                return;
            }
            pState = WidgetState.DISABLED;
            mIsAutomatic = true;
            Enter();
        }
    }

    private void Enter()
    {
        if (LoginManager.pInstance is { } manager && manager.IsUserInfoSaved())
        {
            SetUserCredentials();
            OnLoginButtonClicked(false);
        }
        else
        {
            LoginAsGuest();
        }
    }

    private void ReplaceMailedPassword(string typed)
    {
        SetStates(WidgetState.DISABLED);
        SetBusy(true);
        LoginManager.ChangePassword(
            LoginManager.pParentInfo?.UserID ?? "",
            LoginManager.pUserName,
            LoginManager.pPassword,
            typed,
            Reply<MembershipUserStatus?>.Then(this, status =>
            {
                if (status == MembershipUserStatus.Success)
                    LoginManager.pPassword = typed;
                // Without an answer the parent can try again.
                mAwaitsNewPassword = status == null;
                var refusal = status switch
                {
                    null => LoginManager.pInstance?.GetConnectivityErrorMessage(ConnectivityError.LOGIN_SCENE),
                    MembershipUserStatus.InvalidPassword => MessageFor(MembershipUserStatus.InvalidPassword),
                    _ => null,
                };
                // Continues the login, or asks again if the new password was rejected.
                ParentLoginServiceResponse(new LoginServiceResponse(refusal == null, refusal, null));
            }),
            null
        );
    }

    private void SendGuestLogin(LoginManager manager, UserPolicy? policy) =>
        manager.LoginGuest(
            LoginManager.pProductName,
            manager.GetValidGuestUserName(),
            null,
            GuestLoginServiceResponse,
            policy
        );

    private void ShowFailure(LoginServiceResponse response)
    {
        if (
            LoginManager.pParentInfo?.Status == MembershipUserStatus.InvalidPassword
            && DevicePassword.IsOne(LoginManager.pPassword)
        )
        {
            // The family has gone back to a copy of its data that doesn't know this device yet. Nobody has typed a wrong password.
            ResourceManager.DestroyLoadScreen();
            OnDBClose();
            Fill(LoginManager.pUserName, "");
        }
        else if (LoginManager.pParentInfo == null || IsUserPolicyAccepted())
            Tell(response._Message);
        else
            ResourceManager.DestroyLoadScreen();
    }

    // During an automatic login a child may be watching, so the dialog has a picture and a voice-over.
    private void Tell(string? message)
    {
        ResourceManager.DestroyLoadScreen();
        if (IsOnTheWay)
            GameUtilities.Tell(this, message ?? "", OnDBClose, template: "PfUITryAgainDB");
        else
            ShowMessageDialog(message, "", nameof(OnDBClose), Owner);
    }

    private void ContinueFirstUse()
    {
        ResourceManager.DestroyLoadScreen();
        SetState(PageOf(pages => pages._UIRegister), WidgetState.NOT_INTERACTIVE);
        pState = WidgetState.NOT_INTERACTIVE;
        FUEManager.OnStepComplete();
    }

    private static void ShowChildren()
    {
        if (FUEManager.pInstance != null)
            FUEManager.pInstance.IgnoreStep(FUEManager.ShowRegistration);
        ShowPage(
            pages => LoginManager.pParentInfo?.ChildList is [_, ..] ? pages._UIChildLogin : pages._UIAddChild,
            false
        );
        SetVisible(UIFUEEnterName.pInstance, false);
        SetVisible(UIFUELogin.pInstance, false);
        ResourceManager.DestroyLoadScreen();
    }

    private void SetStates(WidgetState state)
    {
        pState = state;
        SetState(UILoginRegisterCommon.pInstance, state);
    }

    private void Fill(string userName, string password)
    {
        if (_TxtUsername != null)
            _TxtUsername.pText = userName;
        if (_TxtPassword != null)
            _TxtPassword.pText = password;
    }
}
