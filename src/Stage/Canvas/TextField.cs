namespace Zidaz;

/// <summary>
/// Single-line text field with caret, selection and input method support (IME). The caret is an object of its own: the
/// first child of the text's parent.
/// </summary>
[UpdateRank(Rank.Input)]
public class TextField : Selectable, IPointerClick, IBeginDrag, IDrag
{
    private readonly TextEdit mEdit = new();
    private TextCaret? mCaret;

    static TextField() => Stage.Resetting += () => Current = null;

    /// <summary>The text field that has the keyboard focus, or null.</summary>
    internal static TextField? Current { get; private set; }

    /// <summary>Text component that displays the content.</summary>
    public Text? Shown { get; set; }

    /// <summary>Shown while the field is empty.</summary>
    public Graphic? Placeholder { get; set; }

    [NotInScene]
    public string Content
    {
        get => mEdit.Text;
        set
        {
            if (mEdit.Text == (value ?? ""))
                return;
            mEdit.Write(value ?? "");
            Show();
            RaiseChanged();
        }
    }

    public bool IsPassword { get; set; }

    /// <summary>Maximum number of characters, or 0 for no limit.</summary>
    public int MostCharacters { get; set; }

    /// <summary>Validates typed characters: gets the text, the position and the character; returns what to insert, or '\0' to reject it.</summary>
    public Func<string, int, char, char>? Check;

    /// <summary>Raised when the text has changed, by typing or by code.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised when editing ends: on Return, Escape, loss of focus or deselection.</summary>
    public event Action<string>? Edited;

    public bool IsEditing => ReferenceEquals(Current, this);

    /// <summary>Starts editing. Called for a tap, or by code to simulate one.</summary>
    public virtual void OnPointerClick(PointerEvent e)
    {
        if (!Interactable || !IsActive || e.IsDragging)
            return;
        Begin();
        // A click simulated by code has no position for the caret.
        if (e.Below == null)
            CaretToEnd();
        else
            PutCaret(e.Position, selects: false);
    }

    public virtual void OnBeginDrag(PointerEvent e)
    {
        if (!Interactable || !IsActive)
            return;
        Begin();
        PutCaret(e.PressPosition, selects: false);
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (IsEditing)
            PutCaret(e.Position, selects: true);
    }

    /// <summary>Ends editing and gives up the keyboard focus.</summary>
    public void Deselect()
    {
        if (!IsEditing)
            return;
        Current = null;
        mEdit.Composed = "";
        Show();
        RaiseEdited();
    }

    public void CaretToEnd()
    {
        mEdit.MoveTo(mEdit.Text.Length, selects: false);
        Show();
    }

    protected override void Start()
    {
        base.Start();
        if (Shown == null)
            return;
        Shown.IsRich = false;
        Shown.Horizontal = TextOverflow.Overflow;
        if (mEdit.Text.Length == 0 && Shown.Content.Length > 0)
            mEdit.Write(Shown.Content);
        if (Shown.Owner.Parent is { } around)
            mCaret = TextCaret.Find(around, Shown);
        Show();
    }

    protected override void Update()
    {
        base.Update();
        if (!IsEditing)
            return;
        var before = mEdit.Text;
        var ends = false;
        foreach (var stroke in Inputs.Strokes)
        {
            if (stroke.Text.Length > 0)
                mEdit.Type(stroke.Text, MostCharacters, Check);
            else if (stroke.Key is KeyCode.Return or KeyCode.KeypadEnter or KeyCode.Escape or KeyCode.Back)
                ends = true;
            else
                mEdit.Press(stroke, MostCharacters, Check, keepsSecret: IsPassword);
        }
        if (mEdit.Composed == Inputs.ComposedText && Inputs.Strokes.Count == 0)
            return;
        mEdit.Composed = Inputs.ComposedText;
        Show();
        if (mEdit.Text != before)
            RaiseChanged();
        if (ends)
            Deselect();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Deselect();
    }

    private protected void RaiseChanged() => ExceptionGuard.Raise(this, Changed, Content);

    private protected void RaiseEdited() => ExceptionGuard.Raise(this, Edited, Content);

    /// <summary>A press outside the text field ends editing, before any handler receives the press.</summary>
    internal static void LeaveFor(SceneObject? pressed)
    {
        if (Current is { } field && (pressed == null || !pressed.IsBelow(field.Owner)))
            field.Deselect();
    }

    private void Begin()
    {
        if (IsEditing)
            return;
        if (Current is { } other)
            other.Deselect();
        Current = this;
        if (Owner.GetAbove<Canvas>() is { } canvas)
        {
            var rect = (RectTransform)Transform;
            var corner = Vector3.Transform(rect.ToWorld(new Vector3(rect.Rect.Min, 0)), canvas.ScreenFromWorld);
            Inputs.CompositionPlace = new Vector2(corner.X, corner.Y);
        }
        Show();
    }

    private void PutCaret(Vector2 screenPoint, bool selects)
    {
        if (Shown == null || !CanvasHitTest.TryGetLocal(Shown.Rect, screenPoint, out var local))
            return;
        mEdit.MoveTo(mEdit.First + Shown.Arranged.IndexAt(local, Shown.ShownSize, Shown.Content.Length), selects);
        Show();
    }

    private void Show()
    {
        if (Placeholder != null)
            Placeholder.Enabled = mEdit.Text.Length == 0 && mEdit.Composed.Length == 0;
        if (Shown == null)
            return;
        mEdit.ShowIn(Shown, IsPassword);
        if (mCaret != null)
            mCaret.Update(Shown, mEdit, IsEditing);
    }
}
