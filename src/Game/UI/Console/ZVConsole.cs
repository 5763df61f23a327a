/*
 * Keeps the current console in mInstance and the commands and lock state in statics, so that
 * features can register commands without a reference to the component. Static members that touch
 * the windows do nothing while mInstance is null. Execute and GetPrompts split a line at spaces
 * and look up its first word without regard to case. Drag events move mCheatEntryPhase along the
 * points of the gesture one at a time, and lifting the finger at the last point toggles the
 * console, as the shortcut in Update does.
 */
namespace DEZidaz;

/// <summary>
/// Developer console and registry of its commands. It is opened with LeftShift+LeftControl+BackQuote or by tracing a path with a finger,
/// and unlocked with the password of the product configuration.
/// </summary>
public partial class ZVConsole : UI
{
    public const string SPACE = " ";
    public const string HELP_COMMAND = "?";

    private static readonly KeyCode[] OtherKeys =
    [
        .. Enum.GetValues<KeyCode>().Except([KeyCode.LeftShift, KeyCode.LeftControl, KeyCode.BackQuote]),
    ];
    private static ZVConsole? mInstance;

    public UIConsole? _UIConsole;
    public UIConsoleLauncher? _UIConsoleLauncher;

    /// <summary>Tolerance of the trace gesture, in pixels.</summary>
    public float _TraceDeviationBuffer = 200;

    /// <summary>Points of the trace gesture, as fractions of the screen from the lower left.</summary>
    public Vector2[] _CheatViewportPostions;

    /// <summary>Index of the last point that the trace has reached; -1 if there is no trace.</summary>
    private int mCheatEntryPhase = -1;

    /// <summary>True while other keys are held as well, as when somebody lifts a laptop by its edge. Disables the shortcut.</summary>
    private bool mIsHandOnKeys;

    static ZVConsole() =>
        Stage.Resetting += () =>
        {
            // Statics outlive the scene, so commands and an unlocked state would otherwise carry
            // over.
            mInstance = null;
            pUnlocked = false;
            pCommandList.Clear();
        };

    public static List<Command> pCommandList { get; } = [];

    public static bool pUnlocked { get; set; }

    public static bool pConsoleEnabled
    {
        get => mInstance != null && mInstance.pVisible;
        set
        {
            if (mInstance == null)
                return;
            mInstance.pVisible = value;
            // Where there is no launcher button to open the window, it has to show along with the
            // console.
            if (!pShowConsoleLauncher && mInstance._UIConsole != null)
                mInstance._UIConsole.pVisible = true;
        }
    }

    public static bool pShowConsoleLauncher => Platform.IsMobile() && !Platform.IsEditor();

    /// <summary>Visibility of the console window. The launcher button is shown while the window is hidden.</summary>
    public static bool pConsoleWindowVisible
    {
        get => mInstance != null && mInstance._UIConsole.OrNull() is { pVisible: true };
        set
        {
            if (mInstance == null)
                return;
            if (mInstance._UIConsole != null)
                mInstance._UIConsole.pVisible = value;
            if (mInstance._UIConsoleLauncher != null)
                mInstance._UIConsoleLauncher.pVisible = !value;
        }
    }

    public static void AddCommand(Command inCommand)
    {
        // Command inherits reference equality, so two objects with the same name are both kept,
        // and Find returns the one that was added first.
        if (!pCommandList.Contains(inCommand))
            pCommandList.Add(inCommand);
    }

    public static void RemoveCommand(Command inCommand) => pCommandList.Remove(inCommand);

    /// <summary>Runs a command line. Returns false if the command is unknown.</summary>
    public static bool Execute(string inCommand)
    {
        // Trim handles the ends alone: two spaces between "give" and "sword" yield an empty
        // argument. Split returns at least one element, so words[0] exists for an empty line, too.
        var words = inCommand.Trim().Split(SPACE);
        if (words[0].Length == 0)
            return false;
        if (words[0] == HELP_COMMAND)
        {
            ShowHelp();
            return true;
        }
        if (Find(words[0]) is not { } command)
            return false;
        command.Execute(words[1..]);
        return true;
    }

    /// <summary>Returns completions for the typed text, or null if there are none.</summary>
    public static List<string>? GetPrompts(string inText)
    {
        // The text isn't trimmed, since a trailing space counts: "he" completes command names,
        // while "help " splits into "help" and an empty word and asks the command for its
        // arguments.
        var words = inText.Split(SPACE);
        return words.Length == 1
            ?
            [
                .. pCommandList
                    .Select(command => command.pName)
                    .Where(name => name.StartsWith(words[0], StringComparison.OrdinalIgnoreCase)),
            ]
            : Find(words[0])?.GetPrompts(words[1..]);
    }

