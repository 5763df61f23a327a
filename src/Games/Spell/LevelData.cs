namespace ZVQMiniGames.Sequence.ChompelSpelling;

[SceneRecord]
public class LevelData
{
    public string _Name = "";

    /// <summary>After so many won boards the lost lives are forgiven.</summary>
    public int _NoOfBoardsToClear = 3;

    /// <summary>More than these, and the next board is easier.</summary>
    public int _NoLostLives = 3;

    /// <summary>Each stands once on every board.</summary>
    public ObstacleLevelData[] _Obstacles = [];
}
