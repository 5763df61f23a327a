namespace Zidaz;

public enum FontStyle
{
    Normal,
    Bold,
    Italic,
    BoldItalic,
}
