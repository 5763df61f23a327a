namespace Zidaz;

using SkiaSharp;

/// <summary>Typeface (one weight of a font) with its glyphs, advance widths and kerning. Widths are fractions of the font size.</summary>
internal sealed class FontFace
{
    /// <summary>Vertical metrics as fractions of the font size: from the top of a line to its baseline, and from there to the next line.</summary>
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

    /// <summary>Returns the glyph index of a character, or 0 if the typeface doesn't contain it.</summary>
    public ushort GlyphOf(int character)
    {
        if (!mGlyphs.TryGetValue(character, out var glyph))
            mGlyphs[character] = glyph = mFont.GetGlyph(character);
        return glyph;
    }

    /// <summary>Font fallback: returns this typeface, or one of the system's if only that contains the character.</summary>
    public FontFace FaceFor(int character)
    {
        if (character <= ' ' || character == '\u00a0' || GlyphOf(character) != 0)
            return this;
        if (!mOthers.TryGetValue(character, out var face))
            mOthers[character] = face = FallbackFonts.Find(character, mTypeface.IsBold) ?? this;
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

    /// <summary>Gets the kerning between each pair of neighboring glyphs, in font units. There is one value fewer than glyphs.</summary>
    public void GetKerning(ReadOnlySpan<ushort> glyphs, Span<int> kerning) =>
        mTypeface.GetKerningPairAdjustments(glyphs, kerning);

    public float ToFraction(int kerning) => kerning / (float)mTypeface.UnitsPerEm;

    /// <summary>Returns the font at a size. The instance is shared, so use it before the next call changes it.</summary>
    public SKFont At(float size, bool slanted)
    {
        mFont.Size = size;
        mFont.SkewX = slanted ? Slant : 0;
        return mFont;
    }
}
