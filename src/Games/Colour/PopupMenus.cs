namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Tween;

/// <summary>A board with patterns or stickers that lies over the page until one is taken.</summary>
public class PopupMenus : UI
{
    public UIWidget _Panel;
    public Template _ItemTemplate;

    private Action<Sprite>? mTake;

    public IReadOnlyList<UIWidget> pItems => _Panel.pChildWidgets;

    public void ShowMenu(IReadOnlyList<Sprite> items, int columns, Action<Sprite> take)
    {
        mTake = take;
        _Panel.ClearChildren();
        var rows = (items.Count + columns - 1) / columns;
        var cell = _Panel.pRectTransform!.Size / new Vector2(columns, rows);
        for (var i = 0; i < items.Count; i++)
        {
            var item = _ItemTemplate.Copy().Get<UIButton>()!;
            _Panel.AddWidget(item);
            item.pIconSprite = items[i];
            item.pSize = new Vector2(Math.Min(cell.X, cell.Y) * .92f);
            item.pLocalPosition = new Vector3((i % columns - (columns - 1) / 2f) * cell.X, ((rows - 1) / 2f - i / columns) * cell.Y, 0);
        }
        pVisible = true;
        Tween.ScaleTo(_Panel.Owner.Parent!, new Vector3(.7f), Vector3.One, new TweenParam(.25f, EaseType.EaseOutBack));
    }

    public void ProcessMenuClose()
    {
        pVisible = false;
        _Panel.ClearChildren();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        var chosen = widget.pParentWidget == _Panel ? ((UIButton)widget).pIconSprite : null;
        ProcessMenuClose();
        if (chosen != null) mTake?.Invoke(chosen);
    }
}
