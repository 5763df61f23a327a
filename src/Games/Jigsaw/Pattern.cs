namespace ZVQMiniGames.Puzzle.Jigsaw;

/// <summary>A way of cutting a picture into pieces.</summary>
[SceneRecord]
public class Pattern
{
    /// <summary>Masks of the pieces, each as large as its piece. Whatever isn't transparent belongs to the piece.</summary>
    public Texture[] _Masks;

    /// <summary>The lines between all pieces.</summary>
    public Sprite _MaskOutline;

    /// <summary>The upper left corner of each piece, in pixels of the picture.</summary>
    public Vector2[] _PiecePosArray;
}
