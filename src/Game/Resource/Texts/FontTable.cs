namespace DEZidaz;

public class FontTable
{
    internal readonly Dictionary<string, FontInstance> mDictionary = [];

    static FontTable() => Stage.Resetting += () => pInstance = null;

    public static FontTable? pInstance { get; internal set; }

    /// <summary>The default without a table or for an unknown name.</summary>
    public static Font? GetFont(string baseFont, Font? defaultFont) =>
        GetFont(baseFont) is { } font ? font._Font : defaultFont;

    public static Font? GetFontAtlas(string baseFont, Font? defaultFont) =>
        GetFont(baseFont) is { } font ? font._FontAtlas : defaultFont;

    public static FontInstance? GetFont(string baseFont) => pInstance?.mDictionary.GetValueOrDefault(baseFont);
}
