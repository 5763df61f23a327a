namespace ZVQMiniGames.Puzzle;

using DEZidaz.Tween;

/// <summary>What every puzzle's picture does.</summary>
public static class Boards
{
    /// <summary>Whether a point of the screen lies on it.</summary>
    public static bool Covers(this UIWidget board, Vector3 point)
    {
        var local = board.Transform.ToLocal(point);
        return board.pRectTransform!.Rect.Contains(new Vector2(local.X, local.Y));
    }

    /// <summary>The finished picture jumps for joy.</summary>
    public static void Jump(this UIWidget board) => Tween.ScaleTo(board.Owner, Vector3.One, new Vector3(1.04f), new TweenParam(.22f, 0, 4, true, EaseType.EaseInOutSine));

    /// <summary>Something to aim at, from its middle.</summary>
    public static SceneObject MakePlace(this UIWidget board, Vector2 place)
    {
        var made = new SceneObject("Place", board.Owner, rect: true);
        made.Rect!.AnchoredPosition = place;
        return made;
    }
}
