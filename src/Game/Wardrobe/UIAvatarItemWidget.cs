namespace DEZidaz;

/// <summary>Widget for an item in the wardrobe's list, with a loading indicator until its picture is there.</summary>
public class UIAvatarItemWidget : UIWidget
{
    public Text? _QuantityText;
    public UIWidget? _LoadingWidget;

    /// <summary>Hair over the picture, in the child's color.</summary>
    public RawImage? _Hair;

    public bool pIsLoading
    {
        get => _LoadingWidget != null && _LoadingWidget.pVisible;
        set
        {
            if (_LoadingWidget != null)
                _LoadingWidget.pVisible = value;
        }
    }

    public string pQuantityText
    {
        get => _QuantityText == null ? "" : _QuantityText.Content;
        set
        {
            if (_QuantityText != null)
                _QuantityText.Content = value;
        }
    }

    public bool pIsQuantityVisible
    {
        get => _QuantityText != null && _QuantityText.Enabled;
        set
        {
            if (_QuantityText != null)
                _QuantityText.Enabled = value;
        }
    }
}
