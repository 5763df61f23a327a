namespace Zidaz;

using SkiaSharp;

/// <summary>Font fallback: finds a system font for characters that the game's own font doesn't contain.</summary>
internal static class FallbackFonts
{
    private static readonly Dictionary<(string Family, bool IsBold), FontFace> Faces = [];

    /// <summary>Returns null if no installed font contains the character.</summary>
    public static FontFace? Find(int character, bool bold)
    {
        var style = bold ? SKFontStyle.Bold : SKFontStyle.Normal;
        if (
            (SKFontManager.Default.MatchCharacter(null, style, null, character) ?? Search(character, style))
            is not { } typeface
        )
            return null;
        if (!Faces.TryGetValue((typeface.FamilyName, bold), out var face) || face.GlyphOf(character) == 0)
            Faces[(typeface.FamilyName, bold)] = face = new FontFace(typeface);
        return face;
    }

    // On some systems the font manager can't search by character, so all font families are tried.
    private static SKTypeface? Search(int character, SKFontStyle style)
    {
        foreach (var family in SKFontManager.Default.FontFamilies)
        {
            if (SKFontManager.Default.MatchFamily(family, style) is not { } typeface)
                continue;
            using var font = new SKFont(typeface);
            if (font.ContainsGlyph(character))
                return typeface;
            typeface.Dispose();
        }
        return null;
    }
}
