/*
 * Shows and edits a family's account: one child's details at a time, the parent's details, the
 * password and two mail switches. Start, and later OnVisibleChanged, run Refresh, which lists the
 * children and requests the selected one. The answer goes to UserProfileEventhandler, which fills
 * the child's fields and then requests the parent's details if they aren't known yet.
 * mUserInfoUpdated keeps a second profile request from starting while one is running, and
 * mCurrentSelectedChild remembers a choice made in that time. Edits re-evaluate the save buttons,
 * and OnClick starts the saving.
 */
namespace DEZidaz.ParentCenter;

using DEZidaz.Avatar;

/// <summary>Screen of the family's account: the details of the children and of the parent.</summary>
public partial class UIUserAccount : UIMenuBase
{
    private const string Record = "Global";

    public UIWidget _UpdatePassword;
    public UIWidget _UpdateParentInformation;
    public UIWidget _UpdateChildInformation;
    public UIDropDown _SelectChild;

    /// <summary>Button that leads to the page where the family's children are selected and added.</summary>
    public UIWidget _WhoPlays;
    public UIWidget _RemoveChild;

    /// <summary>Panel with the parent's details. The children's panel is shown first.</summary>
    public UIPanel _ParentProfileWidget;
    public UserProfileDetails _UserProfileDetails;
    public ParentProfileDetails _ParentProfile;
    /// <summary>
    /// Key of the switch in the pair data. A changed value no longer finds the choices saved under
    /// the old one.
    /// </summary>
    public string m_KeySubscribeNewsLetter = "NewsLetter";
    public string m_KeySubscribeProductEmails = "ProductEmails";
    public LocaleString _ChildDetailsUpdatedText = new("[Review] Child info updated successfully");
    public LocaleString _ErrorText = new("[Review] Something went wrong!");
    public LocaleString _ChildDOBErrorText = new("[Review] Please enter valid Date of Birth.");
    public LocaleString _IncompleteDOBText = new("Saved, except for the birthday. Please choose month, day and year.");
    public LocaleString _UnknownText = new("The child's details couldn't be loaded. Please try again in a moment.");
    public LocaleString _DifferentText = new("The passwords don't match.");

    /// <summary>Question before a child is removed; "{0}" stands for its name.</summary>
    public LocaleString _RemoveWarningText = new(
        "Remove {0}? Everything this child has learned, earned and made will be deleted, and the backups after seven days."
    );

    /// <summary>Asks for the password before changes that only the owner of the account may make.</summary>
    public LocaleString _PasswordText = new("Please enter your password!");

    /// <summary>Names of the four school years.</summary>
    public string[] _SchoolYears;
    public List<ResponseMessage> _ResponseMessage;
    public List<ResponseMessage> m_ChildResponseMessage;

    /// <summary>
    /// Null until OnPairDataLoaded has run. Until then GetUIState returns the caller's default and
    /// SaveUIState stores nothing.
    /// </summary>
    private PairData? mPairData;
    /// <summary>
    /// Entry chosen last. It can be ahead of the child shown in the fields while a request is
    /// running.
    /// </summary>
    private UIWidget? mCurrentSelectedChild;

    /// <summary>True while a child's details are loading.</summary>
    private bool mUserInfoUpdated;

    /// <summary>True once the parent's details have loaded. Until then the fields are disabled, since input would be overwritten.</summary>
    private bool IsParentKnown
    {
        get;
        set
        {
            field = value;
            // Runs on every assignment, even if the value stays the same, so the first "false"
            // from Refresh already disables the fields.
            foreach (var box in new[] { _ParentProfile._FirstName, _ParentProfile._LastName, _ParentProfile._Email })
                box.pState = value ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        }
    }
    private AvatarPhotoManager? mAavatarPhotoManager;

    public void SaveUIState(string key, bool isOn) => mPairData?.SetValueAndSave(key, $"{isOn}");

    public bool GetUIState(string key, bool otherwise) => mPairData?.GetBoolValue(key, otherwise) ?? otherwise;

    public void OnPairDataLoaded(PairData? record, object? userData)
    {
        // Refresh may have drawn the switches with their defaults before this record arrived, so
        // they are drawn again.
        mPairData = record;
        if (this != null)
            ShowSwitches();
    }

    public void OnPasswordFieldsChanged() => Enable(_UpdatePassword, _ParentProfile.CanEnableUpdatePasswordButton());

    public void OnProfileFieldsChanged() =>
        Enable(_UpdateParentInformation, _ParentProfile.CanEnableUpdateInfoButton());

