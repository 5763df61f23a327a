namespace Zidaz;

using System.Globalization;

/// <summary>A line of text with a caret and a selection, and what keys do to them. Knows no screen but the text that shows it.</summary>
internal sealed class TextEdit
{
    private const char Dot = '•';

    /// <summary>The system's clipboard, where there is a window.</summary>
    public static (Func<string> Read, Action<string> Write)? SystemClipboard { get; set; }

    /// <summary>Copied and cut texts.</summary>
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

    /// <summary>The place before which the next character goes.</summary>
    public int Caret { get; private set; }

    /// <summary>The other end of the selection; the caret's own place without one.</summary>
    public int Anchor { get; private set; }

    /// <summary>What an input method is still putting together at the caret.</summary>
    public string Composed { get; set; } = "";

    /// <summary>The first character that is shown: a long text moves with the caret.</summary>
    public int First { get; private set; }

    private (int Low, int High) Selection => (Math.Min(Caret, Anchor), Math.Max(Caret, Anchor));

    /// <summary>Another text, by code: the caret stays where it can.</summary>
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

    /// <summary>Writes whole characters: an emoji or a letter with its marks counts as one and is never cut.</summary>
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

    /// <summary>Shows as much of the text as the field holds, the caret included.</summary>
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

    // A rule sees single letters; what is longer passes as it is, or not at all.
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
