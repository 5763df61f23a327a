namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>One level of difficulty: its obstacles, and the limits by which the level changes.</summary>
[SceneRecord]
public class LevelData
{
    public string _Name = "";

    /// <summary>Cleared boards after which lost lives are forgiven.</summary>
    public int _NoOfBoardsToClear = 3;

    /// <summary>If more lives than this are lost, the next board is easier.</summary>
    public int _NoLostLives = 3;

    /// <summary>Each obstacle is placed once on every board.</summary>
    public ObstacleLevelData[] _Obstacles = [];
}
