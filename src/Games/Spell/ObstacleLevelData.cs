namespace ZVQMiniGames.Sequence.ChompelSpelling;

[SceneRecord]
public class ObstacleLevelData
{
    /// <summary>Of its template.</summary>
    public string _Name = "";
    public TileType _Type;
    public float _Probability;
}
