namespace Zidaz;

using SkiaSharp;

/// <summary>One weight of a typeface: its glyphs and their widths, in fractions of the size.</summary>
internal sealed class FontFace
{
    /// <summary>From the top of a row to its baseline, and from there to the next row.</summary>
    public const float Ascent = .96f;
    public const float Descent = .26f;
    public const float RowHeight = Ascent + Descent;

    private const float Slant = -.2f;

    private readonly SKTypeface mTypeface;
    private readonly SKFont mFont;
    private readonly Dictionary<int, ushort> mGlyphs = [];
    private readonly Dictionary<ushort, float> mAdvances = [];
    private readonly Dictionary<int, FontFace> mOthers = [];

    public FontFace(SKTypeface typeface)
    {
        mTypeface = typeface;
        mFont = new SKFont(typeface, typeface.UnitsPerEm)
        {
            Subpixel = true,
            Hinting = SKFontHinting.None,
            Edging = SKFontEdging.Antialias,
        };
    }

    /// <summary>0 for a character that the typeface lacks.</summary>
    public ushort GlyphOf(int character)
    {
        if (!mGlyphs.TryGetValue(character, out var glyph))
            mGlyphs[character] = glyph = mFont.GetGlyph(character);
        return glyph;
    }

    /// <summary>This face, or one of the system's if only that has the character.</summary>
    public FontFace FaceFor(int character)
    {
        if (character <= ' ' || character == '\u00a0' || GlyphOf(character) != 0)
            return this;
        if (!mOthers.TryGetValue(character, out var face))
            mOthers[character] = face = SystemFaces.Find(character, mTypeface.IsBold) ?? this;
        return face;
    }

    public float AdvanceOf(ushort glyph)
    {
        if (mAdvances.TryGetValue(glyph, out var advance))
            return advance;
        mFont.Size = mTypeface.UnitsPerEm;
        Span<float> widths = [0];
        mFont.GetGlyphWidths([glyph], widths, default, null);
        return mAdvances[glyph] = widths[0] / mTypeface.UnitsPerEm;
    }

    /// <summary>How much nearer or farther each glyph stands to the next one; one value less than glyphs.</summary>
    public void GetKerning(ReadOnlySpan<ushort> glyphs, Span<int> kerning) =>
        mTypeface.GetKerningPairAdjustments(glyphs, kerning);

    public float ToFraction(int kerning) => kerning / (float)mTypeface.UnitsPerEm;

    /// <summary>The font in a size. Use it at once: the next call changes it.</summary>
    public SKFont At(float size, bool slanted)
    {
        mFont.Size = size;
        mFont.SkewX = slanted ? Slant : 0;
        return mFont;
    }
}
