namespace ZVQMiniGames.Concentration;

/// <summary>The board: nine squares over a picture, and eight cards on them.</summary>
public class UIMain : UI
{
    public GameManager _GameManager;
    public UIWidget _Tile;

    /// <summary>Another kind for each board.</summary>
    public Template[] _Cards;

    private int mBoards;

    /// <summary>From one square's middle to the next.</summary>
    public float _Step = 186;

    public UIWidget[] pTiles { get; private set; } = [];

    public BaseBehavior[] pCards { get; private set; } = [];

    /// <summary>New tiles and cards; the middle has no card.</summary>
    public void Deal(IReadOnlyList<(Base Content, int Id)> contents)
    {
        var kind = _Cards[mBoards++ % _Cards.Length];
        foreach (var old in pTiles.Concat(pCards.Select(card => card.Get<UIWidget>()!))) RemoveWidget(old, true);
        pTiles = [.. Enumerable.Range(0, 9).Select(square => Put(_Tile.Duplicate(), square))];
        pCards = [.. Enumerable.Range(0, 9).Where(square => square != GameManager.Centre).Select(square => Put(kind.Copy().Get<UIWidget>()!, square).Get<BaseBehavior>()!)];
        for (var i = 0; i < pCards.Length; i++) pCards[i].AddContent(contents[i].Content, contents[i].Id);
    }

    /// <summary>The tile under a card.</summary>
    public UIWidget TileOf(BaseBehavior card) => Array.Find(pTiles, tile => tile.pLocalPosition == card.Get<UIWidget>()!.pLocalPosition)!;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.Get<BaseBehavior>() is { } card) _GameManager.ItemBehaviorClicked(card);
    }

    private UIWidget Put(UIWidget widget, int square)
    {
        widget.Owner.Active = true;
        AddWidget(widget);
        widget.pLocalPosition = new Vector3(square % 3 - 1, 1 - square / 3, 0) * _Step;
        return widget;
    }
}
