/*
 * Takes an email address and asks the login manager to send a new password to it. Submit checks
 * the address, locks the page and sends the request; OnPasswordRecoveryDone unlocks it and shows
 * the result. Success also closes the page, while a failure leaves it open with the address still
 * in the box for another try.
 */
namespace DEZidaz;

/// <summary>Page that requests a new password by email.</summary>
public class UIPasswordRecover : LoginPage
{
    public UIButton? _BtnSubmit;
    public UIButton? _BtnClose;
    public UIEditBox? _TxtEmail;
    public LocaleString _PasswodRecoverSuccessText = new("Your new password has been emailed to you.");
    public LocaleString _PasswodRecoverFailedText = new(
        "The Email id provided is not registered. Check the email id entered and try again."
    );
    public AnimatorInfo m_AnimatorInfo;
    public Animator? m_Animator;

    public void OnPasswordRecoveryDone(LoginServiceResponse response)
    {
        // Undoes the lock from Submit, whatever the answer, because after a failure the page stays
        // in use.
        pState = WidgetState.INTERACTIVE;
        SetBusy(false);
        // After a connection error it is unknown whether the address is registered, so that error's own message is shown.
        var text =
            response._Status ? _PasswodRecoverSuccessText.GetLocalizedString()
            : string.IsNullOrEmpty(response._Message) ? _PasswodRecoverFailedText.GetLocalizedString()
            : response._Message;
        ShowMessage(text);
        if (response._Status)
            Close();
    }

    protected override UIWidget? Submitter => _BtnSubmit;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnSubmit)
            Submit();
        if (widget == _BtnClose)
            Close();
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (!newVisible && _TxtEmail != null)
            _TxtEmail.pText = "";
        else if (newVisible && m_Animator != null)
            m_Animator.Apply(m_AnimatorInfo);
    }

    private void Close()
    {
        // Hiding the page comes with a call of OnVisibleChanged, which empties the email box, so
        // the next visitor doesn't find the address.
        pVisible = false;
        SetState(PageOf(pages => pages._UILogin), WidgetState.INTERACTIVE);
    }

    private void Submit()
    {
        if (LoginManager.pInstance is not { } manager || _TxtEmail == null)
            return;
        // An invalid address is refused before the page is locked, because no answer would come to
        // unlock it.
        if (!Utilities.IsValidEmail(_TxtEmail.pText))
        {
            ShowMessage(MessageFor(MembershipUserStatus.InvalidEmail));
            return;
        }
        // Locked until the answer arrives, so that a second click can't send a second request.
        pState = WidgetState.DISABLED;
        SetBusy(true);
        manager.RecoverPassword(_TxtEmail.pText, Owner, OnPasswordRecoveryDone);
    }
}
