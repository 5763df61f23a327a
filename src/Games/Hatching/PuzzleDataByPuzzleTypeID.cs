namespace ZVQMiniGames.Puzzle.TangramGame;

/// <summary>The figure that is laid while an egg of one kind hatches.</summary>
[SceneRecord]
public class PuzzleDataByPuzzleTypeID
{
    /// <summary>The kind of pet.</summary>
    public int _PuzzleTypeID;

    /// <summary>Its rows in the tables of pieces and outlines.</summary>
    public string _Figure = "";

    /// <summary>The whole figure as one shadow.</summary>
    public Sprite _PuzzleOutline;
}
