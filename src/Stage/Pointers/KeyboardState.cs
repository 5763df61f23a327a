/*
 * Turns key and text reports, which may arrive at any moment between ticks, into a state that
 * holds for one tick. The Report methods only queue; BeginTick replays both queues in their order
 * of arrival through the Apply methods, which update the key arrays, the texts and Strokes.
 * Reports that have to wait go to mLater and lead the queue of the next tick.
 */
namespace Zidaz;

/// <summary>
/// Keyboard state: keys that are down, and typed text. A press and its release are never reported in the same tick.
/// Keys pressed while a text field has the focus are hidden from the game until they are released, except those that
/// leave the field and the window's shortcuts.
/// </summary>
internal sealed class KeyboardState
{
    private static readonly KeyCode[] All = Enum.GetValues<KeyCode>();
    private static readonly Dictionary<string, KeyCode> Names = new(StringComparer.OrdinalIgnoreCase);

    private readonly List<(KeyCode Key, bool Down)> mReports = [];
    private readonly List<(KeyCode Key, bool Down)> mLater = [];
    /// <summary>
    /// After is the number of key reports queued before the text, which places it among them: a
    /// text between the second and third key report has 2.
    /// </summary>
    private readonly List<(string Typed, string Composed, int After)> mTexts = [];
    /// <summary>
    /// This and the next three arrays are indexed by the key's numeric value, so each value has to
    /// be below All.Length.
    /// </summary>
    private readonly bool[] mDown = new bool[All.Length];
    private readonly bool[] mOwned = new bool[All.Length];
    private readonly bool[] mPressed = new bool[All.Length];
    private readonly bool[] mReleased = new bool[All.Length];

    public string TypedText { get; private set; } = "";

    public string ComposedText { get; private set; } = "";

    public List<KeyStroke> Strokes { get; } = [];

    /// <summary>Returns the key with this name, or None.</summary>
    public static KeyCode Named(string name)
    {
        if (Names.TryGetValue(name, out var key))
            return key;
        var plain = name.Replace(" ", "");
        // Caches failures too. TryParse would also accept comma-separated lists and numbers, hence
        // the extra tests; it fails for an empty name before plain[0] is read. "left alt" finds
        // LeftAlt.
        return Names[name] =
            !plain.Contains(',')
            && Enum.TryParse(plain, ignoreCase: true, out key)
            && Enum.IsDefined(key)
            && !char.IsAsciiDigit(plain[0])
                ? key
                : KeyCode.None;
    }

    public void Report(KeyCode key, bool down)
    {
        if (key != KeyCode.None)
            mReports.Add((key, down));
    }

    public void Report(string typed, string composed) => mTexts.Add((typed, composed, mReports.Count));

    /// <summary>
    /// Unlike Is, this also sees keys owned by a text field.
    /// </summary>
    public bool IsDown(KeyCode key) => mDown[(int)key];

    public bool Is(KeyCode key, KeyState state) =>
        !mOwned[(int)key]
        && (
            state switch
            {
                KeyState.Pressed => mPressed,
                KeyState.Released => mReleased,
                _ => mDown,
            }
        )[(int)key];

    public bool IsAny(KeyCode[] keys, KeyState state)
    {
        foreach (var key in keys)
            if (Is(key, state))
                return true;
        return false;
    }

    public bool Any(KeyState state) => IsAny(All, state);

    public void BeginTick()
    {
        for (var i = 0; i < mDown.Length; i++)
        {
            // The tick of the release still belongs to the text field.
            if (!mDown[i])
                mOwned[i] = false;
            mPressed[i] = mReleased[i] = false;
        }
        Strokes.Clear();
        if (TypedText.Length > 0)
            TypedText = "";
        var text = 0;
        // Runs one step past the last key report, to apply the texts that came after it.
        for (var i = 0; i <= mReports.Count; i++)
        {
            for (; text < mTexts.Count && mTexts[text].After == i; text++)
                Apply(mTexts[text].Typed, mTexts[text].Composed);
            if (i < mReports.Count)
                Apply(mReports[i].Key, mReports[i].Down);
        }
        mTexts.Clear();
        mReports.Clear();
        // Postponed reports go in before new ones arrive, so they keep their order, and the After
        // of later texts counts them.
        mReports.AddRange(mLater);
        mLater.Clear();
    }

    public void Reset()
    {
        mReports.Clear();
        mTexts.Clear();
        BeginTick();
        Array.Clear(mDown);
        Array.Clear(mOwned);
        ComposedText = "";
    }

    private void Apply(string typed, string composed)
    {
        TypedText += typed;
        ComposedText = composed;
        if (typed.Length > 0)
            Strokes.Add(new KeyStroke(KeyCode.None, typed));
    }

    private void Apply(KeyCode key, bool down)
    {
        var i = (int)key;
        // A key changes at most once in a tick. Down, up, down in one tick is therefore spread
        // over three; once one report of a key waits, its later ones wait as well, or they would
        // overtake it.
        if (mDown[i] != down && (mPressed[i] || mReleased[i]) || mLater.Exists(later => later.Key == key))
        {
            mLater.Add((key, down));
            return;
        }
        if (down)
            Strokes.Add(
                new KeyStroke(
                    key,
                    "",
                    IsHeld(KeyCode.LeftControl) || IsHeld(KeyCode.RightControl),
                    IsHeld(KeyCode.LeftShift) || IsHeld(KeyCode.RightShift)
                )
            );
        // Auto-repeat reports a key that is already down: it has added a stroke above, but is no
        // new press.
        if (mDown[i] == down)
            return;
        mDown[i] = down;
        (down ? mPressed : mReleased)[i] = true;
        // Ownership is decided at the press and stays if the field loses the focus while the key
        // is held.
        if (down)
            mOwned[i] = (TextField.Current is not null || DeveloperView.IsWriting) && !Leaves(key);
    }

    private bool IsHeld(KeyCode key) => mDown[(int)key];

    private bool Leaves(KeyCode key) =>
        key
            is KeyCode.Return
                or KeyCode.KeypadEnter
                or KeyCode.Tab
                or KeyCode.Up
                or KeyCode.Down
                or KeyCode.LeftControl
                or KeyCode.RightControl
                or KeyCode.F11
        || mDown[(int)KeyCode.LeftControl]
        || mDown[(int)KeyCode.RightControl];
}
