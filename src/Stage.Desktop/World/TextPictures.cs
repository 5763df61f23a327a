namespace Zidaz.Desktop;

/// <summary>Written texts as textures, as fine as they are seen.</summary>
internal static class TextPictures
{
    public static Texture? Find(TextMesh text, float pixels) => null;

    public static Rect RectOf(TextMesh text) => text.Rect;
}
