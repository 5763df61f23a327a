namespace DEZidaz;

/// <summary>The login page behind the first-use name screen: its way back leads there.</summary>
public class UIFUELogin : UILogin
{
    static UIFUELogin() => Stage.Resetting += () => pInstance = null;

    public static UIFUELogin? pInstance { get; private set; }

    protected override void Start()
    {
        base.Start();
        if (pInstance == null) pInstance = this;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _BackButton) return;
        LogStatus("SCREEN_LOGIN", "back_clicked");
        if (LoginManager.pLoginAsGuest)
        {
            if (UILoginRegisterCommon.pInstance is { } common) common.ShowUI(common._UIRegister, true, true);
        }
        else if (UIFUEEnterName.pInstance is { } enterName)
        {
            enterName.ShowUI(enterName, !Platform.IsiOS(), false);
        }
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(pInstance, this)) pInstance = null;
        base.OnDestroy();
    }
}
