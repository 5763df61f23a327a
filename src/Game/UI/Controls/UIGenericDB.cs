namespace DEZidaz;

/// <summary>
/// The dialog box for questions, notices and errors. A click sends the button's message to the receiver and to the listeners;
/// the caller shows only the buttons that it has messages for.
/// </summary>
public class UIGenericDB : UI
{
    public UIButton? _BtnYes, _BtnNo, _BtnOK, _BtnClose;
    public UIWidget? _TxtDialog, _TxtTitle;
    public SoundClip? _DialogVO;
    public string _YesMessage = "", _NoMessage = "", _OKMessage = "", _CloseMessage = "";
    public string _TextMessage = "", _MovieMessage = "";

    /// <summary>Sent after every click, besides the button's own message.</summary>
    public string _ButtonClicked = "";
    public SceneObject? _MessageObject;
    public int _MessageIdentifier = -1;

    private bool mDestroyOnClick;
    private SoundChannel? mSoundChannel;

    public delegate void MessageReceived(string message);

    public event MessageReceived? OnMessageReceived;

    public void SetButtonVisibility(bool yesBtn, bool noBtn, bool okBtn, bool closeBtn)
    {
        Show(_BtnYes, yesBtn);
        Show(_BtnNo, noBtn);
        Show(_BtnOK, okBtn);
        Show(_BtnClose, closeBtn);
        SetBackButton(noBtn, okBtn, closeBtn);
    }

    /// <summary>The button that the back key stands for: Close before OK before No.</summary>
    public void SetBackButton(bool noBtn, bool okBtn, bool closeBtn) =>
        _BackButton = closeBtn ? _BtnClose : okBtn ? _BtnOK : noBtn ? _BtnNo : _BackButton;

    public void SetButtonDisabled(bool disable, bool yesBtn, bool noBtn, bool okBtn, bool closeBtn)
    {
        foreach (var (button, chosen) in new[] { (_BtnYes, yesBtn), (_BtnNo, noBtn), (_BtnOK, okBtn), (_BtnClose, closeBtn) })
            if (chosen && button != null) button.pState = disable ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
        if (!disable) SetBackButton(noBtn, okBtn, closeBtn);
    }

    public void SetText(string text, bool interactive)
    {
        if (_TxtDialog == null) return;
        _TxtDialog.pText = text;
        _TxtDialog.pState = interactive ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
    }

    public void SetTextByID(int inTextID, string defaultText, bool interactive) => SetText(StringTable.GetStringData(inTextID, defaultText), interactive);

    public void SetTitle(string text)
    {
        if (_TxtTitle != null) _TxtTitle.pText = text;
    }

    /// <summary>Spoken when the dialog starts.</summary>
    public void SetClip(SoundClip? clip) => _DialogVO = clip;

    public void SetDestroyOnClick(bool destroy) => mDestroyOnClick = destroy;

    public void SetMessage(SceneObject? messageObject, string yesMessage, string noMessage, string okMessage, string closeMessage) =>
        (_MessageObject, _YesMessage, _NoMessage, _OKMessage, _CloseMessage) = (messageObject, yesMessage, noMessage, okMessage, closeMessage);

    public void SetMessage(string msg)
    {
        if (_MessageObject != null) _MessageObject.Send(msg);
        OnMessageReceived?.Invoke(msg);
    }

    public void Destroy() => Destroy(Owner);

    public void Destroy(string widgetName)
    {
        if (mDestroyOnClick && new UIWidget?[] { _BtnYes, _BtnNo, _BtnOK, _BtnClose, _TxtDialog }.Any(widget => widget != null && widget.Name == widgetName)) Destroy();
    }

    protected override void Start()
    {
        base.Start();
        if (_DialogVO != null) mSoundChannel = SoundChannel.Play(_DialogVO, "VO_Pool", true, Owner);
        SetExclusive();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        var message = widget == _BtnYes ? _YesMessage : widget == _BtnNo ? _NoMessage : widget == _BtnOK ? _OKMessage
            : widget == _BtnClose ? _CloseMessage : widget == _TxtDialog ? _TextMessage : "";
        if (message.Length > 0) SetMessage(message);
        if (_ButtonClicked.Length > 0) SetMessage(_ButtonClicked);
        Destroy(widget.Name);
    }

    protected override void OnDisable()
    {
        RemoveExclusive();
        base.OnDisable();
    }

    protected override void OnDestroy()
    {
        RemoveExclusive();
        if (mSoundChannel != null && mSoundChannel.pClip == _DialogVO) mSoundChannel.Stop();
        base.OnDestroy();
    }

    private static void Show(UIWidget? button, bool visible)
    {
        if (button != null) button.pVisible = visible;
    }
}
