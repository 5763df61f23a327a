namespace DEZidaz;

/// <summary>First-use page that offers an account for a child who already plays as a guest. It can be skipped.</summary>
public class UIFUERegister : UIRegister
{
    private const string Screen = "SCREEN_REGISTER";

    public UIButton? _BtnSkipRegistration;
    public UIButton? _BtnLogin;
    public UIGenericDB? _RegistrationBenefitsDB;

    /// <summary>First-use step that has opened this page, or null.</summary>
    private FUEManager.FUEStep? mStep;

    static UIFUERegister() => Stage.Resetting += () => pInstance = null;

    public static UIFUERegister? pInstance { get; private set; }

    protected override string ChildName => LoginManager.GetUserName();

    protected override bool IsAgreed => true;

    public override void OnDBClose()
    {
        HideBenefits();
        base.OnDBClose();
    }

    public void OnConfirmSkipRegistration()
    {
        HideBenefits();
        FUEManager.OnStepComplete();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (pInstance == null)
            pInstance = this;
    }

    protected override void Start()
    {
        base.Start();
        mStep = CurrentStep;
    }

    /// <summary>Closes the page once the next step has started.</summary>
    protected override void Update()
    {
        base.Update();
        if (mStep != null && mStep != CurrentStep)
            Destroy(Owner);
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (newVisible)
            LogStatus(Screen, "opened");
    }

    protected override void OnOtherClick(UIWidget widget)
    {
        var login = PageOf(pages => pages._UILogin);
        if (widget == _BtnLoginAsGuest && login != null)
            login.LoginAsGuest();
        else if (widget == _BtnSkipRegistration && _RegistrationBenefitsDB != null)
            _RegistrationBenefitsDB.pVisible = true;
        else if (widget == _BtnLogin)
            GoToLogin();
    }

    protected override void OnRegister() => LogStatus(Screen, "register_clicked");

    protected override void Welcome()
    {
        SetState(PageOf(pages => pages._UIRegister), WidgetState.NOT_INTERACTIVE);
        SetState(PageOf(pages => pages._UILogin), WidgetState.NOT_INTERACTIVE);
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(pInstance, this))
            pInstance = null;
        base.OnDestroy();
    }

    private static FUEManager.FUEStep? CurrentStep =>
        FUEManager.pInstance == null ? null : FUEManager.pInstance.pCurrentStep;

    // Keeps the device's guest until the parent has logged in.
    private static void GoToLogin()
    {
        LogStatus(Screen, "login_clicked");
        GameUtilities.Logout(true);
        LoginManager.pShowRegistrationPage = false;
        LoginManager.pShowLoginPage = true;
        ResourceManager.LoadLevel(GameConfig.GetKeyData("LoginGuest") ?? "LoginGuest");
    }

    private void HideBenefits()
    {
        if (_RegistrationBenefitsDB != null)
            _RegistrationBenefitsDB.pVisible = false;
    }
}