    /// <summary>
    /// Stays off while a child is loading, because the answer is about to replace what the fields
    /// contain.
    /// </summary>
    public void OnUserNameChanged() =>
        Enable(_UpdateChildInformation, !mUserInfoUpdated && _UserProfileDetails.CanEnableUpdateInfoButton());

    /// <summary>Loads the details of another child and shows them.</summary>
    public void PopulateSelectedChildInfo(UIWidget entry)
    {
        // Stored before the checks below, so that a choice made during loading isn't lost. If B is
        // chosen while A loads, this method returns, and UserProfileEventhandler requests B once A
        // has arrived.
        mCurrentSelectedChild = entry;
        if (
            entry.pData is not string child
            || child == _UserProfileDetails.pSelectedUserInfo?.UserID
            || mUserInfoUpdated
        )
            return;
        AskAbout(child);
    }

    /// <summary>
    /// Makes the child the shown one first, because the photo handler and the save button both
    /// compare with pSelectedUserInfo.
    /// </summary>
    public void PopulateChildInfo(UserInfo child)
    {
        _UserProfileDetails.SetUserProfile(child);
        FieldNote.Clear(_UserProfileDetails._Name, _UserProfileDetails._DOB);
        // The ID travels along as user data, so that AvatarPhotoHandler can drop a picture that
        // arrives after another child has been shown.
        mAavatarPhotoManager.OrNull()?.TakePhotoUI(child.UserID ?? "", AvatarPhotoHandler, child.UserID);
        mCurrentSelectedChild = _SelectChild.pSelectedWidget;
        OnUserNameChanged();
    }

    public void AvatarPhotoHandler(Texture? picture, object? userData)
    {
        if (this != null && userData as string == _UserProfileDetails.pSelectedUserInfo?.UserID)
            _UserProfileDetails._Icon.pTexture = picture;
    }

    /// <summary>
    /// Takes the answer for the child whose ID is "asked". An answer without user info counts as a
    /// failure and leaves the fields as they are.
    /// </summary>
    public void UserProfileEventhandler(UserProfileData? answer, string asked)
    {
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        // Must be reset before PopulateChildInfo or OnUserNameChanged runs, or the save button
        // would stay disabled.
        mUserInfoUpdated = false;
        if (this == null)
            return;
        if (answer?.AvatarInfo?.UserInfo is { } child)
        {
            PopulateChildInfo(child);
            // Requested only now, so that a missing server causes a single error message.
            if (LoginManager.pParentInfo?.ApiToken is { } token && !IsParentKnown)
                UserService.GetUserInfoByApiToken(token, Reply<UserInfo>.Then(ParentProfileEventHandler), null);
        }
        else
        {
            // The menu returns to the child whose details are still shown.
            if (_UserProfileDetails.pSelectedUserInfo?.UserID is { } shown)
                _SelectChild.pSelectedWidget = _SelectChild._Menu.pChildWidgets.Find(entry =>
                    entry.pData as string == shown
                );
            // The fields still hold the earlier child, perhaps with unsaved edits, so the button
            // that AskAbout disabled may have to come back.
            OnUserNameChanged();
            DisplayDB(_UnknownText.GetLocalizedString());
            return;
        }
        // Another child has been selected in the meantime.
        if (mCurrentSelectedChild.OrNull()?.pData is string chosen && chosen != asked)
            AskAbout(chosen);
    }

    public void ParentProfileEventHandler(UserInfo? record)
    {
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        // Only the first answer after a Refresh is used. A later one would overwrite what the
        // parent has typed since the fields were enabled.
        if (this == null || record == null || IsParentKnown || LoginManager.pParentInfo is not { } parent)
            return;
        IsParentKnown = true;
        parent.FirstName = record.FirstName;
        parent.LastName = record.LastName;
        _ParentProfile.SetBasicDetails(record.FirstName, record.LastName, parent.UserName);
        OnProfileFieldsChanged();
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        // Name and text of an entry are both the result of GetGender, because UserProfileDetails
        // selects by that text and also reads the gender back from it.
        foreach (var gender in new[] { Gender.Female, Gender.Male, Gender.Unknown })
        {
            var name = UserProfileDetails.GetGender(gender);
            _UserProfileDetails._Gender._Menu.AddWidget(name).pText = name;
        }
        // The position becomes the Grade value, so _SchoolYears must follow the order of that
        // enum: the first name stands for value 0, the fourth for 3. The entries must exist before
        // a child is shown, since SetUserProfile searches them.
        foreach (var (grade, text) in _SchoolYears.Index())
        {
            var item = _UserProfileDetails._SchoolYear._Menu.AddWidget(text);
            item.pText = text;
            item.pData = (Grade)grade;
        }
    }

