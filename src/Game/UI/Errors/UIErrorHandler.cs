namespace DEZidaz;

/// <summary>The only error dialog. A higher priority replaces a lower one. OK runs the caller's action or returns to the login.</summary>
public class UIErrorHandler : UI
{
    private const string TemplateName = "PfUIErrorHandler";
    private static readonly Color Blocker = new(.5f, .5f, .5f, .5f);

    public bool _DestroyOnClick;

    /// <summary>Illustration for players who can't read the text. By default it shows a lost connection.</summary>
    public Image? _Picture;
    public LocaleString _DefaultErrorMessageText = new("Oops! Something went wrong! Try again later.");
    public List<ErrorMessageInfo> _ErrorMessages;

    /// <summary>Calls made on OK if no action has been set.</summary>
    public CallList _OnUnhandled;

    private int mErrorMessagePriority = -1;
    private UIWidget? mOkBtn;
    private string mErrorMessage = "";

    static UIErrorHandler() =>
        Stage.Resetting += () =>
        {
            pInstance = null;
            pHandleErrors = true;
        };

    public enum Action
    {
        NONE,
        PUSH_TO_LOGIN,
        REPORT_SERVER,
    }

    public static UIErrorHandler? pInstance { get; private set; }

    /// <summary>False while new errors are ignored.</summary>
    public static bool pHandleErrors { get; set; } = true;

    public OnUIErrorActionEventHandler? pOnUIErrorActionEventHandler { get; set; }
    public OnUIErrorExitEventHandler? pOnUIErrorExitEventHandler { get; set; }
    public ErrorMessageType pErrorMessageType { get; set; }

    /// <summary>Shows an error; priority -1 is that of its type. Null if one of the same or a higher priority is already shown.</summary>
    public static UIErrorHandler? ShowErrorUI(ErrorMessageType inType, int inPriority = -1)
    {
        if (!pHandleErrors)
            return null;
        var shown = pInstance;
        if (shown != null)
        {
            if (shown.pErrorMessageType == inType)
                return null;
            var rank = inPriority == -1 ? shown.GetErrorPriority(inType) : inPriority;
            if (shown.pErrorMessageType != ErrorMessageType.NONE && shown.mErrorMessagePriority >= rank)
                return null;
            shown.pOnUIErrorExitEventHandler?.Invoke();
            if (shown != null)
                shown.ExitDB();
        }
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        UICursorManager.pVisibility = true;
        var dialog = GetUIHandlerObject()?.Get<UIErrorHandler>();
        if (dialog == null)
        {
            ZVDebug.LogError($"No dialog for the error {inType}");
            return null;
        }
        dialog.Initialize();
        dialog.SetText(inType);
        dialog.pVisible = true;
        dialog.mErrorMessagePriority = inPriority == -1 ? dialog.GetErrorPriority(inType) : inPriority;
        return dialog;
    }

    public static SceneObject? GetUIHandlerObject()
    {
        var known = Stage.Find(TemplateName);
        if (known != null)
            return known;
        var template = ResourceManager.LoadAssetFromResources<Template>(TemplateName);
        if (template == null)
            return null;
        var copy = template.Copy();
        copy.Name = TemplateName;
        return copy;
    }

    public static Action GetHandleAction(ErrorMessageType inType) =>
        inType == ErrorMessageType.CONNECTION_UNAVAILABLE ? Action.NONE : Action.PUSH_TO_LOGIN;

    public void Initialize()
    {
        pHandleErrors = true;
        pErrorMessageType = ErrorMessageType.NONE;
    }

    public void SetText(string inMessage)
    {
        mErrorMessage = inMessage;
        if (FindWidget("TxtDialog") is { } text)
            text.pText = inMessage;
    }

    public void SetText(ErrorMessageType inType)
    {
        pErrorMessageType = inType;
        var own = _ErrorMessages.Find(info => info._MessageType == inType)?._MessageText;
        SetText((own is { _Text.Length: > 0 } ? own : _DefaultErrorMessageText).GetLocalizedString());
    }

    public void SetPicture(string sprite)
    {
        if (_Picture != null)
            _Picture.Sprite = Library.Load<Sprite>(sprite);
    }

    public void SetButtonVisibility(bool inVisible)
    {
        if (mOkBtn == null)
            mOkBtn = FindWidget("OKBtn");
        if (mOkBtn != null)
            mOkBtn.pVisible = inVisible;
    }

    public int GetErrorPriority(ErrorMessageType inType) =>
        _ErrorMessages.Find(info => info._MessageType == inType)?._Priority ?? 0;

    public void ExitDB()
    {
        pErrorMessageType = ErrorMessageType.NONE;
        pVisible = false;
        Destroy(Owner);
    }

    public virtual void HandleError()
    {
        pHandleErrors = false;
        if (pErrorMessageType != ErrorMessageType.CONNECTION_UNAVAILABLE)
            _OnUnhandled.Run();
        pHandleErrors = true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (pInstance == null)
        {
            pInstance = this;
            return;
        }
        pOnUIErrorExitEventHandler?.Invoke();
        ExitDB();
    }

    protected override void Start()
    {
        base.Start();
        mOkBtn = FindWidget("OKBtn");
        SetExclusive(Blocker);
        if (mErrorMessage.Length > 0)
            SetText(mErrorMessage);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.Name != "OKBtn")
            return;
        if (pOnUIErrorActionEventHandler == null)
        {
            HandleError();
            ExitDB();
            return;
        }
        pOnUIErrorActionEventHandler();
        if (!_DestroyOnClick)
            return;
        pOnUIErrorActionEventHandler = null;
        ExitDB();
    }

    protected override void OnDisable()
    {
        RemoveExclusive();
        base.OnDisable();
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(pInstance, this))
            pInstance = null;
        base.OnDestroy();
    }
}
