namespace Zidaz;

/// <summary>Draws the blinking caret of a text field, the selection, and the underline of an input method composition (IME).</summary>
internal sealed class TextCaret : Graphic
{
    private const float Width = 2.5f;
    private const int BlinkTicks = 32;

    private static readonly Color Selected = new(.25f, .6f, .95f, .35f);

    private float mFrom;
    private float mTo;
    private float mComposedFrom;
    private float mComposedTo;
    private Rect mRow;
    private bool mIsShown;
    private int mMovedAt;

    /// <summary>Returns the caret in front of a text, or creates it. A copied text field already has its own.</summary>
    public static TextCaret Find(SceneObject around, Text shown)
    {
        if (around.ChildCount > 0 && around.GetChild(0).Get<TextCaret>() is { } known)
            return known;
        var caret = new SceneObject("Caret", around, rect: true) { SiblingIndex = 0 }.Add<TextCaret>();
        caret.Rect.CopyFrom(shown.Rect);
        return caret;
    }

    public void Update(Text shown, TextEdit edit, bool isEditing)
    {
        mIsShown = isEditing;
        if (isEditing)
        {
            var layout = shown.Arranged;
            var size = shown.ShownSize;
            var caret = edit.Caret + edit.Composed.Length - edit.First;
            var anchor = edit.Anchor - edit.First + (edit.Anchor > edit.Caret ? edit.Composed.Length : 0);
            var end = layout.PositionOf(caret, size);
            mTo = end.X;
            mFrom = edit.Anchor == edit.Caret ? mTo : layout.PositionOf(Math.Max(anchor, 0), size).X;
            (mComposedFrom, mComposedTo) =
                edit.Composed.Length == 0 ? (0, 0) : (layout.PositionOf(caret - edit.Composed.Length, size).X, mTo);
            mRow = new Rect(0, end.Y - size * FontFace.Descent, Width, size * FontFace.RowHeight);
            Color = shown.Color;
            mMovedAt = Clock.Tick;
        }
        Redraw();
    }

    internal override SkiaSharp.SKRect DrawnBounds =>
        SkiaSharp.SKRect.Union(
            base.DrawnBounds,
            CanvasBrush.Flip(mRow with { X = Math.Min(mFrom, mTo) - Width, Width = MathF.Abs(mTo - mFrom) + 2 * Width })
        );

    protected internal override void Draw(CanvasBrush brush)
    {
        if (!mIsShown)
            return;
        var own = brush.Color;
        if (mFrom != mTo)
        {
            brush.Color = Selected;
            brush.Fill(mRow with { X = Math.Min(mFrom, mTo), Width = MathF.Abs(mTo - mFrom) });
            brush.Color = own;
        }
        if (mComposedTo > mComposedFrom)
            brush.Fill(new Rect(mComposedFrom, mRow.Y, mComposedTo - mComposedFrom, 1.5f));
        if (IsLit)
            brush.Fill(mRow with { X = mTo - Width / 2 }, Width / 2);
    }

    protected override void Update()
    {
        base.Update();
        if (mIsShown && (Clock.Tick - mMovedAt) % BlinkTicks == 0)
            Redraw();
    }

    private bool IsLit => (Clock.Tick - mMovedAt) / BlinkTicks % 2 == 0;
}
