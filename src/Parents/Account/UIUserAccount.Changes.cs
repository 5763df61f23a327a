/*
 * Sends changes of the password, the parent's details and a child's details to the server, and
 * removes children. Each update first checks the fields, then locks the screen with AwaitAnswer
 * and sends the request. The answer arrives in an event handler, which passes it through Read to
 * unlock the screen, and then updates the records in memory and the stored credentials. Removal
 * goes through a warning and a password prompt instead, and ends in OnChildRemoved. An answer can
 * arrive after the screen is gone, so handlers compare this with null before they touch widgets.
 */
namespace DEZidaz.ParentCenter;

/// <summary>Saves changes to the account. Errors are shown below the field that caused them, all others in a dialog.</summary>
public partial class UIUserAccount
{
    /// <summary>
    /// Applies only to a changed name of a child, so a shorter one that exists already can stay.
    /// </summary>
    private const int ShortestName = 2;

    private static string ParentID => LoginManager.pParentInfo?.UserID ?? "";

    /// <summary>
    /// This is also the e-mail address, since ParentUpdateEventHandler sets both to the same value.
    /// </summary>
    private static string ParentName => LoginManager.pParentInfo?.UserName ?? "";

    /// <summary>False after an automatic login, which uses a device token instead of the password.</summary>
    private static bool IsPasswordKnown => !DevicePassword.IsOne(LoginManager.pPassword);

    /// <summary>Returns the message for a status, or the status's name if there is none.</summary>
    public static string GetResponseMessage(List<ResponseMessage> messages, MembershipUserStatus status) =>
        messages.Find(message => message._Status == status)?._Text.GetLocalizedString() ?? $"{status}";

    /// <summary>True if another child of the family has the same name.</summary>
    public static bool IsDuplicateName(string childID, string name) =>
        LoginManager.pParentInfo?.ChildList?.Exists(child =>
            !string.Equals(child.UserID, childID, StringComparison.OrdinalIgnoreCase)
            && string.Equals(child.UserName, name, StringComparison.OrdinalIgnoreCase)
        ) == true;

    /// <summary>
    /// The loading indicator has to go first, because this also ends requests that failed.
    /// </summary>
    public void DisplayDB(string text)
    {
        UICursorManager.ShowExclusiveLoadingGear(false);
        GameUtilities.Tell(text);
    }

    /// <summary>
    /// The first check that fails shows its message, and nothing is sent. The order matters: the
    /// old password comes first, then the confirmation, and only then the rules for the new one.
    /// </summary>
    public void UpdatePassword()
    {
        // If the game doesn't know the password, the server checks the old one.
        var known = IsPasswordKnown ? LoginManager.pPassword : _ParentProfile._OldPassword.pText;
        var wanted = _ParentProfile._NewPassword.pText;
        // Can't be true if the password isn't known, since known is then this field's own text. A
        // wrong entry is reported later, by the server's InvalidPassword.
        if (_ParentProfile._OldPassword.pText != known)
            Tell(_ParentProfile._OldPassword, _ResponseMessage, MembershipUserStatus.InvalidPassword);
        else if (!_ParentProfile.ValidatePassword(known))
            FieldNote.Say(_ParentProfile._ConfirmPassword, _DifferentText.GetLocalizedString());
        else if (wanted == known)
            Tell(_ParentProfile._NewPassword, _ResponseMessage, MembershipUserStatus.PasswordIsOfSameCharacter);
        else if (wanted.Length < LoginManager.MinPasswordLength)
            Tell(_ParentProfile._NewPassword, _ResponseMessage, MembershipUserStatus.PasswordLengthMismatch);
        else
        {
            AwaitAnswer();
            // If the answer is lost, Hear tries a login with the new password, which succeeds only
            // if the change was saved.
            LoginManager.ChangePassword(
                ParentID,
                ParentName,
                known,
                wanted,
                Hear(ParentName, wanted, status => PasswordUpdateEventhandler(status, wanted)),
                null
            );
        }
    }

