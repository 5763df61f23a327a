namespace DEZidaz;

/// <summary>First page of the first start: a grown-up enters the child's name and accepts the terms. The child does the rest.</summary>
public class UIFUEEnterName : LoginPage
{
    private const string Screen = "SCREEN_ENTER_NAME";

    public string _TermsAndConditionsURL = Documents.TermsAndConditions;
    public string _PrivacyPolicyURL = Documents.PrivacyPolicy;
    public UIEditBox? _TxtPlayerName;
    public UIButton? _BtnStartLearning;
    public UIToggleButton? _BtnToggleUserAgreement;
    public UIButton? _BtnTermsAndCondition;
    public UIButton? _BtnPrivacyPolicy;
    public UIButton? _BtnLoginTab;
    public UILogin? _UILogin;
    public UIStepper? _Stepper;

    /// <summary>One button for each school year, in order.</summary>
    public List<UIToggleButton> _Ages;

    private UI? mCurrentEnabledUI;

    static UIFUEEnterName() => Stage.Resetting += () => pInstance = null;

    public static UIFUEEnterName? pInstance { get; private set; }

    public void ShowUI(UI ui, bool showBackButton, bool enableTabs)
    {
        if (mCurrentEnabledUI != null)
            mCurrentEnabledUI.pVisible = false;
        mCurrentEnabledUI = ui;
        ui.pVisible = true;
        ui.pState = WidgetState.INTERACTIVE;
        if (_BackButton != null)
            _BackButton.pVisible = showBackButton;
    }

    public void DoStartLearning()
    {
        if (LoginManager.pInstance is not { } manager || _TxtPlayerName == null)
            return;
        var name = _TxtPlayerName.pText;
        if (string.IsNullOrWhiteSpace(name))
        {
            ShowMessage(MessageFor(MembershipUserStatus.InvalidChildUserName));
        }
        else if (name.Length < manager._MinChildNameLength)
        {
            ShowMessage(manager._ChildNameLengthMismatchText.GetLocalizedString());
        }
        else
        {
            LogStatus(Screen, "learning_clicked");
            OnPrefetchPermissionAccepted();
        }
    }

    public void OnPrefetchPermissionAccepted()
    {
        if (LoginManager.pInstance is not { } manager)
            return;
        pState = WidgetState.DISABLED;
        SetBusy(true);
        manager.LoginGuest(
            LoginManager.pProductName,
            manager.GetValidGuestUserName(),
            Utilities.Capitalize(_TxtPlayerName!.pText.Trim()),
            OnGuestLogin,
            new UserPolicy { TermsAndConditions = true, PrivacyPolicy = true },
            _Ages.FindIndex(age => age.pChecked) is >= 0 and var grade ? (Grade)grade : null
        );
    }

    public void OnPrefetchPermissionRejected() { }

    public void PromptQuit()
    {
        var common = UILoginRegisterCommon.pInstance;
        if (common != null)
            GameUtilities.Ask(
                this,
                common._ExitGameText.GetLocalizedString(),
                OnExitGameYes,
                OnExitGameNo,
                template: "PfUIQuitDB"
            );
    }

    public void Reset()
    {
        if (_TxtPlayerName != null)
            _TxtPlayerName.pText = "";
        if (_BtnToggleUserAgreement != null)
            _BtnToggleUserAgreement.pChecked = false;
        SetStart(false);
    }

    public void OnExitGameYes() => Stage.Quit();

    public void OnExitGameNo() => pState = WidgetState.INTERACTIVE;

    public void OnDBClose() => pState = WidgetState.INTERACTIVE;

    public void OnTermsAndConditionsAnswerSubmitted(bool isCorrectAnswer) =>
        Documents.OpenIfRight(_TermsAndConditionsURL, isCorrectAnswer);

    public void OnPrivacyPolicyAnswerSubmitted(bool isCorrectAnswer) =>
        Documents.OpenIfRight(_PrivacyPolicyURL, isCorrectAnswer);

    protected override void Start()
    {
        base.Start();
        if (_BackButton != null)
            _BackButton.pVisible = !Platform.IsiOS();
        pInstance = this;
        SetStart(false);
        if (LoginManager.pShowLoginPage)
        {
            LoginManager.pShowLoginPage = false;
            ResourceManager.DestroyLoadScreen();
            ShowLogin();
        }
        else if (
            LoginManager.pInstance is { } manager
            && (manager.IsGuestAccountCreated() || manager.IsUserInfoSaved())
        )
        {
            // The login page logs a known device in automatically.
            pVisible = false;
        }
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (newVisible)
            LogStatus(Screen, "opened");
        Reset();
    }

    protected override bool TellsOfServer => true;

    protected override UIWidget? Submitter => _BtnStartLearning;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnTermsAndCondition)
            Documents.Open(_TermsAndConditionsURL);
        else if (widget == _BtnPrivacyPolicy)
            Documents.Open(_PrivacyPolicyURL);
        else if (widget == _BtnToggleUserAgreement)
            SetStart(_BtnToggleUserAgreement.pChecked);
        else if (widget == _BtnLoginTab)
            ShowLogin();
        else if (widget == _BtnStartLearning)
            DoStartLearning();
        else if (widget == _BackButton)
            PromptQuit();
        else if (_Stepper != null && widget == _Stepper)
            _Stepper.NextSlide(-1);
        else if (_Stepper != null && _Stepper.FindStep(widget) is >= 0 and var step)
            _Stepper.NextSlide(step);
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(pInstance, this))
            pInstance = null;
        base.OnDestroy();
    }

    private void OnGuestLogin(LoginServiceResponse response)
    {
        if (response._Status)
        {
            pVisible = false;
            return;
        }
        SetBusy(false);
        pState = WidgetState.INTERACTIVE;
        ShowMessageDialog(response._Message, "", nameof(OnDBClose), Owner);
    }

    private void ShowLogin()
    {
        if (_UILogin == null)
            return;
        LogStatus(Screen, "login_clicked");
        ShowUI(_UILogin, true, false);
        // The tabs lead a parent without an account to the registration.
        var common = UILoginRegisterCommon.pInstance;
        if (common != null)
            common.ShowUI(_UILogin, false, true);
        pVisible = false;
    }

    private void SetStart(bool enabled)
    {
        if (_BtnStartLearning != null)
            _BtnStartLearning.pState = enabled ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }
}
