namespace ZVQMiniGames.Puzzle;

/// <summary>One piece of a puzzle and where it belongs. All places count from the middle of the board.</summary>
[SceneRecord]
public class PuzzleItemUserData
{
    /// <summary>So near every piece snaps in, and a large one also from further away.</summary>
    private const float Radius = 48;

    public Sprite? _DraggableItemTexture;

    /// <summary>Where it waits, if it has no tray.</summary>
    public Vector2 _DraggableItemPosition;

    /// <summary>Its size on the board.</summary>
    public Vector2 _DraggableItemScale;

    /// <summary>Whether it has another size while a finger carries it.</summary>
    public bool _ScaleOnSelection;
    public Vector2 _DraggableItemScaleOnSelection;

    /// <summary>The middle of its place.</summary>
    public Vector2 _TargetContainerPosition;

    /// <summary>From there to where the hand of a hint ends.</summary>
    public Vector2 _TargetPositionHintOffset;
    public float _TargetContainerRadius;
    public Answer? _Answer;

    /// <summary>The piece that lies there.</summary>
    public UIWidget? pTargetContainerAttachedItem { get; set; }

    public static float FindRadius(Vector2 size) => MathF.Max(Radius, (size.X + size.Y) / 4);

    /// <summary>Whether it snaps in so far from the middle of a place.</summary>
    public virtual bool Fits(Vector2 way) => way.Length() < _TargetContainerRadius;
}
