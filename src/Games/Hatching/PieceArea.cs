namespace ZVQMiniGames.Puzzle.TangramGame;

/// <summary>Hit area of a tangram piece: its whole square, except for points on the wood of another piece.</summary>
public class PieceArea : NonDrawableGraphic
{
    public override bool Hits(Vector2 screenPoint)
    {
        var own = Get<PuzzleItem>()!;
        var table = Owner.Parent!;
        var point = table
            .Transform.ToLocal(new Vector3(own.ScreenToUIPoint(new Vector3(screenPoint, 0)), 0))
            .AsVector2();
        return TangramShape.Contains(own.pCorners, point)
            || !table.Children.Any(other =>
                other.Get<PuzzleItem>() is { } piece && TangramShape.Contains(piece.pCorners, point)
            );
    }
}
