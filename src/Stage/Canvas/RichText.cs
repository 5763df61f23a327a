namespace Zidaz;

/// <summary>
/// Rich text parser. Supports the tags b, i, size=N and color=#RRGGBB (or #RRGGBBAA) in angle brackets with their
/// closing tags, and "[RRGGBB]", which colors the rest of the text. Anything else in brackets is plain text.
/// </summary>
internal sealed class RichText
{
    private record struct Format(FontStyle Style, int Size, uint Color);

    private static readonly string[] Tags = ["b", "i", "size", "color"];

    private readonly List<(char Tag, Format Before)> mOpen = [];
    private Format mFormat;

    public void Read(string text, FontStyle style, bool rich, Font font, List<TextGlyph> glyphs)
    {
        glyphs.Clear();
        mOpen.Clear();
        mFormat = new Format(style, 0, 0);
        for (var i = 0; i < text.Length; i++)
        {
            if (rich && text[i] is '<' or '[' && ReadTag(text.AsSpan(i)) is > 0 and var length)
            {
                i += length - 1;
                continue;
            }
            if (text[i] == '\r')
                continue;
            int character = text[i];
            var source = i;
            if (char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
                character = char.ConvertToUtf32(text[i], text[++i]);
            var face = font.FaceOf(mFormat.Style).FaceFor(character);
            // A tab is as wide as four spaces, and a line break has no width.
            var glyph = character == '\n' ? (ushort)0 : face.GlyphOf(character is '\t' or '\u00a0' ? ' ' : character);
            var advance = character == '\n' ? 0 : face.AdvanceOf(glyph) * (character == '\t' ? 4 : 1);
            glyphs.Add(
                new TextGlyph(face, glyph, (char)character, advance, mFormat.Style, mFormat.Size, mFormat.Color, source)
            );
        }
    }

    /// <summary>Returns the length of the tag at the start of the text, or 0 if there is none.</summary>
    private int ReadTag(ReadOnlySpan<char> text)
    {
        if (text[0] == '[')
        {
            if (text.Length < 8 || text[7] != ']' || !TryReadColor(text[1..7], out var rest))
                return 0;
            mFormat.Color = rest;
            return 8;
        }
        var end = text.IndexOf('>');
        if (end < 2)
            return 0;
        var tag = text[1..end];
        if (tag[0] == '/')
            return Close(tag[1..]) ? end + 1 : 0;
        var before = mFormat;
        if (tag is "b" or "B")
            mFormat.Style |= FontStyle.Bold;
        else if (tag is "i" or "I")
            mFormat.Style |= FontStyle.Italic;
        else if (
            tag.StartsWith("size=", StringComparison.OrdinalIgnoreCase)
            && int.TryParse(tag[5..].Trim('"'), out var size)
            && size > 0
        )
            mFormat.Size = size;
        else if (
            tag.StartsWith("color=", StringComparison.OrdinalIgnoreCase)
            && TryReadColor(tag[6..].Trim('"').TrimStart('#'), out var color)
        )
            mFormat.Color = color;
        else
            return 0;
        mOpen.Add((char.ToLowerInvariant(tag[0]), before));
        return end + 1;
    }

    private bool Close(ReadOnlySpan<char> tag)
    {
        if (!Tags.Contains(tag.ToString(), StringComparer.OrdinalIgnoreCase))
            return false;
        var letter = char.ToLowerInvariant(tag[0]);
        for (var i = mOpen.Count - 1; i >= 0; i--)
        {
            if (mOpen[i].Tag != letter)
                continue;
            mFormat = mOpen[i].Before;
            mOpen.RemoveRange(i, mOpen.Count - i);
            return true;
        }
        return false;
    }

    private static bool TryReadColor(ReadOnlySpan<char> text, out uint argb)
    {
        if (!Color.TryReadArgb(text, out argb))
            return false;
        // 0 is reserved for the default color of the text.
        argb = Math.Max(argb, 1);
        return true;
    }
}
