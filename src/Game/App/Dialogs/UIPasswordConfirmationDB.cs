namespace DEZidaz;

using System.Collections;
using System.Security.Cryptography;
using System.Text;

/// <summary>Asks a parent for the account's password once more. It remembers only a salted digest of it; where the game knows just the password of this device, the server decides.</summary>
public class UIPasswordConfirmationDB : UI
{
    public UIWidget? _TitleText;
    public UIButton? _SubmitButton;
    public UIButton? _CloseButton;
    public UIEditBox? _PasswordField;
    public LocaleString _EmptyPasswordText = new("[Review] Please enter the password!");
    public LocaleString _WrongPasswordText = new("[Review] Password you have entered is incorrect!");
    public LocaleString _NoAnswerText = new("The password can't be checked now. Please try again in a moment.");

    private readonly byte[] mSalt = RandomNumberGenerator.GetBytes(16);
    private byte[]? mPassword;
    private bool mAsksServer;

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
        dialog.mAsksServer = DevicePassword.IsOne(inPassword);
        dialog.mPassword = inPassword.Length == 0 ? null : dialog.Digest(inPassword);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _CloseButton)
            Leave(OnClose);
        if (widget != _SubmitButton)
            return;
        var typed = _PasswordField == null ? "" : _PasswordField.pText;
        if (typed.Length == 0)
            Tell(_EmptyPasswordText);
        else if (mAsksServer)
            StartRoutine(AskServer(typed));
        else if (mPassword != null && CryptographicOperations.FixedTimeEquals(Digest(typed), mPassword))
            Leave(OnSubmit);
        else
            Tell(_WrongPasswordText);
    }

    private IEnumerator AskServer(string typed)
    {
        pState = WidgetState.DISABLED;
        var isRight = new Reply<bool>(hear => LoginService.AuthenticateUser(LoginManager.pUserName, typed, hear, null));
        yield return isRight.pEnd;
        pState = WidgetState.INTERACTIVE;
        if (isRight.pResult)
        {
            // The account's pages ask the server for changes in its name.
            LoginManager.pPassword = typed;
            Leave(OnSubmit);
        }
        else
            Tell(isRight.pHasFailed ? _NoAnswerText : _WrongPasswordText);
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
