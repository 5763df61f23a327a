namespace ZVQMiniGames.Puzzle.TangramGame;

/// <summary>Place for one piece of the figure. A hint lights it up.</summary>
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

    /// <summary>Lights up the place. Returns false if it was lit already.</summary>
    public bool DisplayOutline()
    {
        var wasLit = pVisible;
        pVisible = true;
        return !wasLit;
    }

    /// <summary>True if a piece could lie here without being turned.</summary>
    public bool Fits(PuzzleItem piece) =>
        TangramShape.Covers(TangramShape.Lay(piece._ShapeType, pMiddle, piece.pAngle), pCorners);

    public bool IsCovered(IEnumerable<PuzzleItem> pieces) =>
        pieces.Any(piece => piece._ShapeType == _TargetItemType && TangramShape.Covers(piece.pCorners, pCorners));

    /// <summary>Lights up the place unless its piece lies there. Returns true if it wasn't lit before.</summary>
    public bool UpdateHintOutline(IEnumerable<PuzzleItem> pieces)
    {
        if (!IsCovered(pieces))
            return DisplayOutline();
        DisableHint();
        return false;
    }
}