    public void PasswordUpdateEventhandler(MembershipUserStatus? answer, string password)
    {
        if (Read(answer) is not { } status)
            return;
        // Done before the check for a closed screen, because the new password is valid from now
        // on, and the old one would fail in later requests.
        if (status == MembershipUserStatus.Success)
        {
            LoginManager.pPassword = password;
            if (LoginManager.pIsRemembered)
                LoginManager.SaveUserCredentials();
        }
        if (this == null)
            return;
        // These two errors belong to a field, so the input stays and can be corrected. After any
        // other status, also a success, the three fields are emptied.
        if (status is MembershipUserStatus.PasswordLengthMismatch or MembershipUserStatus.InvalidPassword)
        {
            var isOld = status == MembershipUserStatus.InvalidPassword;
            Tell(isOld ? _ParentProfile._OldPassword : _ParentProfile._NewPassword, _ResponseMessage, status);
            return;
        }
        _ParentProfile.ResetPasswordInputField();
        OnPasswordFieldsChanged();
        DisplayDB(GetResponseMessage(_ResponseMessage, status));
    }

    public void UpdateParentDetails()
    {
        // The values are read once, before the request, and Take hands the same ones to the
        // handler, so the record receives exactly what was sent.
        var address = _ParentProfile._Email.pText.Trim();
        var first = _ParentProfile._FirstName.pText;
        var last = _ParentProfile._LastName.pText;
        AwaitAnswer();
        // Only a new address can be tested by a login if the answer is lost. With the old one, the
        // login would succeed whether or not the names were saved, so the missing answer is passed
        // on as an error.
        LoginManager.UpdateParentInfo(
            ParentID,
            ParentName,
            address == ParentName ? "" : address,
            LoginManager.pPassword,
            first,
            last,
            "",
            _ParentProfile.pHasNewAddress
                ? Hear(address, LoginManager.pPassword, Take)
                : Reply<MembershipUserStatus?>.Then(Take),
            null
        );

        void Take(MembershipUserStatus? answer) => ParentUpdateEventHandler(answer, address, first, last);
    }

    public void ParentUpdateEventHandler(MembershipUserStatus? answer, string address, string first, string last)
    {
        if (Read(answer) is not { } status || this == null)
            return;
        if (status == MembershipUserStatus.Success && LoginManager.pParentInfo is { } parent)
        {
            // ParentName and the profile's checks read this record, so the next request is sent
            // under the new address.
            parent.UserName = address;
            parent.Email = address;
            parent.FirstName = first;
            parent.LastName = last;
            LoginManager.pUserName = address;
            // Saved at once, since the next start would otherwise ask for the old address.
            if (LoginManager.pIsRemembered)
                LoginManager.SaveUserCredentials();
        }
        // Comes after the record's update, because the profile finds changes by comparing its
        // fields with the record.
        OnProfileFieldsChanged();
        if (status is MembershipUserStatus.InvalidEmail or MembershipUserStatus.DuplicateEmail)
            Tell(_ParentProfile._Email, _ResponseMessage, status);
        else
            DisplayDB(GetResponseMessage(_ResponseMessage, status));
    }

    public void UpdateChildDetails()
    {
        // Does nothing if no child is selected or the entry carries no ID.
        if (_SelectChild.pSelectedWidget.OrNull() is not { pData: string child } entry)
            return;
        // The name is trimmed and capitalized before it is compared with the entry, so spaces
        // around it don't make it new. Length and duplicates are checked only for a new name,
        // which lets an old one pass when just the birthday or school year changes.
        var name = Utilities.Capitalize(_UserProfileDetails._Name.pText.Trim());
        var isNew = name != entry.pText;
        // Must be at least 24 hours ago. At noon, yesterday's midnight passes, but today's
        // doesn't.
        var birth = _UserProfileDetails.pDOB;
        if (isNew && name.Length < ShortestName)
            Tell(_UserProfileDetails._Name, m_ChildResponseMessage, MembershipUserStatus.UserNameLengthMismatch);
        else if (isNew && IsDuplicateName(child, name))
            Tell(_UserProfileDetails._Name, m_ChildResponseMessage, MembershipUserStatus.DuplicateUserName);
        else if (birth > ServerTime.pCurrentTime.AddDays(-1))
            FieldNote.Say(_UserProfileDetails._DOB, _ChildDOBErrorText.GetLocalizedString());
        else
        {
            // Kept for the handler, which enters this value in the record after a success,
            // whatever is chosen in the meantime.
            var grade = _UserProfileDetails.pGrade;
            _UserProfileDetails._Name.pText = name;
            AwaitAnswer();
            LoginManager.UpdateChildInfo(
                child,
                isNew ? name : null,
                birth,
                _UserProfileDetails.pGenderString,
                Reply<UpdateChildResponse>.Then(answer => ChildUpdateEventHandler(answer, name, grade)),
                null,
                grade
            );
        }
    }

