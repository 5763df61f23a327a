namespace DEZidaz;

using DEZidaz.Content;

/// <summary>
/// Main menu over the harbor: its two pages, the options, the logout, and the protected way to the parents' pages. The level waits for it
/// until the curriculum is loaded.
/// </summary>
[Needs(typeof(ObjectStatus))]
public class UIMainMenu : UI
{
    private const string GuestKey = "GUEST_ACCOUNT_CREATED";

    /// <summary>Page on which the menu opens; set by other scenes.</summary>
    public static Page _Screen;

    public UIWidget? _BtnParents;
    public UIButton? _BtnOption;
    public UIButton? _BtnCredits;
    public SceneObject _HomePage;
    public SceneObject _ProfilePage;
    public SceneObject? _NavBtns;
    public string _OptionTemplateKey = "OptionsAsset";
    public string _CreditsTemplateKey = "Credits";
    public LocaleString _PasswordDBTitleText = new("Please enter your password!");
    public LocaleString _LogoutWarningText = new("Do you want to log out?");
    public LocaleString _ProductDataErrorText = new("The lessons couldn't be loaded.");

    /// <summary>Notified of the page that is shown, so that the camera can move there.</summary>
    public SceneObject? _MessageObject;

    private ObjectStatus mObjectStatus = null!;

    /// <summary>True until the school, the films or the lighthouse has been loaded again for a child who returns there.</summary>
    private bool mIsReopening;

    static UIMainMenu() => Stage.Resetting += () => _Screen = Page.HOME;

    public enum Page
    {
        HOME,
        PROFILE,
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        mObjectStatus = Get<ObjectStatus>()!;
        if (_ProfilePage.Get<UIProfilePage>() is not { } profile)
            return;
        profile.OnFreePlayObjectLoaded += (screen, reset) =>
        {
            if (reset is true && screen != null && screen.GetBelow<FreePlay.UIFreePlay>() is { } freePlay)
                freePlay.pResetUI = true;
            TakePageObject();
        };
        profile.OnVideoObjectLoaded += (_, _) => TakePageObject();
        profile.OnTrophyRoomLoaded += TakePageObject;
    }

    protected override void Start()
    {
        base.Start();
        // The next login begins on the home page, wherever the last child was.
        if (LoginManager.IsLoginScene(ResourceManager.pLastLevel))
            _Screen = Page.HOME;
        // Free play, films and trophies belong to the page at the jetty. The level waits until their screen is loaded.
        mIsReopening = Map.pIsFreePlayMode || Map.pLaunchMyVideos;
        if (mIsReopening)
            _Screen = Page.PROFILE;
        else
            Map.ForgetGame();
        ShowPage();
        UserProductMap.Init(OnProductMapLoaded);
    }

    public void TurnTo(Page page)
    {
        if (_Screen == page)
            return;
        _Screen = page;
        ShowPage();
    }

    public void ShowPage()
    {
        var isHome = _Screen == Page.HOME;
        _HomePage.Active = isHome;
        _ProfilePage.Active = !isHome;
        if (_NavBtns != null)
            _NavBtns.Active = isHome;
        if (_MessageObject != null)
            _MessageObject.Send("OnPageShown", _Screen);
    }

    /// <summary>Opens the parents' pages after the family's password or, for a guest, after the age gate.</summary>
    public void OpenParents()
    {
        if (LoginManager.pLoginAsGuest || LoginManager.pPassword.Length == 0)
            UIAgeGate.Init(OnParentAnswerSubmitted, null);
        else
            UIPasswordConfirmationDB.Init(
                _PasswordDBTitleText.GetLocalizedString(),
                LoginManager.pPassword,
                OnPassowrdCorrect,
                null
            );
    }

    public void OnLogout()
    {
        if (StoredSettings.GetInt(GuestKey) == 1 && ProductConfig.pInstance is { UseNewFUE: true })
            LoginManager.LogoutGuestAccount();
        GameUtilities.LoadLoginLevel(false);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == null)
            return;
        if (widget == _BackButton)
            GameUtilities.Ask(this, _LogoutWarningText.GetLocalizedString(), OnLogout);
        else if (widget == _BtnParents)
            OpenParents();
        else if (widget == _BtnOption)
            OpenScreen(_OptionTemplateKey);
        else if (widget == _BtnCredits)
            OpenScreen(_CreditsTemplateKey);
    }

    private static void OpenScreen(string key) =>
        ObjectTemplateLoader.Load(GameConfig.GetKeyData(key), OnObjectLoaded, showExclusiveLoadingGear: true);

    private void TakePageObject()
    {
        mIsReopening = false;
        UpdateReadyStatus();
    }

    private void UpdateReadyStatus() => mObjectStatus.pIsReady = UserProductMap.pIsReady && !mIsReopening;

    /// <summary>Called when the product map has been loaded or has failed. The harbor opens even without lessons.</summary>
    private void OnProductMapLoaded(List<UserProductMap>? maps)
    {
        if (IsDestroyed)
            return;
        UpdateReadyStatus();
        if (maps is { Count: > 0 })
            return;
        mObjectStatus.pIsReady = true;
        GameUtilities.Tell(_ProductDataErrorText.GetLocalizedString());
    }

    private static void OnParentAnswerSubmitted(bool isRight)
    {
        if (!isRight)
            return;
        AnalyticAgent.LogApplicationEvent(EngineApplicationEvent.PARENTCENTER_ENTER, "", null);
        OnPassowrdCorrect();
    }

    private static void OnPassowrdCorrect()
    {
        if (GameConfig.GetKeyData("ParentCenter") is { Length: > 0 } level)
            ResourceManager.LoadLevel(level);
        else
            GameUtilities.LoadLoginLevel(LoginManager.pLoginAsGuest);
    }

    private static void OnObjectLoaded(SceneObject? screen, object? userData)
    {
        if (screen != null && screen.Rect is { } place)
            place.AnchoredPosition = default;
        UICursorManager.SetCursor("Arrow", true);
    }
}
