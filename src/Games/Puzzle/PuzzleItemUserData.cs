namespace ZVQMiniGames.Puzzle;

/// <summary>One piece of a puzzle and where it belongs.</summary>
public class PuzzleItemUserData
{
    public Sprite? _DraggableItemTexture;

    /// <summary>Said when it is in its place.</summary>
    public SoundClip? _DraggableItemSound;

    /// <summary>On the board.</summary>
    public Vector2 _DraggableItemScale;

    /// <summary>The middle of its place, from the middle of the board.</summary>
    public Vector2 _TargetContainerPosition;
    public Answer? _Answer;

    /// <summary>The piece that lies there.</summary>
    public UIWidget? pTargetContainerAttachedItem { get; set; }
}
