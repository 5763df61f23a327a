namespace DEZidaz;

using System.Collections;
using System.Security.Cryptography;
using System.Text;

/// <summary>
/// Dialog that asks a parent for the account's password again. The input is first compared with a salted hash of the password that the game
/// knows. That may belong to this device or be out of date, so the server has the last word.
/// </summary>
public class UIPasswordConfirmationDB : UI
{
    public UIWidget? _TitleText;
    public UIButton? _SubmitButton;
    public UIButton? _CloseButton;

    /// <summary>Button that has a new password sent by e-mail, after the age gate.</summary>
    public UIButton? _ForgotButton;
    public UIEditBox? _PasswordField;
    public LocaleString _EmptyPasswordText = new("[Review] Please enter the password!");
    public LocaleString _WrongPasswordText = new("[Review] Password you have entered is incorrect!");
    public LocaleString _NoAnswerText = new(
        "The password can't be checked right now. Please try again in a few minutes."
    );
    public LocaleString _MailedText = new("Your new password is ready. You'll get it by email or on this computer.");
    public LocaleString _NotMailedText = new(
        "We can't send you a new password right now. Please try again in an hour."
    );

    public LocaleString _NewPasswordTitle = new("Your new password");
    public LocaleString _NewPasswordText = new(
        "The password in the email only works once. Please choose a new one with at least 6 characters."
    );

    private readonly byte[] mSalt = RandomNumberGenerator.GetBytes(16);
    private byte[]? mPassword;
    private bool mIsAsking;

    /// <summary>The recovery password that was accepted, while the parent chooses a new one.</summary>
    private string? mMailed;

    public Action? OnSubmit { get; set; }
    public Action? OnClose { get; set; }

    public static void Init(string inTitle, string inPassword, Action? inOnSubmit, Action? inOnClose)
    {
        if (
            ResourceManager
                .LoadAssetFromResources<Template>("PfUIPasswordConfirmationDB")
                ?.Copy()
                .Get<UIPasswordConfirmationDB>()
            is not { } dialog
        )
            return;
        dialog.SetExclusive();
        if (dialog._TitleText != null)
            dialog._TitleText.pText = inTitle;
        dialog.OnSubmit = inOnSubmit;
        dialog.OnClose = inOnClose;
        dialog.mPassword = inPassword.Length == 0 ? null : dialog.Digest(inPassword);
    }

    protected override void Update()
    {
        base.Update();
        var wasAsking = mIsAsking;
        mIsAsking = _GlobalExclusiveUI == this && pState == WidgetState.INTERACTIVE;
        // Focuses the field when the dialog opens and after each message, so that the parent can type without tapping it.
        if (mIsAsking && !wasAsking && _PasswordField != null)
            _PasswordField.OnSelectionByTab(true);
        else if (mIsAsking && (Inputs.IsPressed(KeyCode.Return) || Inputs.IsPressed(KeyCode.KeypadEnter)))
            Submit();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _CloseButton)
            Leave(OnClose);
        else if (widget == _SubmitButton)
            Submit();
        else if (widget == _ForgotButton)
            UIAgeGate.Init(
                isGrownUp =>
                {
                    if (isGrownUp)
                        StartRoutine(MailPassword());
                },
                null
            );
    }

    private void Submit()
    {
        var typed = _PasswordField == null ? "" : _PasswordField.pText;
        if (typed.Length == 0)
            Tell(_EmptyPasswordText);
        else if (mMailed != null)
            StartRoutine(ReplaceMailed(mMailed, typed));
        else if (mPassword == null)
            Tell(_WrongPasswordText);
        else if (CryptographicOperations.FixedTimeEquals(Digest(typed), mPassword))
            Leave(OnSubmit);
        else
            StartRoutine(AskServer(typed));
    }

    private IEnumerator AskServer(string typed)
    {
        pState = WidgetState.DISABLED;
        var isRight = new Reply<bool?>(hear =>
            LoginService.AuthenticateUser(LoginManager.pUserName, typed, hear, null)
        );
        yield return isRight.pEnd;
        pState = WidgetState.INTERACTIVE;
        if (isRight.pResult == true && MailedPassword.IsOne(typed))
        {
            mMailed = typed;
            if (_TitleText != null)
                _TitleText.pText = _NewPasswordTitle.GetLocalizedString();
            if (_ForgotButton != null)
                _ForgotButton.pVisible = false;
            _PasswordField!.pText = "";
            Tell(_NewPasswordText);
        }
        else if (isRight.pResult == true)
        {
            // The account pages need it for requests in the parent's name.
            LoginManager.pPassword = typed;
            Leave(OnSubmit);
        }
        else
            Tell(isRight.pResult == null ? _NoAnswerText : _WrongPasswordText);
    }

    private IEnumerator ReplaceMailed(string mailed, string typed)
    {
        pState = WidgetState.DISABLED;
        var answer = new Reply<MembershipUserStatus?>(hear =>
            LoginManager.ChangePassword(
                LoginManager.pParentInfo?.UserID ?? "",
                LoginManager.pUserName,
                mailed,
                typed,
                hear,
                null
            )
        );
        yield return answer.pEnd;
        pState = WidgetState.INTERACTIVE;
        if (answer.pResult == MembershipUserStatus.Success)
        {
            LoginManager.pPassword = typed;
            // A new password logs out all devices, including this one.
            if (LoginManager.pIsRemembered)
                LoginManager.SaveUserCredentials();
            Leave(OnSubmit);
        }
        else
        {
            var isPoor =
                answer.pResult
                is MembershipUserStatus.PasswordLengthMismatch
                    or MembershipUserStatus.PasswordIsOfSameCharacter;
            if (isPoor)
                _PasswordField!.pText = "";
            Tell(isPoor ? _NewPasswordText : _NoAnswerText);
        }
    }

    private IEnumerator MailPassword()
    {
        pState = WidgetState.DISABLED;
        var answer = new Reply<MembershipUserStatus?>(hear =>
            LoginService.RecoverPassword(LoginManager.pUserName, "", hear, null)
        );
        yield return answer.pEnd;
        pState = WidgetState.INTERACTIVE;
        var isMailed = answer.pResult == MembershipUserStatus.Success;
        // Without a mail server, the e-mail is offered on this device as soon as the dialog has closed.
        if (isMailed)
            Leave(OnClose);
        Tell(isMailed ? _MailedText : _NotMailedText);
    }

    private byte[] Digest(string text) =>
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(text), mSalt, 50_000, HashAlgorithmName.SHA256, 32);

    private static void Tell(LocaleString text) => GameUtilities.Tell(text.GetLocalizedString());

    private void Leave(Action? handler)
    {
        handler?.Invoke();
        RemoveExclusive();
        Destroy(Owner);
    }
}
