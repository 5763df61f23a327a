namespace DEZidaz;

/// <summary>Replacement fonts for the device's language, by the names of the original fonts.</summary>
public class FontTable
{
    internal readonly Dictionary<string, FontInstance> mDictionary = [];

    static FontTable() => Stage.Resetting += () => pInstance = null;

    public static FontTable? pInstance { get; internal set; }

    /// <summary>Returns the default font if there is no table, or if the name is unknown.</summary>
    public static Font? GetFont(string baseFont, Font? defaultFont) =>
        GetFont(baseFont) is { } font ? font._Font : defaultFont;

    public static Font? GetFontAtlas(string baseFont, Font? defaultFont) =>
        GetFont(baseFont) is { } font ? font._FontAtlas : defaultFont;

    public static FontInstance? GetFont(string baseFont) => pInstance?.mDictionary.GetValueOrDefault(baseFont);
}
