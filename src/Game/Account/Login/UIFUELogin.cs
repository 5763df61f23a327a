namespace DEZidaz;

/// <summary>Login page of the first start; its back button returns to the page for the child's name.</summary>
public class UIFUELogin : UILogin
{
    static UIFUELogin() => Stage.Resetting += () => pInstance = null;

    public static UIFUELogin? pInstance { get; private set; }

    protected override void Start()
    {
        base.Start();
        if (pInstance == null)
            pInstance = this;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _BackButton)
            return;
        LogStatus("SCREEN_LOGIN", "back_clicked");
        var common = UILoginRegisterCommon.pInstance;
        var enterName = UIFUEEnterName.pInstance;
        // A device has only one guest, so a name for another one would be lost.
        if (LoginManager.pLoginAsGuest || LoginManager.pInstance?.IsGuestAccountCreated() == true)
        {
            if (common != null)
                common.ShowUI(common._UIRegister, true, true);
        }
        else if (enterName != null)
        {
            if (common != null)
                common.ShowUI(null, false, false);
            enterName.ShowUI(enterName, !Platform.IsiOS(), false);
        }
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(pInstance, this))
            pInstance = null;
        base.OnDestroy();
    }
}
