/*
 * Collects the entries for a new parent account with a first child, checks them and sends them to
 * the login manager. While the user types, OnValueChanged updates hints and unlocks the
 * confirmation boxes, and Update enables the register button through CanRegister. A click then
 * runs DoRegistration, which reports the first wrong entry or calls Register; that checks the date
 * of birth, locks the page and sends the request. RegistrationServiceResponse logs in through the
 * login page on success, or unlocks this page and shows the error. Derived pages adapt these steps
 * through the virtual members.
 */
namespace DEZidaz;

using System.Globalization;

/// <summary>Page that registers a parent with a first child.</summary>
public class UIRegister : LoginPage
{
    private const string FirstTimeKey = "FirstTimeRegistrationInitiated";

    public string _TermsAndConditionsURL = Documents.TermsAndConditions;
    public string _PrivacyPolicyURL = Documents.PrivacyPolicy;
    public LocaleString _WhyRegisterText = new(
        "Registering Kestrion allows you to have up to six different players playing the game and allows you to transfer the coins they earned online to our kid-friendly online world."
    );
    public UIEditBox? _TxtEmail;
    public UIEditBox? _TxtEmailConfirm;
    public UIWidget? _TxtEmailNotMatch;
    public UIWidget? _TxtValidEmail;
    public UIEditBox? _TxtPassword;
    public UIEditBox? _TxtPasswordConfirm;
    public UIWidget? _TxtPasswordNotMatch;
    public UIWidget? _TxtPasswordCharacterLimit;
    public UIEditBox? _TxtPlayerFirstName;
    public UIButton? _BtnRegister;
    public UIButton? _BtnWhyRegister;
    public UIButton? _BtnLoginAsGuest;
    public UIToggleButton? _BtnToggleUserAgreement;
    public UIButton? _BtnTermsAndCondition;
    public UIToggleButton? _BtnOptIn;
    public UIButton? _BtnPrivacyPolicy;

    /// <summary>Toggle that takes the device's guest over into the new account.</summary>
    public UIToggleButton? _BtnSync;
    public UIDropDown? _GenderSelectionDropDown;
    public UIDropDown? _AgeData;
    public UIDateMenu? _UIDateMenu;
    /// <summary>
    /// Used for the hint text and for unlocking the password confirmation. DoRegistration checks
    /// against LoginManager.MinPasswordLength itself, so a change here alone doesn't change which
    /// passwords are accepted.
    /// </summary>
    public int _PasswordCharacterLimit = LoginManager.MinPasswordLength;

    /// <summary>
    /// The name as typed. DoRegistration trims and capitalizes it, so an override can return raw
    /// text.
    /// </summary>
    protected virtual string ChildName => TextOf(_TxtPlayerFirstName);

    protected virtual bool IsAgreed => _BtnToggleUserAgreement != null && _BtnToggleUserAgreement.pChecked;

    /// <summary>True unless two entries that should match differ. Whatever else is missing is named when the button is pressed.</summary>
    protected virtual bool CanRegister => IsConfirmed;

    /// <summary>
    /// A confirmation box that the page doesn't have counts as confirmed, and so do two empty
    /// boxes. Emptiness is left to DoRegistration, which can say what is missing.
    /// </summary>
    protected bool IsConfirmed => Confirms(_TxtEmailConfirm, _TxtEmail) && Confirms(_TxtPasswordConfirm, _TxtPassword);

