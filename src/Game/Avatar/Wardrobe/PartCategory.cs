namespace DEZidaz;

/// <summary>Category of items in the wardrobe, and its button.</summary>
[SceneRecord]
public class PartCategory
{
    /// <summary>Part type, which is also the name of the button.</summary>
    public string _PartName;
    public bool _ShowZoomed;

    /// <summary>True if the items of the category have a color to choose.</summary>
    public bool _ShowColorPicker;
    public Sprite? _Icon;

    [NotInScene]
    public UIButton? _Button;
    public LocaleString _ToolTipText;
}
