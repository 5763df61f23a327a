namespace DEZidaz;

/// <summary>Message with pictures and a voice-over for the current grade.</summary>
public class UIContentEndDB : UI
{
    public SceneObject? m_MessgaeObject;
    public string m_CloseMessage = "";
    public List<DialogBoxInfo> m_DialogBoxInfo;

    private bool mDestroyOnClick;

    public delegate void MessageReceivedEventHandler(string message);

    public event MessageReceivedEventHandler? OnMessageReceived;

    public void SetMessage(SceneObject? inMessageObject, string inCloseMessage)
    {
        m_MessgaeObject = inMessageObject;
        m_CloseMessage = inCloseMessage;
    }

    public void SetDestroyOnClick(bool inDestroy) => mDestroyOnClick = inDestroy;

    public void SetMessage(string inMessage)
    {
        if (m_MessgaeObject != null)
            m_MessgaeObject.Send(inMessage);
        OnMessageReceived?.Invoke(inMessage);
    }

    protected override void Start()
    {
        SetExclusive();
        var grade = ProductSettingsZVQ.pGrade;
        if (m_DialogBoxInfo.Find(info => info._Grade == grade) is { } content)
        {
            foreach (var item in content._ActivateObjects)
                item.Active = true;
            content._AudioClip.Play(Owner);
        }
        base.Start();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton && m_CloseMessage.Length > 0)
            SetMessage(m_CloseMessage);
        RemoveExclusive();
        if (mDestroyOnClick && _BackButton != null && widget.Name == _BackButton.Name)
            Destroy(Owner);
    }

    /// <summary>Pictures and voice-over for one grade.</summary>
    [SceneRecord]
    public class DialogBoxInfo
    {
        public Grade _Grade;
        public SceneObject[] _ActivateObjects = [];
        public AudioSequencer _AudioClip = new();
    }
}
