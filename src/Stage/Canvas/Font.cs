namespace Zidaz;

/// <summary>A typeface with its bold weight.</summary>
public sealed class Font : Asset
{
    /// <summary>The project's own.</summary>
    public static Font Default => throw new NotImplementedException();

    /// <summary>The width of a character at a size; false if the typeface lacks it.</summary>
    public bool GetAdvance(char character, int size, FontStyle style, out float advance) => throw new NotImplementedException();
}
