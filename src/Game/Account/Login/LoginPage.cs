namespace DEZidaz;

/// <summary>Base class for the pages of the login scene: plays the voice-over, shows messages and waits for the server.</summary>
public abstract class LoginPage : UI
{
    /// <summary>Voice-over lines that are played in turn when the page opens.</summary>
    public SoundClip[] _PageVO;

    /// <summary>Button that repeats the voice-over.</summary>
    public UIWidget? _BtnListen;

    private SoundChannel? mVoice;
    private bool mHasNotices;

    /// <summary>Shows a message. Without a text no dialog opens, and the receiver is notified at once.</summary>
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

    /// <summary>Shows a message, unless its text is empty.</summary>
    protected static void ShowMessage(string? text)
    {
        if (!string.IsNullOrEmpty(text))
            GameUtilities.Tell(text);
    }

    /// <summary>Returns a page of the login scene, or null outside that scene.</summary>
    protected static T? PageOf<T>(Func<UILoginRegisterCommon, T?> choose)
        where T : UI
    {
        var common = UILoginRegisterCommon.pInstance;
        return common == null ? null : choose(common);
    }

    /// <summary>Switches to another page, with or without the tabs and the exit button.</summary>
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

    /// <summary>True if the page is for grown-ups and reports connection errors in its own messages.</summary>
    protected virtual bool TellsOfServer => false;

    /// <summary>The button that the Enter key presses.</summary>
    protected virtual UIWidget? Submitter => null;

    protected override void Update()
    {
        base.Update();
        if (
            !pVisibleInHierarchy
            || pState != WidgetState.INTERACTIVE
            || _GlobalExclusiveUI != null
            // The Enter key has just closed a message.
            || mOnClickFrameCount == Clock.Tick
            || ZVConsole.pConsoleEnabled
        )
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

    /// <summary>Repeats only the last line, which says what to do.</summary>
    protected void Remind() => Say([.. _PageVO.TakeLast(1)]);

    // Suppresses the general notice about a lost connection, which would only repeat the page's own message.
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

    // Delays the voice-over by half a second, so that the child sees the page first.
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
