namespace Zidaz;

using System.Globalization;

/// <summary>Editing model of a single-line text field: text, caret and selection, and how typing and shortcuts change them.</summary>
internal sealed class TextEdit
{
    private const char Dot = '•';

    /// <summary>Access to the system clipboard. Set by the window.</summary>
    public static (Func<string> Read, Action<string> Write)? SystemClipboard { get; set; }

    /// <summary>Clipboard for copy and paste. Internal if there is no window.</summary>
    private static string Clipboard
    {
        get => SystemClipboard?.Read() ?? field;
        set
        {
            field = value;
            SystemClipboard?.Write(value);
        }
    } = "";

    public string Text { get; private set; } = "";

    /// <summary>Index of the character after the caret.</summary>
    public int Caret { get; private set; }

    /// <summary>Other end of the selection. Equal to the caret if nothing is selected.</summary>
    public int Anchor { get; private set; }

    /// <summary>Text that an input method (IME) is still composing at the caret.</summary>
    public string Composed { get; set; } = "";

    /// <summary>Index of the first visible character. Long text scrolls with the caret.</summary>
    public int First { get; private set; }

    private (int Low, int High) Selection => (Math.Min(Caret, Anchor), Math.Max(Caret, Anchor));

    /// <summary>Replaces the text from code. The caret keeps its position if possible.</summary>
    public void Write(string text)
    {
        var atEnd = Caret == Text.Length;
        Text = text;
        Caret = Anchor = atEnd ? text.Length : Math.Min(Caret, text.Length);
    }

    public void MoveTo(int place, bool selects)
    {
        Caret = Math.Clamp(place, 0, Text.Length);
        if (!selects)
            Anchor = Caret;
    }

    /// <summary>Inserts typed text by whole characters (grapheme clusters), so that an emoji or an accented letter is never split.</summary>
    public void Type(string typed, int most, Func<string, int, char, char>? check)
    {
        DropSelection();
        var characters = StringInfo.GetTextElementEnumerator(typed);
        while (characters.MoveNext())
        {
            var character = characters.GetTextElement();
            if (char.IsControl(character[0]) || most > 0 && new StringInfo(Text).LengthInTextElements >= most)
                continue;
            if (check != null)
                character = Checked(character, check);
            Text = Text.Insert(Caret, character);
            MoveTo(Caret + character.Length, selects: false);
        }
    }

    public void Press(KeyStroke stroke, int most, Func<string, int, char, char>? check, bool keepsSecret)
    {
        var key = stroke.Key;
        var selects = stroke.WithShift;
        if (stroke.WithControl)
        {
            PressWithControl(key, most, check, keepsSecret, selects);
            return;
        }
        var (low, high) = Selection;
        switch (key)
        {
            case KeyCode.Left:
                MoveTo(low < high && !selects ? low : Before(Caret), selects);
                break;
            case KeyCode.Right:
                MoveTo(low < high && !selects ? high : After(Caret), selects);
                break;
            case KeyCode.Home:
                MoveTo(0, selects);
                break;
            case KeyCode.End:
                MoveTo(Text.Length, selects);
                break;
            case KeyCode.Backspace when Composed.Length == 0:
                if (low == high)
                    Anchor = Before(Caret);
                DropSelection();
                break;
            case KeyCode.Delete:
                if (low == high)
                    Anchor = After(Caret);
                DropSelection();
                break;
        }
    }

    /// <summary>Displays the part of the text around the caret that fits the field.</summary>
    public void ShowIn(Text shown, bool isPassword)
    {
        var whole = (isPassword ? new string(Dot, Text.Length) : Text).Insert(Caret, Composed);
        var caret = Caret + Composed.Length;
        var room = shown.Rect.Size.X;
        shown.Content = whole;
        if (shown.Measure(float.PositiveInfinity).X <= room)
        {
            First = 0;
            return;
        }
        First = Math.Min(First, Caret);
        while (First < caret && WidthOf(First, caret) > room)
            First++;
        while (First > 0 && WidthOf(First - 1, whole.Length) <= room)
            First--;
        var end = caret;
        while (end < whole.Length && WidthOf(First, end + 1) <= room)
            end++;
        shown.Content = whole[First..end];

        float WidthOf(int from, int to)
        {
            shown.Content = whole[from..to];
            return shown.Measure(float.PositiveInfinity).X;
        }
    }

    // The check only handles single UTF-16 units, so longer characters are either accepted unchanged or rejected.
    private string Checked(string character, Func<string, int, char, char> check)
    {
        if (character.Length == 1)
            return check(Text, Caret, character[0]) is not '\0' and var written ? written.ToString() : "";
        foreach (var part in character)
            if (check(Text, Caret, part) == '\0')
                return "";
        return character;
    }

    private int After(int place) =>
        place < Text.Length ? place + StringInfo.GetNextTextElementLength(Text, place) : place;

    private int Before(int place)
    {
        var start = 0;
        while (After(start) < place)
            start = After(start);
        return start;
    }

    private void PressWithControl(
        KeyCode key,
        int most,
        Func<string, int, char, char>? check,
        bool keepsSecret,
        bool selects
    )
    {
        var (low, high) = Selection;
        switch (key)
        {
            case KeyCode.A:
                Anchor = 0;
                Caret = Text.Length;
                break;
            case KeyCode.C or KeyCode.X when low < high && !keepsSecret:
                Clipboard = Text[low..high];
                if (key == KeyCode.X)
                    DropSelection();
                break;
            case KeyCode.V:
                Type(Clipboard, most, check);
                break;
            case KeyCode.Left:
                MoveTo(Caret == 0 ? 0 : Text.LastIndexOf(' ', Math.Max(Caret - 2, 0)) + 1, selects);
                break;
            case KeyCode.Right:
                MoveTo(
                    Text.IndexOf(' ', Math.Min(Caret + 1, Text.Length)) is >= 0 and var space ? space : Text.Length,
                    selects
                );
                break;
        }
    }

    private void DropSelection()
    {
        var (low, high) = Selection;
        if (low == high)
            return;
        Text = Text.Remove(low, high - low);
        MoveTo(low, selects: false);
    }
}
