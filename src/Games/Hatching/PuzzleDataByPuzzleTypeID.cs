namespace ZVQMiniGames.Puzzle.TangramGame;

/// <summary>Tangram for one kind of pet, played while its egg hatches.</summary>
[SceneRecord]
public class PuzzleDataByPuzzleTypeID
{
    /// <summary>ID of the kind of pet.</summary>
    public int _PuzzleTypeID;

    /// <summary>Name of the figure's rows in the tables of pieces and outlines.</summary>
    public string _Figure = "";

    /// <summary>Silhouette of the whole figure.</summary>
    public Sprite _PuzzleOutline;
}
