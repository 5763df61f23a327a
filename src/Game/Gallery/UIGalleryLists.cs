namespace DEZidaz;

/// <summary>Gallery page with a long scrolling list and a menu with pages of cards. The selected item is shown above them.</summary>
public class UIGalleryLists : UI
{
    private const int Rows = 500;

    public Sprite[] _Pictures;
    public UIMenu _List;
    public UIMenu _Cards;
    public UIWidget _Chosen;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        for (var i = 0; i < Rows; i++)
            Show(_List.AddWidget($"Row{i}"), _Pictures[i % _Pictures.Length]);
        foreach (var picture in _Pictures)
            Show(_Cards.AddWidget(picture.Name), picture);
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget != null)
            _Chosen.pText = $"Here is the {widget.pText}.";
    }

    private static void Show(UIWidget widget, Sprite picture)
    {
        ((UIButton)widget).pIconSprite = picture;
        widget.pText = picture.Name;
    }
}
