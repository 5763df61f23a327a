namespace DEZidaz;

/// <summary>A kind of things, and its button.</summary>
[SceneRecord]
public class PartCategory
{
    /// <summary>A part type; also the name of the button.</summary>
    public string _PartName;
    public bool _ShowZoomed;

    /// <summary>Its things have a colour to choose.</summary>
    public bool _ShowColorPicker;
    public Sprite? _Icon;

    [NotInScene]
    public UIButton? _Button;
    public LocaleString _ToolTipText;
}
