namespace DEZidaz;

/// <summary>Settings of a widget's tooltip: text, look and entry effect.</summary>
[SceneRecord]
public class TooltipInfo
{
    public bool _HideTooltip;

    /// <summary>Duration of the entry effect, in seconds.</summary>
    public float _Duration = .5f;
    public float _InitialAlpha = .1f;
    public float _InitialScale = .1f;
    public float _FinalScale = 1;

    /// <summary>Offset from the widget. If zero, the tooltip isn't moved to the widget at all.</summary>
    public Vector2 _Offset;

    /// <summary>Text of the tooltip, which isn't shown if this is empty.</summary>
    public LocaleString _Text = new();
    public Font? _Font;
    public int _FontSize = 20;
    public Color _TextColor = Color.White;
    public Sound _Sound = new();
    public Sprite? _BackgroundImage;
    public Color _Color = Color.White;
    public TooltipStyle _Style;
}
