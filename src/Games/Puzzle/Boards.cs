namespace ZVQMiniGames.Puzzle;

using DEZidaz.Tween;

/// <summary>Extension methods for the picture of a puzzle.</summary>
public static class Boards
{
    public static void Show(this UIWidget board, PuzzleData puzzle)
    {
        board.pSprite = puzzle._ContainerBkgTexture;
        board.pSize = puzzle._ContainerBkgScale;
        board.pVisible = puzzle._ContainerBkgTexture != null;
    }

    /// <summary>Makes the finished picture bounce.</summary>
    public static void Jump(this UIWidget board) =>
        Tween.ScaleTo(
            board.Owner,
            Vector3.One,
            new Vector3(1.04f),
            new TweenParam(.22f, 0, 4, true, EaseType.EaseInOutSine)
        );

    /// <summary>Creates a piece for a place on this board. It is invisible until it is added to a tray.</summary>
    public static PuzzlePiece MakePiece(
        this UIWidget board,
        Template template,
        PuzzleItemUserData data,
        int index,
        string tag
    )
    {
        var piece = template.Copy().Get<PuzzlePiece>()!;
        var place = new SceneObject("Place", board.Owner, rect: true);
        place.Rect!.AnchoredPosition = data._TargetContainerPosition;
        piece.Name = $"{index}";
        piece.Owner.Tag = tag;
        piece.pData = data;
        piece.pSprite = data._DraggableItemTexture;
        piece.pPlace = place;
        return piece;
    }
}
