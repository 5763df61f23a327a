namespace ZVQMiniGames.Puzzle.TangramGame;

/// <summary>Where one piece of the figure could lie. A hint lights it up.</summary>
public class HintItem : UIWidget
{
    public ShapeType _TargetItemType;

    public Vector2 pMiddle { get; private set; }
    public float pAngle { get; private set; }
    public Vector2[] pCorners => TangramShape.Lay(_TargetItemType, pMiddle, pAngle);

    public void Initialize(Vector2 corner, float angle, Color color)
    {
        pMiddle = TangramShape.MiddleOf(_TargetItemType, corner, angle);
        pAngle = angle;
        pLocalPosition = new Vector3(pMiddle, 0);
        Transform.LocalEuler = new Vector3(0, 0, angle);
        pColor = color.WithAlpha(.45f);
        DisableHint();
    }

    public void DisableHint() => pVisible = false;

    /// <summary>False if it was to be seen already.</summary>
    public bool DisplayOutline()
    {
        var wasLit = pVisible;
        pVisible = true;
        return !wasLit;
    }

    /// <summary>Whether a piece could lie here as it is turned now.</summary>
    public bool Fits(PuzzleItem piece) =>
        TangramShape.Covers(TangramShape.Lay(piece._ShapeType, pMiddle, piece.pAngle), pCorners);

    public bool IsCovered(IEnumerable<PuzzleItem> pieces) =>
        pieces.Any(piece => piece._ShapeType == _TargetItemType && TangramShape.Covers(piece.pCorners, pCorners));

    /// <summary>Shows the outline unless its piece lies there. True if that is something new.</summary>
    public bool UpdateHintOutline(IEnumerable<PuzzleItem> pieces)
    {
        if (!IsCovered(pieces))
            return DisplayOutline();
        DisableHint();
        return false;
    }
}