    protected override void Start()
    {
        base.Start();
        PairDataConfig.pInstance?.Load(Record, OnPairDataLoaded, null);
        _ParentProfileWidget.Owner.Active = false;
        mAavatarPhotoManager = AvatarPhotoManager.Init("PfAvatarPhotoManager");
        OnProfileFieldsChanged();
        OnPasswordFieldsChanged();
        _UserProfileDetails._DOB.pEventReceiver.OnSelected += OnDatePartChosen;
        // Comes after the photo manager has been set, because a child shown without it gets no
        // picture.
        Refresh();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // The date menu may already be gone when the screen is destroyed.
        if (_UserProfileDetails._DOB != null)
            _UserProfileDetails._DOB.pEventReceiver.OnSelected -= OnDatePartChosen;
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        // When the screen is shown for the first time, its tabs don't exist yet.
        if (newVisible && _Menu.pChildWidgets.Count > 0)
            Refresh();
    }

    protected override void OnValueChanged(UIEditBox editBox, string text)
    {
        base.OnValueChanged(editBox, text);
        FieldNote.Clear(editBox);
        OnPasswordFieldsChanged();
        OnProfileFieldsChanged();
        OnUserNameChanged();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == null)
            return;
        // The first matching branch wins, so the guarded test for _UpdateParentInformation must
        // stay ahead of the plain one. It asks for the password if none is known yet, and for a
        // new address even if one is.
        if (widget == _WhoPlays)
            GameUtilities.LoadLoginLevel(false);
        else if (widget == _RemoveChild)
            AskBeforeRemoval();
        else if (widget == _UpdatePassword)
            UpdatePassword();
        else if (widget == _UpdateParentInformation && (!IsPasswordKnown || _ParentProfile.pHasNewAddress))
            AskForPassword(UpdateParentDetails);
        else if (widget == _UpdateParentInformation)
            UpdateParentDetails();
        else if (widget == _UpdateChildInformation)
            UpdateChildDetails();
        else if (widget == _ParentProfile._NewsLetter)
            SaveUIState(m_KeySubscribeNewsLetter, _ParentProfile._NewsLetter.pChecked);
        else if (widget == _ParentProfile._ProductEmails)
            SaveUIState(m_KeySubscribeProductEmails, _ParentProfile._ProductEmails.pChecked);
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget == null)
            return;
        if (fromUI == _SelectChild)
            PopulateSelectedChildInfo(widget);
        else if (fromUI == _UserProfileDetails._Gender || fromUI == _UserProfileDetails._SchoolYear)
            OnUserNameChanged();
    }

    /// <summary>
    /// An incomplete date doesn't count as a change: with only year and month chosen, pDOB is
    /// DateTime.MinValue, and the birthday alone doesn't enable the button.
    /// </summary>
    private void OnDatePartChosen(UIWidget? widget, UI fromUI)
    {
        FieldNote.Clear(_UserProfileDetails._DOB);
        OnUserNameChanged();
    }

    private void Refresh()
    {
        if (_Menu.pChildWidgets is [UIToggleButton first, ..])
        {
            first.pChecked = true;
            OnTabClicked(first);
        }
        // Disables the parent's fields and makes the next successful child answer request the
        // details again.
        IsParentKnown = false;
        _WhoPlays.pVisible = !LoginManager.pLoginAsGuest;
        // Must come before the selection is read below. If a request is already running by then,
        // no second one is started.
        ListChildren();
        // Discards changes from an earlier visit that weren't saved.
        if (!mUserInfoUpdated && _SelectChild.pSelectedWidget.OrNull()?.pData is string child)
            AskAbout(child);
        ShowSwitches();
    }

    private void ListChildren()
    {
        ParentCenterManager.PopulateChildSelection(_SelectChild);
        // A guest has no password to ask for.
        _RemoveChild.pVisible = !LoginManager.pLoginAsGuest;
    }

    private void ShowSwitches() =>
        _ParentProfile.UpdateNewsLetterAndEmailsState(
            GetUIState(m_KeySubscribeNewsLetter, false),
            GetUIState(m_KeySubscribeProductEmails, false)
        );

    /// <summary>
    /// Doesn't check whether the child is already shown, which lets Refresh reload it. Callers must
    /// make sure that no other request is running.
    /// </summary>
    private void AskAbout(string child)
    {
        mUserInfoUpdated = true;
        OnUserNameChanged();
        UICursorManager.SetCursor("Loading", true);
        // The ID is captured here, so the handler knows which child was requested even if the menu
        // has moved on.
        ProfileService.GetUserProfileByUserID(
            child,
            Reply<UserProfileData>.Then(answer => UserProfileEventhandler(answer, child)),
            null
        );
    }

    private static void Enable(UIWidget button, bool isOn) =>
        button.pState = isOn ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
}
