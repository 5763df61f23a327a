namespace Zidaz;

/// <summary>Glyph of a text with its formatting.</summary>
/// <param name="Face">Typeface that the glyph belongs to.</param>
/// <param name="Advance">Distance to the next glyph as a fraction of the font size, including kerning.</param>
/// <param name="Size">Font size, or 0 for the default size of the text.</param>
/// <param name="Color">Color as ARGB, or 0 for the default color of the text.</param>
/// <param name="Source">Index of the character in the source text.</param>
/// <param name="Level">Direction level of bidirectional text: 1 for right-to-left, 2 for a number within it, 0 for left-to-right.</param>
internal record struct TextGlyph(
    FontFace Face,
    ushort Glyph,
    char Character,
    float Advance,
    FontStyle Style,
    int Size,
    uint Color,
    int Source,
    int Level = 0
);
