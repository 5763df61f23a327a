/*
 * Passes typed lines to ZVConsole, which holds the commands and the lock state, and shows the
 * output. Return or the execute button leads to ProcessCurrentCommand, which runs the line or
 * tries it as the password, then clears the input and focuses it again. Changes of the input
 * refresh the completion menu, and picking an entry there completes the last word. A press records
 * the pointer and the window's place or size, from which later drags compute the new one.
 */
namespace DEZidaz;

using System.Collections;

/// <summary>Window of the developer console: input line, output, completions and command history.</summary>
public class UIConsole : UI
{
    public const string MESSAGE_INVALID_COMMAND = "Invalid Command";
    public const string MESSAGE_PASSWORD_NOT_CONFIGURED = "Console locked.  No password found.  Can't unlock";
    public const string MESSAGE_CONSOLE_UNLOCKED = "Console unlocked.";
    public const string MESSAGE_CONSOLE_LOCKED = "Console locked.  Please enter correct password.";
    public const string MESSAGE_COMMAND_LIST = "Command List:";
    public const string SPACE = " ";
    public const string PROMPT_WIDGET_NAME = "PromptWidget";

    private const int mMaxHistorySize = 100;
    private const int MostLines = 100;

    public Vector2 _MinimumSize = new(300, 200);
    public UIButton? _ResizeButton;
    public UIWidget? _ConsoleText;
    public UIEditBox? _CommandInput;
    public UIButton? _CloseButton;
    public UIButton? _ExecuteButton;
    public UIButton? _DeleteWordButton;
    public UIMenu? _PromptListMenu;

    private readonly List<string> mCommandHistory = [];
    private readonly Queue<string> mLines = [];
    /// <summary>
    /// Position of Up and Down in the history. After a line has been processed it equals the number
    /// of entries, so the first Up shows the newest one.
    /// </summary>
    private int mCurrentCommandHistoryIdx;
    private Vector2 mPointerDragStartPos;
    private Vector2 mInitialWindowSize;
    private Vector3 mInitialWindowPos;
    private bool mIsResizingWindow;
    private bool mIsMovingWindow;

    public string pCurrentCommand
    {
        get => _CommandInput == null ? "" : _CommandInput.pText;
        set
        {
            if (_CommandInput != null)
                _CommandInput.pText = value;
        }
    }

    /// <summary>Appends a line to the output and drops the oldest one if there are too many.</summary>
    public void WriteLine(string inLine)
    {
        mLines.Enqueue(inLine);
        if (mLines.Count > MostLines)
            mLines.Dequeue();
        if (_ConsoleText == null)
            return;
        _ConsoleText.pText = string.Join('\n', mLines) + "\n";
        if (Owner.IsActive)
            StartRoutine(ScrollToEnd());
    }

    public void ShowHelp()
    {
        WriteLine(MESSAGE_COMMAND_LIST);
        foreach (var command in ZVConsole.pCommandList)
            WriteLine(command.Help());
    }

    /// <summary>Executes the typed command. While the console is locked, the line is taken as the password instead.</summary>
    public void ProcessCurrentCommand()
    {
        var line = pCurrentCommand;
        if (ZVConsole.pUnlocked)
        {
            // The history is written before execution, so a mistyped command can be recalled with
            // Up. Passwords take the other branch and stay out of it.
            AddCommandHistory(line);
            WriteLine(line);
            if (!ZVConsole.Execute(line))
                WriteLine(MESSAGE_INVALID_COMMAND);
        }
        else
        {
            Unlock(line);
        }
        pCurrentCommand = "";
        mCurrentCommandHistoryIdx = mCommandHistory.Count;
        Focus();
    }

    public void AddCommandHistory(string inLine)
    {
        if (mCommandHistory.Count >= mMaxHistorySize)
            mCommandHistory.RemoveAt(0);
        mCommandHistory.Add(inLine);
    }

    public void ShowPrompts(List<string>? inPrompts)
    {
        if (_PromptListMenu == null)
            return;
        _PromptListMenu.ClearChildren();
        foreach (var prompt in inPrompts ?? [])
        {
            var item = _PromptListMenu.AddWidget(PROMPT_WIDGET_NAME);
            item.pVisible = true;
            item.pText = prompt;
        }
    }

    /// <summary>Replaces the word that is being typed with a completion.</summary>
    public void ApplyPrompt(string inPrompt) =>
        pCurrentCommand =
            pCurrentCommand[..(pCurrentCommand.LastIndexOf(SPACE, StringComparison.Ordinal) + 1)] + inPrompt + SPACE;

