namespace DEZidaz.Avatar;

/// <summary>Background color of the palette for one of the tabs.</summary>
[SceneRecord]
public class ColorPickerTabsBGColorInfo
{
    /// <summary>Name of the tab.</summary>
    public string _Tab;
    public Color _Color;
}
