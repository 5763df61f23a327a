namespace ZVQMiniGames.Concentration;

/// <summary>Memory board: eight cards on nine squares over a picture.</summary>
public class UIMain : UI
{
    /// <summary>Card templates, one per kind of carrier; each new board takes the next.</summary>
    public Template[] _Cards;

    private int mBoards;

    /// <summary>Cards by the index of their square; null for the center.</summary>
    public BaseBehavior?[] pCards { get; private set; } = [];

    /// <summary>Replaces the cards with new ones.</summary>
    public void SetUpItems(GameManager game, IReadOnlyList<ContentIdPair> contents)
    {
        foreach (var old in pCards)
            if (old != null)
                RemoveWidget(old.Get<UIWidget>()!, true);
        var kind = _Cards[mBoards++ % _Cards.Length];
        var next = 0;
        pCards = new BaseBehavior?[game._SlotAnimationList.Length];
        for (var square = 0; square < pCards.Length; square++)
        {
            if (square == GameManager.Centre)
                continue;
            var card = kind.Copy().Get<BaseBehavior>()!;
            AddWidget(card.Get<UIWidget>()!);
            card.Transform.LocalPosition = game._SlotAnimationList[square].Transform.LocalPosition;
            card.AddContent(game, square, contents[next++]);
            card.OnClicked += game.ItemBehaviorClicked;
            pCards[square] = card;
        }
    }

    protected override void OnHover(UIWidget widget, bool isHovering, PointerEvent eventData)
    {
        base.OnHover(widget, isHovering, eventData);
        if (widget.Get<BaseBehavior>().OrNull() is not { } card)
            return;
        if (isHovering)
            card.OnHoverEnter();
        else
            card.OnHoverExit();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        widget.Get<BaseBehavior>().OrNull()?.OnClick();
    }
}
