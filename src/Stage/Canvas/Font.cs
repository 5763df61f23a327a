namespace Zidaz;

using SkiaSharp;

/// <summary>Font with a regular and a bold typeface.</summary>
public sealed class Font : Asset
{
    private readonly FontFace mRegular;
    private readonly FontFace mBold;

    internal Font(string name, SKTypeface regular, SKTypeface bold)
    {
        Name = name;
        mRegular = new FontFace(regular);
        mBold = new FontFace(bold);
    }

    /// <summary>The game's own font.</summary>
    public static Font Default => field ??= new Font("ZidazSchool", Read("Regular"), Read("Bold"));

    /// <summary>Returns the advance width of a character at a font size. False if the font doesn't contain it.</summary>
    public bool GetAdvance(char character, int size, FontStyle style, out float advance)
    {
        var face = FaceOf(style);
        var glyph = face.GlyphOf(character);
        advance = glyph == 0 ? 0 : face.AdvanceOf(glyph) * size;
        return glyph != 0;
    }

    internal FontFace FaceOf(FontStyle style) => style is FontStyle.Bold or FontStyle.BoldItalic ? mBold : mRegular;

    private static SKTypeface Read(string weight)
    {
        using var file = typeof(Font).Assembly.GetManifestResourceStream($"ZidazSchool-{weight}.ttf")!;
        return SKTypeface.FromStream(file);
    }
}