    /// <summary>
    /// Returns null for text that isn't a whole number in the int range: "12" gives 12 and " 7 "
    /// gives 7, but "12+" and "" give null.
    /// </summary>
    public static int? ToInt(string str) =>
        int.TryParse(str, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;

    public void DoRegistration()
    {
        if (LoginManager.pInstance is not { } manager)
            return;
        var email = TextOf(_TxtEmail);
        // Trimmed before the checks below, so spaces around a name don't count towards its minimum
        // length. The password is taken as typed, since spaces may belong to it.
        var name = Utilities.Capitalize(ChildName.Trim());
        var password = TextOf(_TxtPassword);
        // The first check that fails ends the chain, so the user gets one message at a time. With
        // a bad email and a short password, only the email is mentioned.
        if (!Utilities.IsValidEmail(email))
            Refuse(MembershipUserStatus.InvalidEmail);
        else if (string.IsNullOrWhiteSpace(name))
            Refuse(MembershipUserStatus.InvalidChildUserName);
        else if (name.Length < manager._MinChildNameLength)
            ShowMessage(manager._ChildNameLengthMismatchText.GetLocalizedString());
        else if (password.Length < LoginManager.MinPasswordLength)
            Refuse(MembershipUserStatus.PasswordLengthMismatch);
        else if (!IsAgreed)
            Refuse(MembershipUserStatus.UserPolicyNotAccepted);
        else
            Register(manager, email, name, password);
    }

    /// <summary>
    /// Receives the answer to the request from Register. Only a failure unlocks the page; after a
    /// success it stays locked while the login page takes over.
    /// </summary>
    public virtual void RegistrationServiceResponse(LoginServiceResponse response)
    {
        if (response._Status)
        {
            if (ZVSocial.pInstance != null && ZVSocial.pInstance.IsReady())
                ZVSocialFacebook.Facebook.LogEvent("fb_mobile_complete_registration");
            Welcome();
            AnalyticAgent.LogEvent("AppsFlyer", "af_complete_registration", null);
            var login = PageOf(pages => pages._UILogin);
            if (login != null)
                login.DoLogin(true);
        }
        else
        {
            SetStates(WidgetState.INTERACTIVE);
            ShowMessage(response._Message);
        }
        SetBusy(false);
    }

    /// <summary>
    /// Empties the entries, and is called at each change of visibility, so a password doesn't stay
    /// in a hidden page. Boxes that a page lacks are skipped.
    /// </summary>
    public void Reset()
    {
        foreach (
            var box in new[] { _TxtEmail, _TxtEmailConfirm, _TxtPassword, _TxtPasswordConfirm, _TxtPlayerFirstName }
        )
            if (box != null)
                box.pText = "";
        if (_BtnToggleUserAgreement != null)
            _BtnToggleUserAgreement.pChecked = false;
        if (_BtnOptIn != null)
            _BtnOptIn.pChecked = false;
        // A page shows either an age list or a date menu. If both are shown, only the list is
        // cleared here.
        if (IsShown(_AgeData))
            Clear(_AgeData!);
        else if (IsShown(_UIDateMenu))
            _UIDateMenu!.Reset();
        if (_GenderSelectionDropDown != null)
            Clear(_GenderSelectionDropDown);
    }

    public virtual void OnDBClose() => pState = WidgetState.INTERACTIVE;

    public void OnTermsAndConditionsAnswerSubmitted(bool isCorrectAnswer) =>
        Documents.OpenIfRight(_TermsAndConditionsURL, isCorrectAnswer);

    public void OnPrivacyPolicyAnswerSubmitted(bool isCorrectAnswer) =>
        Documents.OpenIfRight(_PrivacyPolicyURL, isCorrectAnswer);

    protected override void OnCreate()
    {
        base.OnCreate();
        // The stored flag outlives the session: the first creation finds 0, logs the event and
        // stores 1, and later ones return here.
        if (StoredSettings.GetInt(FirstTimeKey) != 0)
            return;
        AnalyticAgent.LogApplicationEvent(EngineApplicationEvent.REGISTRATION_SCREEN_FIRST_INITIATED, "", null);
        StoredSettings.Set(FirstTimeKey, 1);
    }

    protected override void Start()
    {
        base.Start();
        // OnVisibleChanged offers the toggle whenever the page appears; this covers a page that is
        // visible from the start.
        if (pVisible)
            OfferSync(_BtnSync);
        if (_BtnLoginAsGuest != null && ProductConfig.pInstance?.UseNewFUE == true)
            _BtnLoginAsGuest.pVisible = false;
        // Puts the number into the text that the scene supplies. Only the placeholder is replaced,
        // so a translated text works as long as it contains it.
        if (_TxtPasswordCharacterLimit != null)
            _TxtPasswordCharacterLimit.pText = _TxtPasswordCharacterLimit.pText.Replace(
                "[CHAR_LIMIT]",
                _PasswordCharacterLimit.ToString(CultureInfo.InvariantCulture),
                StringComparison.Ordinal
            );
        // Confirmations stay locked until OnValueChanged finds a usable entry in the box that they
        // repeat.
        Enable(_TxtPasswordConfirm, false);
        Enable(_TxtEmailConfirm, false);
    }

    protected override void Update()
    {
        base.Update();
        // Checked at each update rather than at each keystroke, so that changes made by code, such
        // as Reset, count too.
        if (_TxtEmail != null && _TxtPlayerFirstName != null && _TxtPassword != null)
            Enable(_BtnRegister, CanRegister);
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (newVisible)
            OfferSync(_BtnSync);
        // The back button logs in as the guest, so it is offered only if a guest exists.
        var hasGuest = LoginManager.pInstance is { } manager && manager.IsGuestAccountCreated();
        if (newVisible && _BackButton != null)
            _BackButton.pVisible = hasGuest;
        // Has to come before FillInGuest, or it would wipe the guest's name, date of birth and
        // gender again.
        Reset();
        if (newVisible && hasGuest)
            FillInGuest();
    }

    protected override void OnValueChanged(UIEditBox editBox, string text)
    {
        base.OnValueChanged(editBox, text);
        // An edit of either box can create or remove a mismatch, so both lead to the same
        // comparison.
        if (editBox == _TxtEmailConfirm || editBox == _TxtEmail)
            ShowMismatch(_TxtEmail, _TxtEmailConfirm, _TxtEmailNotMatch);
        if (editBox == _TxtPasswordConfirm || editBox == _TxtPassword)
            ShowMismatch(_TxtPassword, _TxtPasswordConfirm, _TxtPasswordNotMatch);
        if (editBox == _TxtEmail)
        {
            var isValid = Utilities.IsValidEmail(text);
            Enable(_TxtEmailConfirm, isValid);
            if (_TxtValidEmail != null)
                _TxtValidEmail.pVisible = !isValid;
        }
        if (editBox == _TxtPassword && _TxtPasswordCharacterLimit != null)
        {
            // With a limit of 6, for example, five characters show the hint and lock the
            // confirmation, and the sixth hides the one and unlocks the other.
            var isShort = text.Length < _PasswordCharacterLimit;
            _TxtPasswordCharacterLimit.pVisible = isShort;
            Enable(_TxtPasswordConfirm, !isShort);
        }
    }

    protected override bool TellsOfServer => true;

    protected override UIWidget? Submitter => _BtnRegister;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        // The order matters at the end only: OnOtherClick gets what no case before it has handled,
        // including a back click when there is no login page.
        if (widget == _BtnRegister)
            DoRegistration();
        else if (widget == _BackButton && PageOf(pages => pages._UILogin) is { } login)
            login.LoginAsGuest();
        else if (widget == _BtnWhyRegister)
            ShowMessage(_WhyRegisterText.GetLocalizedString());
        else if (!OpensDocument(widget))
            OnOtherClick(widget);
    }

