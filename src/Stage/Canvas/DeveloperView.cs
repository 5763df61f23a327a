namespace Zidaz;

/// <summary>
/// Immediate-mode GUI for developer tools: labels, boxes, buttons and text fields on top of everything. Call it from
/// Update or LateUpdate in every tick in which it should be visible. Units are measured from the upper left corner; a
/// rectangle of size 0 is placed automatically in the next row.
/// </summary>
public static class DeveloperView
{
    private const float Margin = 10;
    private const float Gap = 4;
    private const float Inset = 8;

    private static readonly Color Dark = new(.12f, .12f, .2f, .7f);
    private static readonly Color Blue = new(.16f, .42f, .8f, .95f);
    private static readonly Color Ink = new(.1f, .1f, .2f);

    // Items added in this tick, and those of the previous tick, which are visible and react to touches.
    private static List<DeveloperItem> mItems = [];
    private static List<DeveloperItem> mShown = [];
    private static readonly List<TextLayout> Texts = [];
    private static readonly TextEdit Edit = new();
    private static Vector2 mNext;
    private static float mRowHeight;
    private static bool mIsRow;
    private static Vector2? mTapped;
    private static Rect? mWritten;

    static DeveloperView() =>
        Stage.Resetting += () =>
        {
            mItems.Clear();
            mShown.Clear();
            mTapped = null;
            mWritten = null;
            FontSize = 18;
            BeginColumn();
        };

    public static int FontSize { get; set; } = 18;

    /// <summary>True while one of its text fields is being edited and receives the keyboard input.</summary>
    internal static bool IsWriting => mWritten != null;

    internal static bool IsShown => mShown.Count > 0;

    public static void Label(string text, Rect at = default) => Add(DeveloperItemKind.Label, text, at);

    public static void Box(string title, Rect at = default) => Add(DeveloperItemKind.Box, title, at);

    /// <summary>Shows a button. Returns true once for each tap.</summary>
    public static bool Button(string text, Rect at = default)
    {
        var place = Add(DeveloperItemKind.Button, text, at);
        if (mTapped is not { } tap || !place.Contains(tap))
            return false;
        mTapped = null;
        return true;
    }

    public static string Field(string text, Rect at = default)
    {
        var place = Add(DeveloperItemKind.Field, text, at);
        if (mTapped is { } tap && place.Contains(tap))
        {
            mWritten = place;
            mTapped = null;
            Edit.Write(text);
            Edit.MoveTo(text.Length, selects: false);
        }
        if (mWritten != place)
            return text;
        if (Edit.Text != text)
            Edit.Write(text);
        foreach (var stroke in Inputs.Strokes)
        {
            if (stroke.Text.Length > 0)
                Edit.Type(stroke.Text, 0, null);
            else if (stroke.Key is KeyCode.Return or KeyCode.Escape)
                mWritten = null;
            else
                Edit.Press(stroke, 0, null, keepsSecret: false);
        }
        mItems[^1] = mItems[^1] with { Text = Edit.Text, Caret = mWritten == null ? -1 : Edit.Caret };
        return Edit.Text;
    }

    public static void BeginRow()
    {
        mIsRow = true;
        mRowHeight = 0;
    }

    public static void EndRow()
    {
        if (mIsRow)
            mNext = new Vector2(Margin, mNext.Y + mRowHeight + Gap);
        mIsRow = false;
    }

    /// <summary>Captures a touch that starts on a button, box or text field.</summary>
    internal static bool Catches(Vector2 screenPoint)
    {
        if (mShown.Count == 0)
            return false;
        var point = screenPoint with { Y = Screen.Height - screenPoint.Y };
        mWritten = null;
        if (!mShown.Exists(item => item.Kind != DeveloperItemKind.Label && item.Place.Contains(point)))
            return false;
        mTapped = point;
        return true;
    }

    /// <summary>Shows the items of this tick. Called after all updates.</summary>
    internal static void EndTick()
    {
        if (mItems.Count == 0 && mShown.Count == 0)
            return;
        mTapped = null;
        // A text field that is no longer shown loses the keyboard focus.
        if (mItems.TrueForAll(item => item.Place != mWritten))
            mWritten = null;
        if (!mItems.SequenceEqual(mShown))
            FramePainter.Invalidate();
        (mItems, mShown) = (mShown, mItems);
        mItems.Clear();
        BeginColumn();
    }

    internal static void Paint(CanvasBrush brush)
    {
        if (mShown.Count == 0)
            return;
        brush.MoveTo(Matrix4x4.CreateTranslation(0, Screen.Height, 0));
        for (var i = 0; i < mShown.Count; i++)
        {
            var item = mShown[i];
            var text = Texts.Count > i ? Texts[i] : Add(Texts);
            var place = item.Place with { Y = -item.Place.Top };
            brush.Color = item.Kind switch
            {
                DeveloperItemKind.Button => Blue,
                DeveloperItemKind.Field => Color.White,
                _ => Dark,
            };
            brush.Fill(place, 6);
            brush.Color = item.Kind == DeveloperItemKind.Field ? Ink : Color.White;
            text.Read(item.Text, Font.Default, FontStyle.Normal, rich: false);
            var inner = new Rect(place.X + Inset, place.Y, place.Width - 2 * Inset, place.Height - 2);
            text.Place(
                inner,
                item.Size,
                1,
                AlignmentOf(item.Kind),
                wraps: item.Kind != DeveloperItemKind.Field,
                cuts: false
            );
            text.Draw(brush);
            if (item.Caret < 0)
                continue;
            var caret = text.PositionOf(item.Caret, item.Size);
            brush.Fill(new Rect(caret.X, caret.Y - item.Size * FontFace.Descent, 2, item.Size * FontFace.RowHeight));
        }

        static TextLayout Add(List<TextLayout> texts)
        {
            texts.Add(new TextLayout());
            return texts[^1];
        }
    }

    private static TextAlignment AlignmentOf(DeveloperItemKind kind) =>
        kind switch
        {
            DeveloperItemKind.Box => TextAlignment.UpperCenter,
            DeveloperItemKind.Button => TextAlignment.MiddleCenter,
            _ => TextAlignment.MiddleLeft,
        };

    private static Rect Add(DeveloperItemKind kind, string text, Rect place)
    {
        if (place.Size == default)
        {
            var size = Measure(text);
            place = new Rect(
                mNext.X,
                mNext.Y,
                Math.Max(size.X + 2 * Inset + 1, kind == DeveloperItemKind.Field ? 200 : 0),
                size.Y + Gap
            );
            mRowHeight = Math.Max(mRowHeight, place.Height);
            mNext += mIsRow ? new Vector2(place.Width + Gap, 0) : new Vector2(0, place.Height + Gap);
        }
        mItems.Add(new DeveloperItem(kind, text, place, FontSize));
        return place;
    }

    private static Vector2 Measure(string text)
    {
        var size = new Vector2(0, FontSize * FontFace.RowHeight);
        var width = 0f;
        foreach (var character in text)
        {
            if (character == '\n')
            {
                size.Y += FontSize * FontFace.RowHeight;
                width = 0;
            }
            else if (Font.Default.GetAdvance(character, FontSize, FontStyle.Normal, out var advance))
            {
                width += advance;
                size.X = Math.Max(size.X, width);
            }
        }
        return size;
    }

    private static void BeginColumn()
    {
        mNext = new Vector2(Margin);
        mIsRow = false;
    }
}
