namespace ZVQMiniGames.Puzzle;

/// <summary>A picture and the pieces that belong on it.</summary>
[SceneRecord]
public class PuzzleData
{
    public Sprite? _ContainerBkgTexture;

    /// <summary>The picture's size on the screen.</summary>
    public Vector2 _ContainerBkgScale;
    public PuzzleItemUserData[] _PuzzleItemData = [];
}
