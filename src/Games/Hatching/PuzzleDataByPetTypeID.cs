namespace ZVQMiniGames.Puzzle;

/// <summary>The picture that is put together while an egg of one kind hatches.</summary>
[SceneRecord]
public class PuzzleDataByPetTypeID
{
    public int _PetTypeID;

    /// <summary>Its rows in the table of pieces.</summary>
    public string _Figure = "";

    /// <summary>All pieces as one shadow.</summary>
    public Sprite _ContainerBkgTexture;
}
