/*
 * Holds the fields of the parent's profile and decides from their content which changes can be
 * sent. The checks compare the fields with LoginManager.pParentInfo, so their results change both
 * when someone types and when that record is updated. UIUserAccount reads the fields, sends the
 * changes and updates the record after a success.
 */
namespace DEZidaz.ParentCenter;

/// <summary>Input fields for the parent's name, e-mail address and password.</summary>
[SceneRecord]
public class ParentProfileDetails
{
    public UIEditBox _FirstName;
    public UIEditBox _LastName;
    public UIEditBox _Email;
    public UIEditBox _OldPassword;
    public UIEditBox _NewPassword;
    public UIEditBox _ConfirmPassword;
    public UIToggleButton? _NewsLetter;
    public UIToggleButton? _ProductEmails;

    public TextField? pOldPasswordInputField => _OldPassword.Get<TextField>();
    public TextField? pNewPasswordInputField => _NewPassword.Get<TextField>();
    public TextField? pConfirmPasswordInputField => _ConfirmPassword.Get<TextField>();
    public TextField? pFirstNameInputField => _FirstName.Get<TextField>();
    public TextField? pLastNameInputField => _LastName.Get<TextField>();
    public TextField? pEmailInputField => _Email.Get<TextField>();

    public bool pUpdatingPassword => _OldPassword.pText.Length > 0;
    /// <summary>
    /// Looks at the first name only. CanEnableUpdateInfoButton compares the last name itself.
    /// </summary>
    public bool pUpdatingBasicsDetails => _FirstName.pText != (LoginManager.pParentInfo?.FirstName ?? "");

    /// <summary>
    /// The user name serves as the e-mail address. Without a parent record, any text in the field
    /// counts as new.
    /// </summary>
    private static string Address => LoginManager.pParentInfo?.UserName ?? "";

    /// <summary>True if the e-mail address has changed. Upper and lower case don't matter.</summary>
    public bool pHasNewAddress => !_Email.pText.Trim().Equals(Address, StringComparison.OrdinalIgnoreCase);

    public void SetBasicDetails(string? firstName, string? lastName, string? email)
    {
        _FirstName.pText = firstName ?? "";
        _LastName.pText = lastName ?? "";
        _Email.pText = email ?? "";
    }

    /// <summary>
    /// If the password isn't known, UpdatePassword passes the old field's own text, so only the new
    /// password and its confirmation are really compared.
    /// </summary>
    public bool ValidatePassword(string remembered) =>
        _OldPassword.pText == remembered
        && _NewPassword.pText.Length > 0
        && _NewPassword.pText == _ConfirmPassword.pText;

    /// <summary>
    /// Both switches are optional, and one that is missing is skipped.
    /// </summary>
    public void UpdateNewsLetterAndEmailsState(bool newsLetter, bool productEmails)
    {
        if (_NewsLetter != null)
            _NewsLetter.pChecked = newsLetter;
        if (_ProductEmails != null)
            _ProductEmails.pChecked = productEmails;
    }

    public void ResetPasswordInputField() => _OldPassword.pText = _NewPassword.pText = _ConfirmPassword.pText = "";

    public bool CanEnableUpdatePasswordButton() =>
        _OldPassword.pText.Length > 0 && _NewPassword.pText.Length > 0 && _ConfirmPassword.pText.Length > 0;

    /// <summary>True if something has changed, and everything that would be sent is valid.</summary>
    public bool CanEnableUpdateInfoButton()
    {
        // An unchanged address isn't validated again, so it can't block a change of name.
        if (_Email.pText.Length == 0 || pHasNewAddress && !Utilities.IsValidEmail(_Email.pText))
            return false;
        var hasFirstName = _FirstName.pText.Length > 0;
        // A new address is enough, even without a first name. A new last name counts only if
        // neither name is empty, so clearing the last name alone doesn't enable the button.
        return pHasNewAddress
            || hasFirstName
                && (
                    pUpdatingBasicsDetails
                    || _LastName.pText.Length > 0 && _LastName.pText != (LoginManager.pParentInfo?.LastName ?? "")
                );
    }
}