    internal static void ShowHelp()
    {
        if (mInstance != null && mInstance._UIConsole != null)
            mInstance._UIConsole.ShowHelp();
    }

    protected override void OnCreate()
    {
        // When this console gives way, mInstance still refers to the other one, and OnDestroy then
        // leaves it alone.
        if (Utilities.GivesWay(this, mInstance))
            return;
        base.OnCreate();
        mInstance = this;
        Owner.Keep();
        pUnlocked = Platform.IsEditor();
    }

    protected override void Start()
    {
        base.Start();
        TouchManager.Init();
        TouchManager.OnDragStartEvent += OnDragStart;
        TouchManager.OnDragEvent += OnDragStep;
        TouchManager.OnDragEndEvent += OnDragEnd;
        AddCommand(new HelpCommand());
    }

    protected override void Update()
    {
        base.Update();
        var areHeld = Inputs.IsHeld(KeyCode.LeftShift) && Inputs.IsHeld(KeyCode.LeftControl);
        // Once another key is held together with both modifiers, the flag stays set until one of
        // the modifiers is released, so letting go of the other key first doesn't arm the
        // shortcut.
        mIsHandOnKeys = areHeld && (mIsHandOnKeys || Array.Exists(OtherKeys, Inputs.IsHeld));
        // In the editor, BackQuote is enough by itself.
        if ((Platform.IsEditor() || areHeld && !mIsHandOnKeys) && Inputs.IsReleased(KeyCode.BackQuote))
            pConsoleEnabled = !pConsoleEnabled;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (!ReferenceEquals(mInstance, this))
            return;
        mInstance = null;
        TouchManager.OnDragStartEvent -= OnDragStart;
        TouchManager.OnDragEvent -= OnDragStep;
        TouchManager.OnDragEndEvent -= OnDragEnd;
    }

    private static Command? Find(string name) =>
        pCommandList.Find(command => command.pName.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// The points count Y from the bottom, the result from the top: on a screen of 1000 x 800,
    /// (0.1, 0.25) becomes (100, 600).
    /// </summary>
    private Vector2 Point(int index) =>
        new(
            _CheatViewportPostions[index].X * Screen.Width,
            Screen.Height - _CheatViewportPostions[index].Y * Screen.Height
        );

    private bool HasReached(int index, Vector2 position) =>
        Vector2.DistanceSquared(Point(index), position) < _TraceDeviationBuffer * _TraceDeviationBuffer;

    private void OnDragStart(Vector2 inPosition, int inFingerID)
    {
        if (inFingerID == 0 && _CheatViewportPostions.Length > 0 && mCheatEntryPhase < 0 && HasReached(0, inPosition))
            mCheatEntryPhase = 0;
    }

    private bool OnDragStep(Vector2 inPosition, Vector2 inOldPosition, int inFingerID)
    {
        if (inFingerID != 0 || mCheatEntryPhase < 0 || mCheatEntryPhase + 1 >= _CheatViewportPostions.Length)
            return true;
        var from = Point(mCheatEntryPhase);
        var way = Point(mCheatEntryPhase + 1) - Point(mCheatEntryPhase);
        var away = inPosition - from;
        // The cross product is the distance from the line through both points times the length of
        // the way, which saves a division. With a tolerance of 200 and a way of (300, 0), being
        // 210 off gives 63000 > 60000 and ends the trace.
        if (MathF.Abs(away.X * way.Y - away.Y * way.X) > _TraceDeviationBuffer * way.Length())
        {
            mCheatEntryPhase = -1;
            return false;
        }
        if (HasReached(mCheatEntryPhase + 1, inPosition))
            mCheatEntryPhase++;
        return true;
    }

    private void OnDragEnd(Vector2 inPosition, int inFingerID)
    {
        // Other fingers neither finish nor cancel the trace.
        if (inFingerID != 0)
            return;
        var last = _CheatViewportPostions.Length - 1;
        // Without points, last is -1 and equals the idle phase, so the check for >= 0 keeps a
        // lifted finger from toggling the console.
        if (mCheatEntryPhase >= 0 && mCheatEntryPhase == last && HasReached(last, inPosition))
            pConsoleEnabled = !pConsoleEnabled;
        mCheatEntryPhase = -1;
    }

    private sealed class HelpCommand() : Command("Help")
    {
        /// <summary>
        /// Replaces the default help, which ends with a space.
        /// </summary>
        public override string Help() => pName;

        public override void Execute(string[] inArguments) => ShowHelp();
    }
}
