namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>
/// The dialog box of the whole game: up to four buttons, a text, a title and a voice. It sends the name of each button's message
/// to a receiver and to its listeners, and knows nothing else of who asked. A panel that holds its content pops up.
/// </summary>
public class UIGenericDB : UI
{
    public UIButton? _BtnYes;
    public UIButton? _BtnNo;
    public UIButton? _BtnOK;
    public UIButton? _BtnClose;
    public UIWidget? _TxtDialog;
    public UIWidget? _TxtTitle;
    public SoundClip? _DialogVO;
    public string _YesMessage = "";
    public string _NoMessage = "";
    public string _OKMessage = "";
    public string _CloseMessage = "";

    /// <summary>Sent when the text is clicked.</summary>
    public string _TextMessage = "";
    public string _MovieMessage = "";

    /// <summary>Sent after every click, besides the button's own.</summary>
    public string _ButtonClicked = "";
    public SceneObject? _MessageObject;
    public int _MessageIdentifier = -1;

    private bool mDestroyOnClick;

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

    /// <summary>The back key closes, else agrees, else declines.</summary>
    public void SetBackButton(bool noBtn, bool okBtn, bool closeBtn)
    {
        if (closeBtn)
            _BackButton = _BtnClose;
        else if (okBtn)
            _BackButton = _BtnOK;
        else if (noBtn)
            _BackButton = _BtnNo;
    }

    public void SetButtonDisabled(bool disable, bool yesBtn, bool noBtn, bool okBtn, bool closeBtn)
    {
        var state = disable ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
        if (yesBtn)
            _BtnYes!.pState = state;
        if (noBtn)
            _BtnNo!.pState = state;
        if (okBtn)
            _BtnOK!.pState = state;
        if (closeBtn)
            _BtnClose!.pState = state;
        if (!disable)
            SetBackButton(noBtn, okBtn, closeBtn);
    }

    public void SetText(string text, bool interactive)
    {
        _TxtDialog!.pText = text;
        SetTextInteractive(interactive);
    }

    public void SetTextByID(int inTextID, string defaultText, bool interactive)
    {
        _TxtDialog!.SetTextByID(inTextID, defaultText);
        SetTextInteractive(interactive);
    }

    /// <summary>Without a text, the title isn't shown.</summary>
    public void SetTitle(string text)
    {
        if (_TxtTitle == null)
            return;
        _TxtTitle.pText = text;
        _TxtTitle.pVisible = text.Length > 0;
    }

    /// <summary>Heard only if it is set before the dialog starts.</summary>
    public void SetClip(SoundClip? clip) => _DialogVO = clip;

    public void SetDestroyOnClick(bool destroy) => mDestroyOnClick = destroy;

    public void SetMessage(
        SceneObject? messageObject,
        string yesMessage,
        string noMessage,
        string okMessage,
        string closeMessage
    )
    {
        _MessageObject = messageObject;
        _YesMessage = yesMessage;
        _NoMessage = noMessage;
        _OKMessage = okMessage;
        _CloseMessage = closeMessage;
    }

    /// <summary>Sends one message now.</summary>
    public void SetMessage(string msg)
    {
        if (_MessageObject != null)
            _MessageObject.Send(msg);
        OnMessageReceived?.Invoke(msg);
    }

    public void Destroy() => Destroy(Owner);

    /// <summary>Closes the dialog if a click on this element of it does.</summary>
    public void Destroy(string widgetName)
    {
        if (!mDestroyOnClick)
            return;
        foreach (var widget in new[] { _BtnYes, _BtnNo, _BtnOK, _BtnClose, _TxtDialog })
        {
            if (widget == null || widget.Name != widgetName)
                continue;
            Destroy();
            return;
        }
    }

    protected override void Start()
    {
        base.Start();
        if (_TxtTitle != null)
            SetTitle(_TxtTitle.pText);
        if (Platform.IsiOS() && _BtnYes != null && _BtnNo != null)
            (_BtnYes.pLocalPosition, _BtnNo.pLocalPosition) = (_BtnNo.pLocalPosition, _BtnYes.pLocalPosition);
        if (_DialogVO != null)
            SoundChannel.Play(_DialogVO, Speech.Pool, true, Owner);
        SetExclusive();
        if (_ProxyTransform != pRectTransform)
            Tween.Tween.ScaleTo(
                _ProxyTransform!.Owner,
                new Vector3(.8f, .8f, 1),
                Vector3.One,
                new TweenParam(.25f, EaseType.EaseOutBack)
            );
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        var message =
            widget == _BtnYes ? _YesMessage
            : widget == _BtnNo ? _NoMessage
            : widget == _BtnOK ? _OKMessage
            : widget == _BtnClose ? _CloseMessage
            : widget == _TxtDialog ? _TextMessage
            : "";
        try
        {
            if (message.Length > 0)
                SetMessage(message);
            if (_ButtonClicked.Length > 0)
                SetMessage(_ButtonClicked);
        }
        finally
        {
            // Whatever goes wrong in what follows, nobody is left with a dialog that stays.
            if (widget != null)
                Destroy(widget.Name);
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        RemoveExclusive();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Speech.Stop(_DialogVO);
    }

    private static void Show(UIButton? button, bool visible)
    {
        if (button != null)
            button.pVisible = visible;
    }

    private void SetTextInteractive(bool interactive) =>
        _TxtDialog!.pState = interactive ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
}
