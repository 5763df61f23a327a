namespace ZVQMiniGames.Puzzle;

/// <summary>Picture puzzle for one kind of pet, played while its egg hatches.</summary>
[SceneRecord]
public class PuzzleDataByPetTypeID : PuzzleData
{
    public int _PetTypeID;

    /// <summary>Name of its rows in the table of pieces. Used if the puzzle has no pieces of its own.</summary>
    public string _Figure = "";
}
