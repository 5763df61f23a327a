namespace ZVQMiniGames.Puzzle.TangramGame;

/// <summary>Screen of the tangram, with its pieces and buttons.</summary>
public class UITangramPuzzle : UIHatchPuzzleHUD
{
    /// <summary>Silhouette of the figure, and parent of the hints and pieces.</summary>
    public UIWidget _Figure;
}
