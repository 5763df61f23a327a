namespace DEZidaz;

/// <summary>Color of a widget, and those of its effects.</summary>
[SceneRecord]
public class WidgetColorData
{
    /// <summary>Path of the widget below the screen.</summary>
    public string _Name = "";
    public Color _Color = Color.White;
    public Color[] _ClickColor = [];
    public Color[] _DisabledColor = [];
    public Color[] _HoverColor = [];
    public Color[] _PressColor = [];
}
