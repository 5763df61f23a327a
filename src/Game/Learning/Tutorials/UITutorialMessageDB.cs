/*
 * Turns clicks on its buttons into messages to the object that was last given to SetText, and
 * closes itself where the button calls for it. SetText also looks up the widgets if Start hasn't
 * run yet, so a new board can be filled at once; SetButtonsActive and the other setters pass over
 * widgets that haven't been found. Closing hides the board, sends the message and then destroys
 * the owner. A delayed position is kept until the next Update.
 */
namespace DEZidaz;

/// <summary>
/// Board on which a tutorial shows a text, a character and buttons. It knows nothing about steps: clicks are sent to its owner as messages.
/// </summary>
public class UITutorialMessageDB : UI
{
    public string _PageExitMsg = "OnGenericInfoBoxExit";
    public string _PageUpdateMsg = "PageUpdated";
    public string _YesBtnMsg = "OnGenericInfoBoxYes";
    public string _MsgBeforeClosing = "OnGenericInfoBoxExitInit";

    /// <summary>Part that moves when a position is set; the whole board if null.</summary>
    public Transform? _Group;
    public string _OnNextBtnMsg = "OnNextButtonClicked";
    public string _OnBackBtnMsg = "OnBackButtonClicked";

    /// <summary>
    /// Receiver of the messages; null until SetText is called with a message that isn't empty.
    /// </summary>
    private SceneObject? mMessageObject;
    private UIWidget? mNextBtn;
    private UIWidget? mBackBtn;
    private UIWidget? mDoneBtn;
    private UIWidget? mYesBtn;
    private UIWidget? mNoBtn;
    private UIWidget? mCloseBtn;
    private UIWidget? mIcon;
    private UIWidget? mTitleText;
    private UIWidget? mMsgText;
    /// <summary>
    /// Position to be applied in the next Update; null if no move is waiting.
    /// </summary>
    private Vector2? mPendingPosition;

    /// <summary>True if the close button asks the owner instead of closing the board.</summary>
    public bool pInitMessageBeforeExit { get; set; }

    protected override void Start()
    {
        base.Start();
        FindWidgets();
    }

    protected override void Update()
    {
        base.Update();
        if (mPendingPosition is not { } place)
            return;
        // Cleared so that the board is moved once and not in each tick.
        mPendingPosition = null;
        ApplyPosition(place);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == null)
            return;
        // Must be tested before the general case below, which would close the board right away.
        // Only the close button asks first; Done and No exit in either case.
        if (widget == mCloseBtn && pInitMessageBeforeExit)
        {
            Tell(_MsgBeforeClosing);
        }
        else if (widget == mCloseBtn || widget == mDoneBtn || widget == mNoBtn)
        {
            Exit();
        }
        else if (widget == mYesBtn)
        {
            // Yes closes the board like Exit, but sends its own message in place of the exit
            // message.
            Show(false);
            Tell(_YesBtnMsg);
            Destroy(Owner);
        }
        else if (widget == mBackBtn)
        {
            Tell(_OnBackBtnMsg);
        }
        else if (widget == mNextBtn || widget.Name == "BtnOk")
        {
            Tell(_OnNextBtnMsg);
        }
    }

    /// <summary>
    /// Sets the receiver, the header and the text. An empty message changes none of them, so the
    /// previous receiver and text remain.
    /// </summary>
    public void SetText(SceneObject messageObject, string header, string message)
    {
        // A missing title serves as the sign that the widgets haven't been looked up, as when this
        // is called before Start.
        if (mTitleText == null)
            FindWidgets();
        if (message.Length == 0)
            return;
        mMessageObject = messageObject;
        if (mTitleText != null)
        {
            mTitleText.pText = header;
            mTitleText.pVisible = true;
        }
        if (mMsgText != null)
            mMsgText.pText = message;
    }

    /// <summary>
    /// Sets the visibility of all six buttons, so each call replaces the previous choice. An empty
    /// icon name leaves the guide's animation as it is.
    /// </summary>
    public void SetButtonsActive(bool next, bool back, bool yes, bool no, bool done, bool close, string iconName)
    {
        foreach (
            var (button, isVisible) in new[]
            {
                (mNextBtn, next),
                (mBackBtn, back),
                (mYesBtn, yes),
                (mNoBtn, no),
                (mDoneBtn, done),
                (mCloseBtn, close),
            }
        )
            if (button != null)
                button.pVisible = isVisible;
        if (iconName.Length > 0 && FindWidget("NPCIcon") is { } guide && guide.pAnim2D != null)
            guide.pAnim2D.Play(iconName);
    }

    public void SetInteractiveNextBackBtns(bool flag) => SetInteractiveNextBackBtns(flag, true, true);

    /// <summary>
    /// Switches input and visibility together for the chosen buttons and leaves the others
    /// untouched: (false, true, false) hides Next and doesn't change Back.
    /// </summary>
    public void SetInteractiveNextBackBtns(bool flag, bool nextBtn, bool backBtn)
    {
        foreach (var (button, isMeant) in new[] { (mNextBtn, nextBtn), (mBackBtn, backBtn) })
            if (isMeant && button != null)
            {
                button.pState = flag ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
                button.pVisible = flag;
            }
    }

    public void SetIconTexture(Texture? texture)
    {
        // A null texture removes the picture; otherwise the sprite gets its middle as the pivot.
        if (mIcon != null)
            mIcon.pSprite = texture == null ? null : texture.ToSprite(new Vector2(.5f));
    }

    /// <summary>Moves the board. If delayed, it moves in the next tick, when a new board has been laid out.</summary>
    public void SetPosition(float x, float y, bool delayed)
    {
        // An immediate move also drops a delayed one that is still waiting, which would otherwise
        // override it in the next tick.
        mPendingPosition = delayed ? new Vector2(x, y) : null;
        if (!delayed)
            ApplyPosition(new Vector2(x, y));
    }

    public void Show(bool isVisible) => pVisible = isVisible;

    public void Exit()
    {
        Show(false);
        // Sent before the owner is destroyed, while the board still exists for the receiver.
        Tell(_PageExitMsg);
        Destroy(Owner);
    }

    private void ApplyPosition(Vector2 place)
    {
        var moved = _Group == null ? Transform : _Group;
        // Keeps the depth, so that only the place on the screen changes.
        moved.Position = new Vector3(place, moved.Position.Z);
    }

    /// <summary>
    /// Does nothing without a receiver, so clicks before SetText are not reported.
    /// </summary>
    private void Tell(string message)
    {
        if (mMessageObject != null)
            mMessageObject.Send(message, required: true);
    }

    /// <summary>
    /// Looks up the widgets by name. A board needn't have all of them, which is why their users
    /// check for null.
    /// </summary>
    private void FindWidgets()
    {
        mNextBtn = FindWidget("BtnHelpNext");
        mDoneBtn = FindWidget("BtnHelpDone");
        mBackBtn = FindWidget("BtnHelpBack");
        mYesBtn = FindWidget("BtnYes");
        mNoBtn = FindWidget("BtnNo");
        mCloseBtn = FindWidget("BtnHelpClose");
        mIcon = FindWidget("Icon");
        mTitleText = FindWidget("TxtHelpHeader");
        mMsgText = FindWidget("uiText");
    }
}