    public void ChildUpdateEventHandler(UpdateChildResponse? response, string name, Grade? grade)
    {
        if (Read(response) is not { } answer || this == null)
            return;
        // An answer without any entry counts as a failure. Otherwise the first entry alone decides
        // between success and the server's reason.
        if (answer.ChildResponse is not [var first, ..])
        {
            DisplayDB(_ErrorText.GetLocalizedString());
        }
        else if (!first.Status)
        {
            DisplayDB(first.Reason ?? _ErrorText.GetLocalizedString());
        }
        else
        {
            // Chosen before the form is filled again, so that the message fits the date that was
            // sent.
            var result = _UserProfileDetails.pIsDOBIncomplete ? _IncompleteDOBText : _ChildDetailsUpdatedText;
            UpdateChildUserName(answer, name, grade);
            _UserProfileDetails.SetUserProfile();
            OnUserNameChanged();
            DisplayDB(result.GetLocalizedString());
        }
    }

    public void UpdateChildUserName(UpdateChildResponse answer, string name, Grade? grade)
    {
        // Entries whose ID isn't in the family's list are skipped. The others all receive the same
        // name and school year.
        foreach (var change in answer.ChildResponse ?? [])
        {
            if (
                LoginManager.pParentInfo?.ChildList?.Find(child =>
                    string.Equals(child.UserID, $"{change.ChildUserID}", StringComparison.OrdinalIgnoreCase)
                )
                is not { } child
            )
                continue;
            // Has to be found out before the new value is stored below. A child without a school
            // year counts as being in the product's: if that is First, choosing First is no
            // change, but Kindergarten is. If grade is null, the old one stays.
            var isOtherYear = grade != null && grade != (child.Grade ?? ProductSettingsZVQ.pGrade);
            child.UserName = name;
            child.Grade = grade ?? child.Grade;
            if (isOtherYear && ParentCenterManager.pInstance is { } manager)
                manager.OnSchoolYearChanged(child.UserID!);
            // What follows concerns only the child who is playing now.
            if (UserInfo.pInstance is not { } playing || playing.UserID != child.UserID)
                continue;
            playing.Username = name;
            AvatarData.SetDisplayName(name);
            // Until a child has dressed its avatar, the default look depends on the gender in this record.
            UserProfile.Init();
        }
        ParentCenterManager.PopulateChildSelection(_SelectChild, name);
    }

    private void RemoveChild()
    {
        // The ID is kept for the callback, so the answer is applied to this child even if another
        // is selected by then.
        if (_UserProfileDetails.pSelectedUserInfo?.UserID is not { } child)
            return;
        UICursorManager.ShowExclusiveLoadingGear(true);
        LoginService.DeleteProfile(
            child,
            Reply<DeleteProfileStatus?>.Then(status => OnChildRemoved(child, status)),
            null
        );
    }

    /// <summary>
    /// Leads through the warning and the password prompt to RemoveChild. Nothing is deleted if
    /// either of them is declined.
    /// </summary>
    private void AskBeforeRemoval()
    {
        var name = _UserProfileDetails.pSelectedUserInfo?.Username;
        if (name == null || mUserInfoUpdated)
            return;
        GameUtilities.Ask(
            this,
            string.Format(
                System.Globalization.CultureInfo.CurrentCulture,
                _RemoveWarningText.GetLocalizedString(),
                name
            ),
            () => AskForPassword(RemoveChild)
        );
    }

