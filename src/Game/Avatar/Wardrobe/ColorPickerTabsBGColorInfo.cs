namespace DEZidaz.Avatar;

/// <summary>The colour behind the palette while a tab is chosen.</summary>
[SceneRecord]
public class ColorPickerTabsBGColorInfo
{
    /// <summary>The tab's name.</summary>
    public string _Tab;
    public Color _Color;
}
