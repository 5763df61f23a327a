namespace ZVQMiniGames.Chompel.Book;

[SceneRecord]
public class ObstacleLevelData
{
    public TileType _Type;
    public float _Probability;
}
