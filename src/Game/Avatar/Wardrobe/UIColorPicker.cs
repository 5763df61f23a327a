/*
 * Offers a palette of buttons and two color fields, and reports a choice from any of them through
 * OnColorSelected. OnInitialize creates a button for each entry of _Colors;
 * SetSkinColorPickersVisibility switches between skin and other colors by recoloring these same
 * buttons and showing the matching field.
 */
namespace DEZidaz;

/// <summary>Color picker with buttons and a color field, for either skin colors or all others.</summary>
public class UIColorPicker : UI
{
    public Color[] _Colors;

    /// <summary>Skin colors. They use the same buttons as <see cref="_Colors"/>, so there must be at least as many.</summary>
    public Color[] _SkinColors;
    public UIMenu _ColorPaletteMenu;
    public UIColorSwatch? _SkinColorSwatch;
    public UIColorSwatch? _ColorSwatch;

    public event Action<Color>? OnColorSelected;

    protected override void Start()
    {
        base.Start();
        if (_SkinColorSwatch != null)
            _SkinColorSwatch.OnColorSelected += Choose;
        if (_ColorSwatch != null)
            _ColorSwatch.OnColorSelected += Choose;
    }

    public void SetSkinColorPickersVisibility(bool isSkin)
    {
        if (_SkinColorSwatch != null)
            _SkinColorSwatch.pVisible = isSkin;
        if (_ColorSwatch != null)
            _ColorSwatch.pVisible = !isSkin;
        // The buttons are about to change color, so a selection that was kept would mark a color
        // that nobody chose.
        _ColorPaletteMenu.pSelectedWidget = null;
        UpdateMenuItemsColor(isSkin);
    }

    public void UpdateMenuItemsColor(bool isSkin)
    {
        var colors = isSkin ? _SkinColors : _Colors;
        // Stops at the shorter list: with 12 buttons and 10 colors, the last 2 buttons keep their
        // color.
        for (var i = 0; i < Math.Min(_ColorPaletteMenu.pChildWidgets.Count, colors.Length); i++)
            _ColorPaletteMenu.pChildWidgets[i].pColor = colors[i];
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        foreach (var color in _Colors)
        {
            var button = _ColorPaletteMenu.AddWidget(color.ToString());
            button.Owner.Active = true;
            button.pColor = color;
        }
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        // Reads the button's present color, not its name, which still comes from _Colors after a
        // switch to skin colors.
        if (widget != null)
            Choose(widget.pColor);
    }

    private void Choose(Color color) => OnColorSelected?.Invoke(color);
}
