namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>
/// General-purpose dialog box with a text, a title, a voice-over and up to four buttons. Sends the message name of the clicked button to a
/// receiver object and to listeners. If its content is on a separate panel, that pops up with an animation.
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

    /// <summary>Message sent when the text is clicked.</summary>
    public string _TextMessage = "";
    public string _MovieMessage = "";

    /// <summary>Message sent after every click, in addition to the button's own.</summary>
    public string _ButtonClicked = "";
    public SceneObject? _MessageObject;
    public int _MessageIdentifier = -1;

    /// <summary>Seconds of silence before the voice-over is repeated for a child that can't read. Each time, it waits longer.</summary>
    private const float RepeatTime = 30;

    private bool mDestroyOnClick;
    private float mSilence;
    private int mRepeated;

    /// <summary>Voice-over with which the dialog has started. One that is set later doesn't play.</summary>
    private SoundClip? mQuestion;

    public delegate void MessageReceived(string message);

    public event MessageReceived? OnMessageReceived;

    /// <summary>True while a message or a question dims the screen: nothing below it can be touched until it is answered.</summary>
    public static bool pDimsScreen =>
        _GlobalExclusiveUI.OrNull() is (UIGenericDB or UIErrorHandler) and { pCanvas.DimsAll: true };

    public void SetButtonVisibility(bool yesBtn, bool noBtn, bool okBtn, bool closeBtn)
    {
        Show(_BtnYes, yesBtn);
        Show(_BtnNo, noBtn);
        Show(_BtnOK, okBtn);
        Show(_BtnClose, closeBtn);
        SetBackButton(noBtn, okBtn, closeBtn);
    }

    /// <summary>Chooses the button that the back key presses: Close if it is shown, otherwise OK, otherwise No.</summary>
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

    /// <summary>Sets the title, which is hidden if it is empty.</summary>
    public void SetTitle(string text)
    {
        if (_TxtTitle == null)
            return;
        _TxtTitle.pText = text;
        _TxtTitle.pVisible = text.Length > 0;
    }

    /// <summary>Sets the voice-over. Has no effect once the dialog has started.</summary>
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

    /// <summary>Sends a message immediately.</summary>
    public void SetMessage(string msg)
    {
        if (_MessageObject != null)
            _MessageObject.Send(msg);
        OnMessageReceived?.Invoke(msg);
    }

    public void Destroy() => Destroy(Owner);

    /// <summary>Closes the dialog if the widget with this name belongs to it and clicks are set to close it.</summary>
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
        mQuestion = _DialogVO;
        if (mQuestion != null)
            SoundChannel.Play(mQuestion, Speech.Pool, true, Owner);
        SetExclusive();
        if (_ProxyTransform != pRectTransform)
            Tween.Tween.ScaleTo(
                _ProxyTransform!.Owner,
                new Vector3(.8f, .8f, 1),
                Vector3.One,
                new TweenParam(.25f, EaseType.EaseOutBack)
            );
    }

    protected override void Update()
    {
        base.Update();
        // A message that can only be confirmed also closes with the Enter key.
        if (
            (Inputs.IsPressed(KeyCode.Return) || Inputs.IsPressed(KeyCode.KeypadEnter))
            && _BackButton == _BtnOK
            && _BtnYes.OrNull() is not { pVisible: true }
            && _BtnNo.OrNull() is not { pVisible: true }
        )
            ClickBackButton();
        mSilence = Speech.pIsSpeaking || Inputs.AnyBusy ? 0 : mSilence + Clock.Delta;
        if (mQuestion == null || mSilence < RepeatTime * (mRepeated + 1) || _GlobalExclusiveUI != this)
            return;
        mRepeated++;
        SoundChannel.Play(mQuestion, Speech.Pool, true, Owner);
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
            // Closes the dialog even if a message handler fails, so that nobody is stuck with it.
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
        Speech.Stop(mQuestion);
    }

    private static void Show(UIButton? button, bool visible)
    {
        if (button != null)
            button.pVisible = visible;
    }

    private void SetTextInteractive(bool interactive) =>
        _TxtDialog!.pState = interactive ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
}