    private void AskForPassword(Action then) =>
        UIPasswordConfirmationDB.Init(_PasswordText.GetLocalizedString(), LoginManager.pPassword, then, null);

    /// <summary>
    /// A missing answer is null, which matches none of the three statuses and so ends in the error
    /// message. After a removal, the records are updated even if the screen is gone, and only the
    /// list on the screen is left out.
    /// </summary>
    private void OnChildRemoved(string child, DeleteProfileStatus? status)
    {
        UICursorManager.ShowExclusiveLoadingGear(false);
        // A child that another device has already removed counts as removed.
        if (
            status
            is not (
                DeleteProfileStatus.SUCCESS
                or DeleteProfileStatus.ALREADY_DELETED
                or DeleteProfileStatus.PROFILE_NOT_FOUND
            )
        )
        {
            if (this != null)
                DisplayDB(_ErrorText.GetLocalizedString());
            return;
        }
        LoginManager.pParentInfo?.ChildList?.RemoveAll(one => one.UserID == child);
        // True for a list without entries, but not if there is no list. It has to follow the
        // removal above, which may have taken the last child.
        var isEmpty = LoginManager.pParentInfo?.ChildList is [];
        // Without children, the account could only add one. The login page leads everywhere, also to a new account.
        if (isEmpty)
            LoginManager.ForgetParent();
        // The active child has been removed, so the game returns to the login.
        if (isEmpty || child == LoginManager.pChildID)
            GameUtilities.LoadLoginLevel(false);
        else if (this != null)
        {
            if (ParentCenterManager.pInstance is { } manager)
                manager.OnChildRemoved(child);
            ListChildren();
        }
        // Last, since logging out could store something.
        GameUtilities.ForgetChild(child);
    }

    /// <summary>
    /// For errors found before sending as well as for those from the server, hence the indicator is
    /// hidden here too.
    /// </summary>
    private static void Tell(Component field, List<ResponseMessage> messages, MembershipUserStatus status)
    {
        UICursorManager.ShowExclusiveLoadingGear(false);
        FieldNote.Say(field, GetResponseMessage(messages, status));
    }

    /// <summary>Shows the loading indicator, and locks the screen so that the fields keep their values until the answer arrives.</summary>
    private void AwaitAnswer()
    {
        // Read undoes both steps, so the callback of each request sent after this must go through
        // it, or the screen stays locked.
        UICursorManager.ShowExclusiveLoadingGear(true);
        pState = WidgetState.NOT_INTERACTIVE;
    }

    /// <summary>Callback for new credentials. If there is no answer, a login with them tells whether the server has saved them.</summary>
    private static ServiceEventHandler Hear(string address, string password, Action<MembershipUserStatus?> then) =>
        Reply<MembershipUserStatus?>.Then(status =>
        {
            // If a new password was saved but the answer got lost, the login opens and the handler
            // receives Success. If the login fails too, it receives null, and Read shows the
            // error.
            if (status != null)
                then(status);
            else
                LoginService.AuthenticateUser(
                    address,
                    password,
                    Reply<bool>.Then(opens => then(opens ? MembershipUserStatus.Success : null)),
                    null
                );
        });

    /// <summary>Unlocks the screen, and shows an error message if there was no answer.</summary>
    private T? Read<T>(T? answer)
    {
        // The indicator is hidden even if the screen is gone, since it doesn't belong to it. The
        // state and the dialog do, and are left alone then.
        UICursorManager.ShowExclusiveLoadingGear(false);
        if (this != null)
            pState = WidgetState.INTERACTIVE;
        if (answer is null && this != null)
            DisplayDB(_ErrorText.GetLocalizedString());
        // Returned unchanged, so that a caller can stop at null without a message of its own.
        return answer;
    }
}