    protected override void Update()
    {
        base.Update();
        if (!pVisibleInHierarchy)
            return;
        // With two entries the index starts at 2: Up shows entry 1, then entry 0, and stops there.
        // Down stops at the newest entry and doesn't bring back an empty line.
        if (Inputs.IsPressed(KeyCode.Return))
            ProcessCurrentCommand();
        else if (Inputs.IsPressed(KeyCode.Up) && mCurrentCommandHistoryIdx > 0)
            pCurrentCommand = mCommandHistory[--mCurrentCommandHistoryIdx];
        else if (Inputs.IsPressed(KeyCode.Down) && mCurrentCommandHistoryIdx < mCommandHistory.Count - 1)
            pCurrentCommand = mCommandHistory[++mCurrentCommandHistoryIdx];
    }

    protected override void OnVisibleInHierarchyChanged(bool newVisibleInHierarchy)
    {
        base.OnVisibleInHierarchyChanged(newVisibleInHierarchy);
        if (!newVisibleInHierarchy)
            return;
        ShowPrompts(ZVConsole.GetPrompts(pCurrentCommand));
        Focus();
    }

    protected override void OnValueChanged(UIEditBox editBox, string text)
    {
        base.OnValueChanged(editBox, text);
        if (editBox == _CommandInput)
            ShowPrompts(ZVConsole.GetPrompts(text));
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (fromUI != _PromptListMenu || widget == null)
            return;
        // The entry replaces what follows the last space: "give sw" and "sword" become "give sword
        // ". Without a space LastIndexOf returns -1, so the whole text is replaced.
        ApplyPrompt(widget.pText);
        Focus();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _CloseButton)
        {
            // With a launcher button, closing hides just the window and brings the button up;
            // otherwise the whole console is hidden.
            if (ZVConsole.pShowConsoleLauncher)
                ZVConsole.pConsoleWindowVisible = false;
            else
                ZVConsole.pConsoleEnabled = false;
        }
        else if (widget == _ExecuteButton)
        {
            ProcessCurrentCommand();
        }
        else if (widget == _DeleteWordButton)
        {
            var line = pCurrentCommand;
            // The search starts at the last but one character, which skips a trailing space: "give
            // sword " becomes "give ", and a single word becomes empty. Lines of at most one
            // character are cleared directly, since the start index would be negative.
            pCurrentCommand = line.Length > 1 ? line[..(line.LastIndexOf(' ', line.Length - 2) + 1)] : "";
            Focus();
        }
    }

    protected override void OnPress(UIWidget widget, bool isPressed, PointerEvent eventData)
    {
        base.OnPress(widget, isPressed, eventData);
        mPointerDragStartPos = eventData.Position;
        // Runs on press and on release; the release passes false and so ends the move or resize.
        if (widget == _ResizeButton)
        {
            mIsResizingWindow = isPressed;
            mInitialWindowSize = pSize;
        }
        else if (widget != _CloseButton)
        {
            mIsMovingWindow = isPressed;
            mInitialWindowPos = pLocalPosition;
        }
    }

    protected override void OnDrag(UIWidget widget, PointerEvent eventData)
    {
        base.OnDrag(widget, eventData);
        // Dividing by the world scale turns screen distance into the window's units: at scale 2, a
        // drag of 100 gives 50. The distance counts from the press, so rounding errors don't add
        // up.
        var moved =
            (eventData.Position - mPointerDragStartPos) / new Vector2(Transform.WorldScale.X, Transform.WorldScale.Y);
        // A drag by (10, -10) adds 20 to the width and 10 to the height. Vector2.Max limits each
        // side on its own, so one can grow while the other is at its minimum.
        if (mIsResizingWindow)
            pRectTransform!.SizeDelta = Vector2.Max(
                mInitialWindowSize + new Vector2(2 * moved.X, -moved.Y),
                _MinimumSize
            );
        else if (mIsMovingWindow)
            pLocalPosition = mInitialWindowPos + new Vector3(moved, 0);
    }

    private void Unlock(string phrase)
    {
        var digest = ProductConfig.pInstance?.ConsolePassword ?? "";
        if (digest.Length == 0)
            WriteLine(MESSAGE_PASSWORD_NOT_CONFIGURED);
        // The configuration holds the digest of the password, and == needs it in the same letter
        // case as GetMd5Hash returns. Without a digest the console stays locked and both messages
        // are written.
        ZVConsole.pUnlocked = digest.Length > 0 && digest == Utilities.GetMd5Hash(phrase);
        WriteLine(ZVConsole.pUnlocked ? MESSAGE_CONSOLE_UNLOCKED : MESSAGE_CONSOLE_LOCKED);
    }

    // Focuses the input line, so that the developer can type without tapping it first.
    private void Focus()
    {
        if (_CommandInput != null)
            _CommandInput.OnSelectionByTab(true);
    }

    private IEnumerator ScrollToEnd()
    {
        // The view is moved a tick after the text was set, and the label may have been destroyed
        // by then, hence the null check.
        yield return null;
        if (_ConsoleText != null && _ConsoleText.Owner.GetAbove<ScrollView>() is { } view)
            view.Place = Vector2.Zero;
    }
}
