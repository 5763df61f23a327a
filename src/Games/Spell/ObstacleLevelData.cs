namespace ZVQMiniGames.Sequence.ChompelSpelling;

[SceneRecord]
public class ObstacleLevelData
{
    /// <summary>Name of the obstacle's template.</summary>
    public string _Name = "";
    public TileType _Type;
    public float _Probability;
}
