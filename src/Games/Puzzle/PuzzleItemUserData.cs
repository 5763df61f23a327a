namespace ZVQMiniGames.Puzzle;

/// <summary>A piece of a puzzle and its place. All positions are relative to the center of the board.</summary>
[SceneRecord]
public class PuzzleItemUserData
{
    /// <summary>Smallest distance at which a piece snaps in; for large pieces it is greater.</summary>
    private const float Radius = 48;

    public Sprite? _DraggableItemTexture;

    /// <summary>Position where the piece waits in a game without a tray.</summary>
    public Vector2 _DraggableItemPosition;

    /// <summary>Size of the piece on the board.</summary>
    public Vector2 _DraggableItemScale;

    /// <summary>True if the piece has another size while it is dragged.</summary>
    public bool _ScaleOnSelection;
    public Vector2 _DraggableItemScaleOnSelection;

    /// <summary>Center of the piece's place.</summary>
    public Vector2 _TargetContainerPosition;

    /// <summary>Offset from there to the point where the hand of a hint ends.</summary>
    public Vector2 _TargetPositionHintOffset;
    public float _TargetContainerRadius;
    public Answer? _Answer;

    /// <summary>The piece, once it lies in its place.</summary>
    public UIWidget? pTargetContainerAttachedItem { get; set; }

    public static float FindRadius(Vector2 size) => MathF.Max(Radius, (size.X + size.Y) / 4);

    /// <summary>Returns true if a piece snaps in at this offset from the center of a place.</summary>
    public virtual bool Fits(Vector2 way) => way.Length() < _TargetContainerRadius;
}
