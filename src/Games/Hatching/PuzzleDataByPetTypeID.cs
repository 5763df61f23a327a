namespace ZVQMiniGames.Puzzle;

/// <summary>The picture that is put together while an egg of one kind hatches.</summary>
[SceneRecord]
public class PuzzleDataByPetTypeID : PuzzleData
{
    public int _PetTypeID;

    /// <summary>Its rows in the table of pieces, for a puzzle that doesn't state its own.</summary>
    public string _Figure = "";
}
