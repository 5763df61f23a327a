namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>An obstacle on every board of a level.</summary>
[SceneRecord]
public class ObstacleLevelData
{
    /// <summary>Name of the obstacle's template.</summary>
    public string _Name = "";
    public TileType _Type;
    public float _Probability;
}
