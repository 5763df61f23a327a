namespace DEZidaz;

/// <summary>Text measurement for 3D text.</summary>
public static class TextMeshUtil
{
    public static float GetWidthForCharcterSize(TextMesh textMesh, string text, float characterSize)
    {
        var font = textMesh.Font == null ? Font.Default : textMesh.Font;
        var width = 0f;
        foreach (var character in text)
            if (font.GetAdvance(character, textMesh.FontSize, textMesh.Style, out var advance))
                width += advance;
        return width * characterSize;
    }

    /// <summary>Reduces the character size in steps until the text fits. The result may be one step below the minimum.</summary>
    public static float GetBestFitCharacterSize(
        TextMesh textMesh,
        float fitSize,
        string text,
        float minCharSize,
        float maxCharSize,
        float stepSize
    )
    {
        var size = maxCharSize;
        while (stepSize > 0 && size > minCharSize && GetWidthForCharcterSize(textMesh, text, size) > fitSize)
            size -= stepSize;
        return size;
    }
}
