namespace Zidaz;

/// <summary>One character of a text as it is shown.</summary>
/// <param name="Face">Whose glyph it is.</param>
/// <param name="Advance">To the next one, in fractions of the size.</param>
/// <param name="Size">0 for the text's own.</param>
/// <param name="Color">0 for the text's own, else its bits.</param>
/// <param name="Source">Its place in the written text.</param>
/// <param name="Level">Odd for one that runs from right to left; 2 for a number in between.</param>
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
