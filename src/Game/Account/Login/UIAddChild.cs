/*
 * Collects a child's name, birth date, gender and sync choice, checks them locally and registers
 * the child under the logged-in parent. Each time the page is shown, it clears the inputs and
 * copies the parent's token and child names, against which AddPlayer checks for duplicates and the
 * limit. A successful registration leads to a new parent login, and only the reply to that opens
 * the child login page. mIsChildAdded links the two requests: while it is set, closing a message
 * repeats the login, not the registration.
 */
namespace DEZidaz;

/// <summary>Page that adds a child to the family.</summary>
public class UIAddChild : LoginPage
{
    private const string Screen = "SCREEN_ADD_CHILD";

    public UIWidget? _TxtChildName;
    public UIButton? _BtnAddPlayer;
    public UIButton? _Close;
    public UIDateMenu? _UIDateMenu;
    public UIToggleButton? _BtnGirl;
    public UIToggleButton? _BtnBoy;
    public UIDropDown? _GenderSelectionDropDown;
    public UIToggleButton? _BtnSync;
    /// <summary>
    /// AddPlayer replaces the literal {name}, so a translation has to keep it.
    /// </summary>
    public LocaleString _ChildNameExistText = new("A child with the name {name} already exists.");

    /// <summary>Errors after which the parent has to register again.</summary>
    public List<MembershipUserStatus> _InvalidTokensStatus;
    public AnimatorInfo m_AnimatorInfo;
    public Animator? m_Animator;

    private readonly List<string> mChildren = [];
    private string mApiKey = "";

    // True from the child's registration until the login that loads the new list of children.
    private bool mIsChildAdded;

    /// <summary>
    /// A shown drop-down takes precedence over the toggles. With both toggles checked the result is
    /// "Girl", with neither "Unknown".
    /// </summary>
    private string Gender
    {
        get
        {
            if (UIRegister.IsShown(_GenderSelectionDropDown))
                return _GenderSelectionDropDown!._DisplayWidget!.pText;
            return IsChecked(_BtnGirl) ? "Girl"
                : IsChecked(_BtnBoy) ? "Boy"
                : "Unknown";
        }
    }

    public void AddPlayer()
    {
        if (LoginManager.pInstance is not { } manager || _TxtChildName == null)
            return;
        var text = _TxtChildName.pText;
        var name = Utilities.Capitalize(text.Trim());
        // Lengths are those of the trimmed name: blanks alone give 0 and the invalid-name message,
        // not the one about length.
        if (name.Length == 0)
            Refuse(MessageFor(MembershipUserStatus.InvalidChildUserName));
        else if (name.Length < manager._MinChildNameLength)
            Refuse(manager._ChildNameLengthMismatchText.GetLocalizedString());
        else if (mChildren.Contains(name, StringComparer.OrdinalIgnoreCase))
            Refuse(_ChildNameExistText.GetLocalizedString().Replace("{name}", name, StringComparison.Ordinal));
        else if (IsFull(manager))
            ShowMessage(FullText);
        else if (UIRegister.IsShown(_UIDateMenu) && !_UIDateMenu!.IsEnough(IsChecked(_BtnSync)))
            Refuse(MessageFor(MembershipUserStatus.InvalidDOB));
        else
        {
            // Disabled before the request goes out, so that a second click doesn't register the
            // child twice. The reply handlers and OnDBClose have to enable the page again.
            pState = WidgetState.DISABLED;
            SetBusy(true);
            LogStatus(Screen, "add_player_clicked");
            manager.RegisterChild(
                LoginManager.pProductName,
                mApiKey,
                name,
                _UIDateMenu == null ? default : _UIDateMenu.GetSelectedDate(),
                Gender,
                IsChecked(_BtnSync),
                false,
                ChildRegistrationServiceResponse
            );
        }
    }

    public void GetChildren()
    {
        mChildren.Clear();
        if (LoginManager.pParentInfo is { ChildList: { } children } parent)
        {
            mApiKey = parent.ApiToken ?? "";
            // A child without a name goes in as an empty string and still counts toward the limit.
            mChildren.AddRange(children.Select(child => child.UserName ?? ""));
        }
        if (LoginManager.pInstance is { } manager && IsFull(manager))
            Refuse(FullText);
    }

