namespace DEZidaz;

using System.Security.Cryptography;
using System.Text;

/// <summary>Asks a parent for the account's password once more. It remembers only a salted digest of it.</summary>
public class UIPasswordConfirmationDB : UI
{
    public UIWidget? _TitleText;
    public UIButton? _SubmitButton;
    public UIButton? _CloseButton;
    public UIEditBox? _PasswordField;
    public LocaleString _EmptyPasswordText = new("[Review] Please enter the password!");
    public LocaleString _WrongPasswordText = new("[Review] Password you have entered is incorrect!");

    private readonly byte[] mSalt = RandomNumberGenerator.GetBytes(16);
    private byte[]? mPassword;

    public Action? OnSubmit { get; set; }
    public Action? OnClose { get; set; }

    public static void Init(string inTitle, string inPassword, Action? inOnSubmit, Action? inOnClose)
    {
        if (ResourceManager.LoadAssetFromResources<Template>("PfUIPasswordConfirmationDB")?.Copy().Get<UIPasswordConfirmationDB>() is not { } dialog) return;
        dialog.SetExclusive();
        if (dialog._TitleText != null) dialog._TitleText.pText = inTitle;
        (dialog.OnSubmit, dialog.OnClose) = (inOnSubmit, inOnClose);
        dialog.mPassword = inPassword.Length == 0 ? null : dialog.Digest(inPassword);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _CloseButton) Leave(OnClose);
        if (widget != _SubmitButton) return;
        var typed = _PasswordField == null ? "" : _PasswordField.pText;
        if (typed.Length == 0) Tell(_EmptyPasswordText);
        else if (mPassword != null && CryptographicOperations.FixedTimeEquals(Digest(typed), mPassword)) Leave(OnSubmit);
        else Tell(_WrongPasswordText);
    }

    private byte[] Digest(string text) => Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(text), mSalt, 50_000, HashAlgorithmName.SHA256, 32);

    private void Tell(LocaleString text) => GameUtilities.DisplayGenericDB("PfUIGenericDB", text.GetLocalizedString(), null, Owner, "OnGenericDBConfirm", "", "", "", true);

    private void Leave(Action? handler)
    {
        handler?.Invoke();
        RemoveExclusive();
        Destroy(Owner);
    }
}
