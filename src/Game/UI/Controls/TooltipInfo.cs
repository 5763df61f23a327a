namespace DEZidaz;

/// <summary>What a widget's tooltip says, and how it looks.</summary>
[SceneRecord]
public class TooltipInfo
{
    public bool _HideTooltip;

    /// <summary>Seconds in which it comes in.</summary>
    public float _Duration = .5f;
    public float _InitialAlpha = .1f;
    public float _InitialScale = .1f;
    public float _FinalScale = 1;

    /// <summary>From the widget; without one the tooltip stays where it is.</summary>
    public Vector2 _Offset;

    /// <summary>No tooltip without a text.</summary>
    public LocaleString _Text = new();
    public Font? _Font;
    public int _FontSize = 20;
    public Color _TextColor = Color.White;
    public Sound _Sound = new();
    public Sprite? _BackgroundImage;
    public Color _Color = Color.White;
    public TooltipStyle _Style;
}
