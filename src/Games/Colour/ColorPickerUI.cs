/*
 * Fills a menu with one pot per entry of _Colors and tells the listeners of OnColorSelected which
 * color was picked. Only its place in the menu links a pot to its color and its voice, so _Colors,
 * _ColorVO and the menu must keep the same order. A click speaks the name; a selection swells the
 * pot and raises the event. Colors from the swatch go straight to the event.
 */
namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Tween;

/// <summary>Shelf with pots of paint. Tapping one selects its color and speaks its name.</summary>
public class ColorPickerUI : UI
{
    private const float Swelling = 1.22f;

    public Color[] _Colors;
    public SoundClip[] _ColorVO;
    public UIMenu _ColorPaletteMenu;

    /// <summary>Picker for any other color, if there is one.</summary>
    public UIColorSwatch? _ColorSwatch;

    public event Action<Color>? OnColorSelected;

    public void Select(int index) => _ColorPaletteMenu.pSelectedWidget = _ColorPaletteMenu.pChildWidgets[index];

    protected override void OnInitialize()
    {
        base.OnInitialize();
        foreach (var color in _Colors)
            _ColorPaletteMenu.AddWidget($"{color}").pColor = color;
        if (_ColorSwatch != null)
            _ColorSwatch.OnColorSelected += color => OnColorSelected?.Invoke(color);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (_ColorPaletteMenu.FindWidgetIndex(widget) is >= 0 and var index)
            Speech.Say(_ColorVO[index]);
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget == null)
            return;
        // Every pot is stopped and reset first, since a tween still running would go on scaling a
        // pot that is no longer selected.
        foreach (var pot in _ColorPaletteMenu.pChildWidgets)
        {
            Tween.Stop(pot.Owner);
            pot.pLocalScale = Vector3.One;
        }
        Tween.ScaleTo(widget.Owner, Vector3.One, new Vector3(Swelling), new TweenParam(.3f, EaseType.EaseOutBack));
        OnColorSelected?.Invoke(_Colors[_ColorPaletteMenu.FindWidgetIndex(widget)]);
    }
}
