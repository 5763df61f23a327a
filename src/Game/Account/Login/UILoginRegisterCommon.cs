/*
 * Holds the pages of the login scene and switches between them through ShowUI, which hides the
 * page it showed last, sets the back button and the tabs, and then shows the new page. Clicks on
 * the two tabs lead there too, while the back button asks whether to quit. Other pages reach this
 * container, and through it each other, by the static pInstance, which is set in OnCreate and
 * cleared in OnDestroy or when the stage resets.
 */
namespace DEZidaz;

/// <summary>Container for the pages of the login scene: shows one at a time, with two tabs and an exit button.</summary>
public class UILoginRegisterCommon : UI
{
    public LocaleString _ExitGameText = new("Are you sure you want to leave Pipwick?");
    public UILogin? _UILogin;
    public UIRegister? _UIRegister;
    public UIChildLogin? _UIChildLogin;
    public UIAddChild? _UIAddChild;
    public UIPasswordRecover? _UIPasswordRecover;
    public UIButton? _BtnLoginTab;
    public UIButton? _BtnRegisterTab;
    public UIWidget? _TxtProductVersion;

    /// <summary>Sound pools that the music and sound switches control here.</summary>
    public PoolInfo[] m_TurnOffPoolInfo = PoolInfo.All;
    public AnimatorInfo m_AnimatorInfo;
    public Animator? m_Animator;

    /// <summary>
    /// The page that ShowUI hides next time. It keeps its value after a call with a null page,
    /// although that page is hidden by then.
    /// </summary>
    private UI? mCurrentEnabledUI;

    /// <summary>
    /// A static property outlives the scene, so a reset has to clear it or the next run would start
    /// with an old container.
    /// </summary>
    static UILoginRegisterCommon() => Stage.Resetting += () => pInstance = null;

    public static UILoginRegisterCommon? pInstance { get; private set; }

    public void ShowUI(UI? ui, bool showBackButton, bool enableTabs)
    {
        // Has to come before the old page is hidden, since it asks what was visible until now.
        // Going from login to registration, one of the two is still visible and nothing is
        // animated; coming from a page such as password recovery, both are hidden and the
        // animation plays.
        if (_UILogin != null && _UIRegister != null && !_UILogin.pVisible && !_UIRegister.pVisible)
            Animate();
        if (mCurrentEnabledUI != null && mCurrentEnabledUI.pCanvas != null)
            mCurrentEnabledUI.pVisible = false;
        if (_BackButton != null)
            _BackButton.pVisible = showBackButton;
        if (_BtnLoginTab != null)
            _BtnLoginTab.pVisible = enableTabs;
        if (_BtnRegisterTab != null)
            _BtnRegisterTab.pVisible = enableTabs;
        // Without tabs the container keeps the state it has, so a caller that disabled it has to
        // enable it again.
        if (enableTabs)
            pState = WidgetState.INTERACTIVE;
        if (ui == null)
            return;
        mCurrentEnabledUI = ui;
        ui.pVisible = true;
        ui.pState = WidgetState.INTERACTIVE;
        // Comes after the states set above, so that the disabled tab is the last word. For pages
        // other than these two the tabs keep their states.
        if (ui == _UILogin || ui == _UIRegister)
            SelectTab(ui == _UILogin);
    }

    public void SetProductVersion()
    {
        if (_TxtProductVersion != null)
            _TxtProductVersion.pText = "V" + ProductConfig.pProductVersion + ProductConfig.pServerType;
    }

    /// <summary>Asks whether to quit the game.</summary>
    public void AskToExit() =>
        GameUtilities.Ask(
            this,
            _ExitGameText.GetLocalizedString(),
            OnExitGameYes,
            OnExitGameNo,
            template: "PfUIQuitDB"
        );

    public void OnExitGameYes() => Stage.Quit();

    public void OnExitGameNo() => pState = WidgetState.INTERACTIVE;

    protected override void OnCreate()
    {
        pInstance = this;
        base.OnCreate();
        SoundChannel.AddToTurnOffPools(m_TurnOffPoolInfo);
    }

    protected override void OnInitialize() => SetProductVersion();

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (newVisible)
            Animate();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnLoginTab)
            ShowUI(_UILogin, true, true);
        else if (widget == _BtnRegisterTab)
            ShowUI(_UIRegister, true, true);
        else if (widget == _BackButton)
            AskToExit();
    }

    protected override void OnDestroy()
    {
        // Clears the reference only if it is still this object. If a new container was created
        // before this one is destroyed, the new one stays registered.
        if (ReferenceEquals(pInstance, this))
            pInstance = null;
        base.OnDestroy();
    }

    // The tab of the current page is disabled, which makes it look selected.
    private void SelectTab(bool login)
    {
        if (_BtnLoginTab != null)
            _BtnLoginTab.pState = login ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
        if (_BtnRegisterTab != null)
            _BtnRegisterTab.pState = login ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }

    private void Animate()
    {
        if (m_Animator != null)
            m_Animator.Apply(m_AnimatorInfo);
    }
}
