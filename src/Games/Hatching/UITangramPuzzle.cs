namespace ZVQMiniGames.Puzzle.TangramGame;

/// <summary>The table of the tangram with its pieces; the board moves them.</summary>
public class UITangramPuzzle : UI
{
    /// <summary>Below it lie the hints, the pieces and the shadow of the figure.</summary>
    public UIWidget _Figure;
    public GameManager? _Board { get; set; }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget is PuzzleItem piece && _Board != null) _Board.Turn(piece);
    }

    protected override void OnBeginDrag(UIWidget widget, PointerEvent eventData)
    {
        if (widget is PuzzleItem piece && _Board != null) _Board.OnSelectEvent(piece);
    }

    protected override void OnDrag(UIWidget widget, PointerEvent eventData)
    {
        if (widget is not PuzzleItem piece || _Board == null) return;
        var place = _Figure.Transform.ToLocal(new Vector3(ScreenToUIPoint(eventData.Position), 0));
        _Board.Drag(piece, new Vector2(place.X, place.Y));
    }

    protected override void OnEndDrag(UIWidget widget, PointerEvent eventData)
    {
        if (widget is PuzzleItem piece && _Board != null) _Board.OnMouseUpEvent(piece);
    }

    private Vector2 ScreenToUIPoint(Vector2 place) => _Figure.ScreenToUIPoint(new Vector3(place, 0));
}
