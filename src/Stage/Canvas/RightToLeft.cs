namespace Zidaz;

/// <summary>Support for right-to-left scripts: joins Arabic letters (shaping) and reorders each row for display (bidirectional text).</summary>
internal static class RightToLeft
{
    // Number of joined forms of each Arabic letter, in alphabetical order. The code points of these forms are consecutive.
    private const string Forms = "122224242444442222444444444444444224";
    private const string Brackets = "()[]{}<>«»";
    private const char Lam = 'ل';
    private const char Stretch = 'ـ';

    private static readonly Dictionary<char, (int First, int Count)> Joined = new()
    {
        ['ٹ'] = (0xFB66, 4),
        ['پ'] = (0xFB56, 4),
        ['چ'] = (0xFB7A, 4),
        ['ڈ'] = (0xFB88, 2),
        ['ژ'] = (0xFB8A, 2),
        ['ڑ'] = (0xFB8C, 2),
        ['ک'] = (0xFB8E, 4),
        ['گ'] = (0xFB92, 4),
        ['ں'] = (0xFB9E, 2),
        ['ہ'] = (0xFBA6, 4),
        ['ھ'] = (0xFBAA, 4),
        ['ے'] = (0xFBAE, 2),
        ['ی'] = (0xFBFC, 4),
        [Stretch] = (Stretch, 4),
    };

    static RightToLeft()
    {
        var form = 0xFE80;
        for (var i = 0; i < Forms.Length; i++)
        {
            var count = Forms[i] - '0';
            Joined[(char)(i < 26 ? 'ء' + i : 'ف' + i - 26)] = (form, count);
            form += count;
        }
    }

    public static bool Has(List<TextGlyph> glyphs)
    {
        foreach (var glyph in glyphs)
            if (IsRight(glyph.Character))
                return true;
        return false;
    }

    /// <summary>Joins the letters and determines the direction of each glyph. Mixed text runs from left to right as a whole.</summary>
    public static void Prepare(List<TextGlyph> glyphs)
    {
        Join(glyphs);
        var around = glyphs.Exists(glyph => char.IsLetter(glyph.Character) && !IsRight(glyph.Character)) ? 0 : 1;
        for (int i = 0, last = around; i < glyphs.Count; i++)
        {
            var character = glyphs[i].Character;
            if (IsRight(character))
                last = 1;
            else if (char.IsLetter(character) || character == '\n')
                last = around;
            var level =
                char.IsDigit(character) ? last * 2
                : IsRight(character) || char.IsLetter(character) ? last
                : last == 1 && GoesOn(glyphs, i) ? 1
                : around;
            glyphs[i] = glyphs[i] with { Level = level };
            if (level == 1 && Brackets.IndexOf(character) is >= 0 and var bracket)
                glyphs[i] = Show(glyphs[i], Brackets[bracket ^ 1]);
        }
    }

    /// <summary>Reverses the right-to-left runs of a row into display order.</summary>
    public static void Order(List<TextGlyph> glyphs, int first, int end)
    {
        for (var level = 2; level > 0; level--)
        {
            for (var i = first; i < end; i++)
            {
                var start = i;
                while (i < end && glyphs[i].Level >= level)
                    i++;
                if (i > start + 1)
                    glyphs.Reverse(start, i - start);
            }
        }
    }

    private static bool IsRight(char character) =>
        character is >= '\u0590' and <= '\u08ff' or >= '\ufb1d' and <= '\ufdff' or >= '\ufe70' and <= '\ufefe'
        && !char.IsDigit(character);

    private static bool IsMark(char character) => character is >= '\u064b' and <= '\u065f' or '\u0670';

    // True if the next letter or digit after a space or punctuation mark still belongs to the right-to-left run.
    private static bool GoesOn(List<TextGlyph> glyphs, int place)
    {
        for (var i = place + 1; i < glyphs.Count && glyphs[i].Character != '\n'; i++)
        {
            if (IsRight(glyphs[i].Character) || char.IsDigit(glyphs[i].Character))
                return true;
            if (char.IsLetter(glyphs[i].Character))
                return false;
        }
        return false;
    }

    private static void Join(List<TextGlyph> glyphs)
    {
        var joinsNext = false;
        for (var i = 0; i < glyphs.Count; i++)
        {
            var letter = glyphs[i].Character;
            if (IsMark(letter))
                continue;
            if (!Joined.TryGetValue(letter, out var forms))
            {
                joinsNext = false;
                continue;
            }
            var isJoined = joinsNext && forms.Count > 1;
            if (
                letter == Lam
                && i + 1 < glyphs.Count
                && "آأإا".IndexOf(glyphs[i + 1].Character) is >= 0 and var alef
                && Show(glyphs[i], (char)(0xFEF5 + alef * 2 + (isJoined ? 1 : 0))) is var both
                && both != glyphs[i]
            )
            {
                glyphs[i] = both;
                glyphs.RemoveAt(i + 1);
                joinsNext = false;
                continue;
            }
            var next = i + 1;
            while (next < glyphs.Count && IsMark(glyphs[next].Character))
                next++;
            joinsNext =
                forms.Count == 4
                && next < glyphs.Count
                && Joined.TryGetValue(glyphs[next].Character, out var following)
                && following.Count > 1;
            if (letter != Stretch)
                glyphs[i] = Show(glyphs[i], (char)(forms.First + (isJoined ? 1 : 0) + (joinsNext ? 2 : 0)));
        }
    }

    // Keeps the plain letter if the typeface lacks the joined form.
    private static TextGlyph Show(TextGlyph glyph, char form) =>
        glyph.Face.GlyphOf(form) is > 0 and var shape
            ? glyph with
            {
                Glyph = shape,
                Advance = glyph.Face.AdvanceOf(shape),
            }
            : glyph;
}
