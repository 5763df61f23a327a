namespace ZVQMiniGames.ArtStudio;

/// <summary>What a finger does on the page.</summary>
public enum PaintTool
{
    NONE,
    FLOODFILL,
    FREEPAINT,
    ERASER,
    STAMP,
}
