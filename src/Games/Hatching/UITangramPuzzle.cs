namespace ZVQMiniGames.Puzzle.TangramGame;

/// <summary>The table of the tangram with its pieces and its buttons.</summary>
public class UITangramPuzzle : UIHatchPuzzleHUD
{
    /// <summary>Below it lie the hints, the pieces and the shadow of the figure.</summary>
    public UIWidget _Figure;
}
