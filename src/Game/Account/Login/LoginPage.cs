namespace DEZidaz;

/// <summary>A page of the login scene: it says aloud what it is for, speaks to the grown-up in dialogs and waits for the server.</summary>
public abstract class LoginPage : UI
{
    /// <summary>Spoken one after another when the page opens.</summary>
    public SoundClip[] _PageVO;

    /// <summary>Says it again.</summary>
    public UIWidget? _BtnListen;

    private SoundChannel? mVoice;
    private bool mHasNotices;

    /// <summary>Without a text nothing opens, and the receiver hears the answer at once.</summary>
    public static void ShowMessageDialog(
        string? displayMessage,
        string titleMessage,
        string okMessage,
        SceneObject? messageObject
    )
    {
        if (!string.IsNullOrEmpty(displayMessage))
            GameUtilities.DisplayGenericDB(
                "PfUIGenericDB",
                displayMessage,
                titleMessage,
                messageObject,
                okMessage,
                "",
                "",
                "",
                true
            );
        else if (messageObject != null)
            messageObject.Send(okMessage);
    }

    /// <summary>Without a text nothing opens.</summary>
    protected static void ShowMessage(string? text)
    {
        if (!string.IsNullOrEmpty(text))
            GameUtilities.Tell(text);
    }

    /// <summary>One of the container's pages; null without it.</summary>
    protected static T? PageOf<T>(Func<UILoginRegisterCommon, T?> choose)
        where T : UI
    {
        var common = UILoginRegisterCommon.pInstance;
        return common == null ? null : choose(common);
    }

    /// <summary>Goes to another page of the container, with the tabs and the way out or without.</summary>
    protected static void ShowPage(Func<UILoginRegisterCommon, UI?> choose, bool withTabs)
    {
        var common = UILoginRegisterCommon.pInstance;
        if (common != null)
            common.ShowUI(choose(common), withTabs, withTabs);
    }

    protected static void SetState(UI? page, WidgetState state)
    {
        if (page != null)
            page.pState = state;
    }

    protected static void SetVisible(UI? page, bool visible)
    {
        if (page != null)
            page.pVisible = visible;
    }

    protected static string? MessageFor(MembershipUserStatus status) =>
        LoginManager.pInstance is { } manager ? manager.GetMessageByUserStatus(status) : null;

    protected static void LogStatus(string screen, string status) =>
        AnalyticAgent.LogEvent(screen, new Dictionary<string, object> { ["Status"] = status });

    protected static void SetBusy(bool busy) =>
        UICursorManager.SetCursor(busy ? "Loading" : UICursorManager.DefaultCursor, true);

    protected override void Start()
    {
        base.Start();
        SpeakSoon();
        TakeOverNotices(pVisibleInHierarchy);
    }

    /// <summary>The page is for grown-ups, and its answers say when the server is away.</summary>
    protected virtual bool TellsOfServer => false;

    /// <summary>The button that the Enter key presses.</summary>
    protected virtual UIWidget? Submitter => null;

    protected override void Update()
    {
        base.Update();
        if (!pVisibleInHierarchy || pState != WidgetState.INTERACTIVE || _GlobalExclusiveUI != null)
            return;
        if (
            (Inputs.IsPressed(KeyCode.Return) || Inputs.IsPressed(KeyCode.KeypadEnter))
            && Submitter.OrNull() is { pState: WidgetState.INTERACTIVE } button
        )
            OnClick(button, null);
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        TakeOverNotices(newVisible);
        SpeakSoon();
        if (!newVisible)
            Silence();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnListen)
            Speak();
    }

    protected override void OnDisable()
    {
        TakeOverNotices(false);
        Silence();
        base.OnDisable();
    }

    protected void Speak() => Say(_PageVO);

    /// <summary>Only the last line, which tells what to do.</summary>
    protected void Remind() => Say([.. _PageVO.TakeLast(1)]);

    // The general notice of a lost connection would say the same once more.
    private void TakeOverNotices(bool takes)
    {
        if (!TellsOfServer || takes == mHasNotices)
            return;
        mHasNotices = takes;
        if (takes)
            ConnectivityMonitor.AddDisconnectionHandler(LeaveToPage);
        else
            ConnectivityMonitor.RemoveDisconnectionHandler(LeaveToPage);
    }

    private static void LeaveToPage() { }

    // The voice begins half a second later, so that the child sees the page first.
    private void SpeakSoon()
    {
        CancelCalls(nameof(SpeakInTurn));
        if (_PageVO.Length > 0)
            CallLater(nameof(SpeakInTurn), .5f);
    }

    private void SpeakInTurn()
    {
        if (UILoading.pIsWelcoming)
            CallLater(nameof(SpeakInTurn), .1f);
        else
            Speak();
    }

    private void Say(SoundClip[] lines)
    {
        if (!pVisibleInHierarchy || lines.Length == 0)
            return;
        Silence();
        mVoice = SoundChannel.Play(lines, Speech.Pool, 0, true, null);
    }

    private void Silence()
    {
        if (mVoice != null && _PageVO.Contains(mVoice.pClip))
            mVoice.Stop();
        mVoice = null;
    }
}