    public void ChildRegistrationServiceResponse(LoginServiceResponse response)
    {
        // If only the server knows the child, an earlier request has succeeded, but its reply was lost.
        if (
            response._Status
            || response._ResponseObject is RegistrationResult { Status: MembershipUserStatus.DuplicateUserName }
        )
        {
            // The name joins the local list at once, so entering it again is refused here even if
            // the following login fails. It isn't capitalized as in AddPlayer, which doesn't
            // matter because the comparison ignores case.
            mChildren.Add(_TxtChildName!.pText.Trim());
            mIsChildAdded = true;
            Refresh();
            return;
        }
        SetBusy(false);
        pState = WidgetState.INTERACTIVE;
        // Only a RegistrationResult can show that the token is gone; after other failures, closing
        // the message returns to the filled-in page.
        var isTokenGone =
            response._ResponseObject is RegistrationResult result && _InvalidTokensStatus.Contains(result.Status);
        ShowMessageDialog(
            response._Message,
            "",
            isTokenGone ? nameof(ShowRegistrationScreen) : nameof(OnDBClose),
            Owner
        );
    }

    public void ParentLoginServiceResponse(LoginServiceResponse response)
    {
        // The page is no longer busy but still disabled. On failure mIsChildAdded stays set, so
        // OnDBClose enables the page and tries the login again, until one succeeds.
        SetBusy(false);
        if (!mIsChildAdded)
            return;
        if (!response._Status)
        {
            ShowMessageDialog(response._Message, "", nameof(OnDBClose), Owner);
            return;
        }
        mIsChildAdded = false;
        ShowPage(pages => pages._UIChildLogin, false);
    }

    public void OnDBClose()
    {
        pState = WidgetState.INTERACTIVE;
        if (mIsChildAdded)
            Refresh();
    }

    public void ShowRegistrationScreen() => ShowPage(pages => pages._UIRegister, true);

    protected override bool TellsOfServer => true;

    protected override UIWidget? Submitter => _BtnAddPlayer;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnAddPlayer)
        {
            AddPlayer();
        }
        else if (widget == _Close)
        {
            LogStatus(Screen, "close");
            ShowPage(pages => pages._UIChildLogin, false);
        }
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (!newVisible)
            return;
        LogStatus(Screen, "opened");
        // The same test as in Gender, so the control that is reset is the one that will be read.
        if (UIRegister.IsShown(_GenderSelectionDropDown))
            UIRegister.Clear(_GenderSelectionDropDown!);
        else
            foreach (var toggle in new[] { _BtnGirl, _BtnBoy })
                if (toggle != null)
                    toggle.pChecked = false;
        UIRegister.OfferSync(_BtnSync);
        // Closing leads to the child login page, so it needs at least one child; a missing or
        // empty list disables the button.
        if (_Close != null)
            _Close.pState = LoginManager.pParentInfo?.ChildList is [_, ..]
                ? WidgetState.INTERACTIVE
                : WidgetState.DISABLED;
        if (_UIDateMenu != null)
            _UIDateMenu.Reset();
        if (_TxtChildName != null)
            _TxtChildName.pText = "";
        // Shows the message about the limit right away if the family is already full.
        GetChildren();
        if (m_Animator != null)
            m_Animator.Apply(m_AnimatorInfo);
    }

    private static string? FullText
    {
        get
        {
            // The text belongs to the child login page; without that page it is null.
            var family = PageOf(pages => pages._UIChildLogin);
            return family == null ? null : family._NumChildErrorText.GetLocalizedString();
        }
    }

    private static bool IsChecked(UIToggleButton? toggle) => toggle != null && toggle.pChecked;

    /// <summary>
    /// A maximum of 0 or less means no limit. With a maximum of 4, a family of 3 can add one more
    /// and a family of 4 can't.
    /// </summary>
    private bool IsFull(LoginManager manager) => manager._MaxNumChild > 0 && mChildren.Count >= manager._MaxNumChild;

    private void Refuse(string? message) => ShowMessageDialog(message, "", nameof(OnDBClose), Owner);

    private void Refresh()
    {
        if (LoginManager.pInstance is { } manager)
            manager.LoginParent(ParentLoginServiceResponse);
    }
}
