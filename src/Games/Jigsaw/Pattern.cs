namespace ZVQMiniGames.Puzzle.Jigsaw;

/// <summary>One way to cut a picture.</summary>
[SceneRecord]
public class Pattern
{
    /// <summary>Each is as large as its piece; what isn't clear belongs to it.</summary>
    public Texture[] _Masks;

    /// <summary>The lines between all pieces.</summary>
    public Sprite _MaskOutline;

    /// <summary>The upper left corner of each piece, in pixels of the picture.</summary>
    public Vector2[] _PiecePosArray;
}