    /// <summary>Handles the buttons that only derived pages have.</summary>
    protected virtual void OnOtherClick(UIWidget widget) { }

    /// <summary>Called when all entries but the date of birth have been checked.</summary>
    protected virtual void OnRegister() { }

    /// <summary>Called when the account has been created, before its login.</summary>
    protected virtual void Welcome() { }

    /// <summary>
    /// Locks or unlocks the container together with the page, so that the tabs can't lead away
    /// while a request is running.
    /// </summary>
    protected virtual void SetStates(WidgetState state)
    {
        pState = state;
        SetState(UILoginRegisterCommon.pInstance, state);
    }

    /// <summary>Shows the toggle only if the device has a guest to take over.</summary>
    internal static void OfferSync(UIToggleButton? toggle)
    {
        if (toggle == null || LoginManager.pInstance is not { } manager)
            return;
        // Visibility and check mark get the same value. A guest still to be taken over gives a
        // visible, checked toggle; otherwise it is hidden and unchecked, which Register relies on,
        // because it reads the check mark without asking whether the toggle is visible.
        toggle.pVisible = toggle.pChecked = !manager.CheckGuestAccountSynchedStatus();
    }

    /// <summary>
    /// Asks whether the owner is active, as a page may hold a reference to a menu that it doesn't
    /// use.
    /// </summary>
    internal static bool IsShown(UI? ui) => ui != null && ui.Owner.IsActive;

    internal static void Clear(UIDropDown menu)
    {
        menu.pSelectedWidget = null;
        menu.pIsDropped = false;
    }

    private static string TextOf(UIEditBox? box) => box == null ? "" : box.pText;

