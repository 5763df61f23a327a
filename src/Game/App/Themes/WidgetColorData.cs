namespace DEZidaz;

/// <summary>A widget's own colour, and those that its effects fade to.</summary>
[SceneRecord]
public class WidgetColorData
{
    /// <summary>The path below the screen.</summary>
    public string _Name = "";
    public Color _Color = Color.White;
    public Color[] _ClickColor = [];
    public Color[] _DisabledColor = [];
    public Color[] _HoverColor = [];
    public Color[] _PressColor = [];
}