    /// <summary>
    /// Reads the choice from the text on display, so the result depends on the wording of the
    /// entries. No menu gives "".
    /// </summary>
    private static string Chosen(UIDropDown? menu) =>
        menu == null || menu._DisplayWidget == null ? "" : menu._DisplayWidget.pText;

    /// <summary>
    /// Compares exactly, including case and spaces: "Ab1" doesn't confirm "ab1".
    /// </summary>
    private static bool Confirms(UIEditBox? confirmation, UIEditBox? box) =>
        confirmation == null || confirmation.pText == TextOf(box);

    private static void Enable(UIWidget? widget, bool enabled)
    {
        var state = enabled ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        // Writes the state only when it differs, since Update calls this over and over.
        if (widget != null && widget.pState != state)
            widget.pState = state;
    }

    private static void ShowMismatch(UIEditBox? box, UIEditBox? confirmation, UIWidget? hint)
    {
        // The hint waits until both boxes have text, so it is milder than Confirms: "abc" against
        // an empty confirmation shows no hint, yet keeps the register button disabled.
        if (confirmation != null && hint != null)
            hint.pVisible =
                TextOf(box).Length > 0 && confirmation.pText.Length > 0 && confirmation.pText != TextOf(box);
    }

    /// <summary>
    /// The dialog gets its callback by name, so OnDBClose can't be renamed without changing this
    /// string.
    /// </summary>
    private static void Refuse(MembershipUserStatus status, SceneObject? messageObject = null) =>
        ShowMessageDialog(MessageFor(status), "", "OnDBClose", messageObject);

    // Fills in what is known about the device's guest, so that its parent doesn't have to enter it again.
    private void FillInGuest()
    {
        if (_TxtPlayerFirstName != null)
            _TxtPlayerFirstName.pText = LoginManager.pGuestName;
        if (IsShown(_UIDateMenu) && LoginManager.pGuestInfo?.BirthDate is { } birth)
            _UIDateMenu!.Select(birth);
        // "Boy" and "Girl" have to match entries of the menu. For a gender that is neither of the
        // two values, an empty string is selected.
        if (_GenderSelectionDropDown != null && LoginManager.pGuestInfo?.GenderID is { } gender)
            _GenderSelectionDropDown.Select(
                gender == Gender.Male ? "Boy"
                : gender == Gender.Female ? "Girl"
                : ""
            );
    }

    /// <summary>
    /// Returns true if the click was on a document button and has been dealt with, which keeps it
    /// from OnOtherClick.
    /// </summary>
    private bool OpensDocument(UIWidget widget)
    {
        if (widget == _BtnTermsAndCondition)
            Documents.Open(_TermsAndConditionsURL);
        else if (widget == _BtnPrivacyPolicy)
            Documents.Open(_PrivacyPolicyURL);
        else
            return false;
        return true;
    }

    /// <summary>
    /// Expects entries that DoRegistration has checked. The age comes from the date menu if that is
    /// shown, else from the age list, and stays null if neither is shown or the chosen text isn't a
    /// number.
    /// </summary>
    private void Register(LoginManager manager, string email, string name, string password)
    {
        OnRegister();
        var keepsGuest = _BtnSync != null && _BtnSync.pChecked;
        int? age = null;
        if (IsShown(_UIDateMenu))
        {
            // Whether the date suffices depends on keepsGuest, so the toggle has to be read first.
            // A refusal returns before the page is locked, leaving it ready for a correction.
            if (!_UIDateMenu!.IsEnough(keepsGuest))
            {
                Refuse(MembershipUserStatus.InvalidDOB, Owner);
                return;
            }
            age = _UIDateMenu.GetAge();
        }
        else if (IsShown(_AgeData))
        {
            age = ToInt(Chosen(_AgeData));
        }
        // Locked just before the request; RegistrationServiceResponse is the counterpart that ends
        // the busy state.
        SetStates(WidgetState.DISABLED);
        SetBusy(true);
        manager.RegisterParent(
            age,
            _UIDateMenu == null ? default : _UIDateMenu.GetSelectedDate(),
            LoginManager.pProductName,
            email,
            password,
            name,
            Chosen(_GenderSelectionDropDown),
            new UserPolicy { TermsAndConditions = IsAgreed, PrivacyPolicy = IsAgreed },
            _BtnOptIn != null && _BtnOptIn.pChecked ? EmailNotification.Optin : EmailNotification.Optout,
            keepsGuest,
            RegistrationServiceResponse
        );
    }
}
